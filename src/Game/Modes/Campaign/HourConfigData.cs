namespace Campaign;

/// <summary>Tints of a land: one for its sky, moon, clouds and hills, and one for everything nearer.</summary>
public readonly record struct HourLight(string far, string near);

/// <summary>The light of each hour of the night.</summary>
public sealed class HourConfigData : ICheckedTable
{
    public Dictionary<CampaignDifficultLevel, HourLight> hours { get; init; } = [];

    public void LightUp(LandLight land, int stage)
    {
        if (!hours.TryGetValue(CampaignHelper.GetHour(stage), out var light)) return;
        (land.Far, land.Near) = (Color.Parse(light.far), Color.Parse(light.near));
    }

    public void Check(TableCheck check)
    {
        check.In("tables/hours.json");
        for (var hour = CampaignDifficultLevel.normal; hour <= CampaignDifficultLevel.legendary; hour++) CheckHour(hour);
        CheckHour(CampaignDifficultLevel.endless);

        void CheckHour(CampaignDifficultLevel hour)
        {
            check.Require(hours.ContainsKey(hour), "hours", $"the hour '{hour}' has no light");
            var (far, near) = hours.GetValueOrDefault(hour, new HourLight("#FFFFFF", "#FFFFFF"));
            check.Require(Color.TryParse(far, out _) && Color.TryParse(near, out _), $"hours.{hour}", "a colour looks like #RRGGBB");
        }
    }
}
