using System.Reflection;

namespace PlayerData;

/// <summary>The name under which a member of a record stands in cloud documents. Members without one stay on the device.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class CloudFieldAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>
/// The property by which maps of such records are keyed. When a document is read it alone counts; the keys in the document do not.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class CloudKeyAttribute : Attribute
{
    public static PropertyInfo? In(Type record) => Array.Find(record.GetProperties(), property => property.IsDefined(typeof(CloudKeyAttribute)));
}
