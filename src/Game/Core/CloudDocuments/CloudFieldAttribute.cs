using System.Reflection;

namespace PlayerData;

/// <summary>Name of a record's member in cloud documents. Members without this attribute are stored on the device only.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class CloudFieldAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>Marks the property that is the key in maps of such records. The keys in a document are ignored when it is read.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class CloudKeyAttribute : Attribute
{
    public static PropertyInfo? In(Type record) => Array.Find(record.GetProperties(), property => property.IsDefined(typeof(CloudKeyAttribute)));
}
