namespace WorldLand;

public enum LandActionType { equip_hero, level_up }

/// <summary>Reports to analytics the heroes sent to lands, and the price of every fifth land level.</summary>
public sealed class FirebaseWorldLandTracker
{
    const int EveryLevels = 5;

    public void LogLandChange(LandActionType action, int landId, int heroId) => Analytics.Log("land_change", () =>
        [("action_type", $"{action}"), ("land_id", (long)landId), ("hero_id", action == LandActionType.equip_hero ? (long)heroId : "")]);

    public void LogLandLevelUp(int level, in BigNumber cost, int landId)
    {
        if (level % EveryLevels != 0) return;
        Singleton.Of<FirebaseResourceTracker>().LogSpendResource(
            new ResourceItem(ResourceType.money, (int)MoneyType.soul, cost), SpendSource.land_level_up, $"{landId}");
    }
}
