namespace Booster;

/// <summary>The boosters that the player has taken so far.</summary>
public sealed class PlayerBoosterCollection : BasePlayerComponent
{
    [CloudField("booster_map")] public Dictionary<BoosterType, PlayerBooster> BoosterMap { get; set; } = [];
    /// <summary>Whether burnt-down boosters start again by themselves.</summary>
    [CloudField("unlock_auto_booster")] public bool UnlockAutoBooster { get; set; }
    /// <summary>Number of taps on the boosters' button on the main screen.</summary>
    [CloudField("booster_main_menu_click_time")] public int BoosterMainMenuClickTime { get; set; }
    /// <summary>The boosters already taken for free.</summary>
    [CloudField("booster_get_free")] public List<BoosterType> BoosterGetFree { get; set; } = [];

    protected override void Mend()
    {
        BoosterMap.KeepKnown(Enum.GetValues<BoosterType>());
        foreach (var booster in BoosterMap.Values)
        {
            booster.Level = Math.Clamp(booster.Level, BoosterConstant.DEFAULT_LEVEL, BoosterConstant.MAX_LEVEL);
            booster.NumberUseBuff = Math.Clamp(booster.NumberUseBuff, 0, BoosterConstant.NUMBER_REQUIRE_PER_LEVEL - 1);
            if (!float.IsFinite(booster.RemainTimeUse)) booster.RemainTimeUse = 0;
        }
    }
}

public sealed class PlayerBooster
{
    [CloudField("id"), CloudKey] public BoosterType Id { get; set; }
    [CloudField("level")] public int Level { get; set; } = BoosterConstant.DEFAULT_LEVEL;
    /// <summary>Times that the booster was taken since its level last rose.</summary>
    [CloudField("number_use_buff")] public int NumberUseBuff { get; set; }
    /// <summary>Seconds that the booster still burns. They pass only while the game runs.</summary>
    [CloudField("remain_time_use")] public float RemainTimeUse { get; set; }

    public bool IsRunning => RemainTimeUse > 0;
}
