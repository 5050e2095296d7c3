using Shop;

namespace ServerAdminDatabase;

sealed class ServerAdminEventTimeDocument
{
    [CloudField("events")] public List<EventTime?> EventTimes { get; set; } = [];
}

sealed class ServerAdminBundleTimeDocument
{
    /// <summary>The document's keys are ignored, since each entry names its type.</summary>
    [CloudField("start_time_pack")] public Dictionary<PackType, BundleTime?> BundleTimes { get; set; } = [];
}
