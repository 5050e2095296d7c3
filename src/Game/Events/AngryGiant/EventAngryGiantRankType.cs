namespace AngryGiant;

/// <summary>The leagues, from below. Each has its pillow for the giant; the name is also the key of its text and of its pictures.</summary>
public enum EventAngryGiantRankType { tin, bronze, silver, gold, diamond }

/// <summary>What a place means for the next season.</summary>
public enum EventAngryGiantPromotion { maintain, promote, demote }

/// <summary>How the shelf is filled anew.</summary>
public enum RefreshShopType { None, Free, Ad }

public static class EventAngryGiantConstant
{
    public const EventAngryGiantRankType DEFAULT_RANK = EventAngryGiantRankType.tin, HIGHEST_RANK = EventAngryGiantRankType.diamond;
    public const int DEFAULT_LEVEL = 1;
    /// <summary>What a fight pays that was lost before any was won.</summary>
    public const int REWARD_LOWEST_LEVEL = 0;
    /// <summary>Lazy ones, usual ones and busy ones, so many of each.</summary>
    public const int BOT_NUMBER_PER_TYPE = 3;
    public const int SHOP_DAILY_ITEM_NUMBER = 8;
    public const string GIANT = "e_angry_event";
}
