using System.Reflection;

namespace PlayerData;

/// <summary>Name of a record's member in cloud documents. Members without this attribute are stored on the device only.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class CloudFieldAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>Marks the property that is a record's key in maps. When a map is read, this property is used, not the document's key.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class CloudKeyAttribute : Attribute
{
    public static PropertyInfo? In(Type record) => Array.Find(record.GetProperties(), property => property.IsDefined(typeof(CloudKeyAttribute)));
}
