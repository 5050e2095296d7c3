namespace AngryGiant;

/// <summary>
/// The leagues, from the lowest up, each with its own pillow for the giant. Their names are also the keys of their texts and pictures.
/// </summary>
public enum EventAngryGiantRankType { tin, bronze, silver, gold, diamond }

public enum EventAngryGiantPromotion { maintain, promote, demote }

/// <summary>How the giant's shop can be refilled next. None if no refill is left today.</summary>
public enum RefreshShopType { None, Free, Ad }

public static class EventAngryGiantConstant
{
    public const EventAngryGiantRankType DEFAULT_RANK = EventAngryGiantRankType.tin, HIGHEST_RANK = EventAngryGiantRankType.diamond;
    public const int DEFAULT_LEVEL = 1;
    /// <summary>Level that counts for a defeat before the season's first victory.</summary>
    public const int REWARD_LOWEST_LEVEL = 0;
    /// <summary>Number of simulated opponents of each kind: lazy, usual and busy.</summary>
    public const int BOT_NUMBER_PER_TYPE = 3;
    public const int SHOP_DAILY_ITEM_NUMBER = 8;
    public const string GIANT = "e_angry_event";
}
