namespace NewbieGift;

/// <summary>The gifts of small parcels that the player has bought.</summary>
public sealed class PlayerNewbieGiftCollection : BasePlayerComponent, IDailyRecord
{
    /// <summary>The gifts, by the id of their product.</summary>
    [CloudField("NEWBIE_GIFTS")] public Dictionary<string, PlayerNewbieGift> NewbieGifts { get; set; } = [];

    /// <summary>Whether the parcels have been introduced to the player.</summary>
    [CloudField("IS_SHOWN")] public bool IsShown { get; set; }

    /// <summary>The same day for all gifts.</summary>
    DateTime IDailyRecord.Day
    {
        get => NewbieGifts.Values.Select(gift => gift.Today).DefaultIfEmpty(TimeService.TodayMidnight).Min();
        set { foreach (var gift in NewbieGifts.Values) gift.Today = value; }
    }

    protected override void Mend()
    {
        foreach (var gift in NewbieGifts.Values) gift.CurrentDay = Math.Max(1, gift.CurrentDay);
    }
}

public enum NewbieGiftState { NOT_CLAIMED, CLAIMED }

public sealed class PlayerNewbieGift
{
    /// <summary>Number of the current parcel, from 1.</summary>
    [CloudField("CURRENT_DAY")] public int CurrentDay { get; set; } = 1;
    [CloudField("STATE")] public NewbieGiftState State { get; set; }
    /// <summary>Day on which the game last checked whether the next parcel is due.</summary>
    [CloudField("TODAY")] public DateTime Today { get; set; }
}
