namespace Resource;

/// <summary>Names of the fields of rewards and amounts in the cloud.</summary>
public static class ResourceTag
{
    public const string UNIT_TYPE_TAG = "unit_type";
    public const string UNIT_VALUE_TAG = "unit_value";
    public const string RESOURCE_TYPE_TAG = "resource_type";
    public const string RESOURCE_ID_TAG = "resource_id";
    public const string RESOURCE_VALUE_TAG = "resource_value";
    public const string RESOURCE_DATA_TAG = "resource_data";
}
