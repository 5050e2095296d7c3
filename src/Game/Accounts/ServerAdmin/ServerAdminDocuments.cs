using Shop;

namespace ServerAdminDatabase;

sealed class ServerAdminEventTimeDocument
{
    [CloudField("events")] public List<EventTime?> EventTimes { get; set; } = [];
}

sealed class ServerAdminBundleTimeDocument
{
    /// <summary>Sale times by pack type. The type is read from each entry, and the keys in the document are ignored.</summary>
    [CloudField("start_time_pack")] public Dictionary<PackType, BundleTime?> BundleTimes { get; set; } = [];
}
