namespace AngryGiant;

/// <summary>
/// The leagues, from the lowest up. In each, the giant sits on another pillow. The name of a league is also the key of its text and of its pictures.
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
    /// <summary>Level that decides the reward of a fight that is lost before the first victory.</summary>
    public const int REWARD_LOWEST_LEVEL = 0;
    /// <summary>Number of opponents of each kind: lazy, usual and busy.</summary>
    public const int BOT_NUMBER_PER_TYPE = 3;
    public const int SHOP_DAILY_ITEM_NUMBER = 8;
    public const string GIANT = "e_angry_event";
}
