namespace AngryGiant;

/// <summary>
/// The leagues between which the player rises or sinks after a season, from the lowest up. In each, the giant sits on another pillow. The name of a
/// league is also the key of its text and of its pictures.
/// </summary>
public enum EventAngryGiantRankType { tin, bronze, silver, gold, diamond }

/// <summary>Whether the player stays in the league, rises or sinks after a season.</summary>
public enum EventAngryGiantPromotion { maintain, promote, demote }

/// <summary>Whether the next refill of the giant's shop is free or needs an advertisement. None if there are no more refills today.</summary>
public enum RefreshShopType { None, Free, Ad }

public static class EventAngryGiantConstant
{
    public const EventAngryGiantRankType DEFAULT_RANK = EventAngryGiantRankType.tin, HIGHEST_RANK = EventAngryGiantRankType.diamond;
    public const int DEFAULT_LEVEL = 1;
    /// <summary>Level that counts for the reward if the player loses before the season's first victory. It brings only trophies.</summary>
    public const int REWARD_LOWEST_LEVEL = 0;
    /// <summary>Number of simulated opponents of each kind. Lazy, usual and busy ones differ in how often they fight the giant.</summary>
    public const int BOT_NUMBER_PER_TYPE = 3;
    public const int SHOP_DAILY_ITEM_NUMBER = 8;
    public const string GIANT = "e_angry_event";
}
