using Shop;

namespace ServerAdminDatabase;

sealed class ServerAdminEventTimeDocument
{
    [CloudField("events")] public List<EventTime?> EventTimes { get; set; } = [];
}

sealed class ServerAdminBundleTimeDocument
{
    /// <summary>What the document calls them does not count.</summary>
    [CloudField("start_time_pack")] public Dictionary<PackType, BundleTime?> BundleTimes { get; set; } = [];
}
