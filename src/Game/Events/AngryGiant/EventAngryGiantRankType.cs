namespace AngryGiant;

/// <summary>The leagues, from below. Each has its pillow for the giant; the name is also the key of its text and of its pictures.</summary>
public enum EventAngryGiantRankType { tin, bronze, silver, gold, diamond }

/// <summary>What a place means for the next season.</summary>
public enum EventAngryGiantPromotion { maintain, promote, demote }

/// <summary>What the next refill of the shelf takes. With None there is no more today.</summary>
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
