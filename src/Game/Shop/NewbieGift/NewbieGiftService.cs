namespace NewbieGift;

/// <summary>Gifts of small parcels. The player buys a gift once and unwraps one parcel a day. Missed days cost no parcel.</summary>
public sealed class NewbieGiftService : DailyServiceBase<PlayerNewbieGiftCollection>
{
    readonly NewbieGiftConfigData _configData = Singleton.Of<LoadResourceService>().LoadCsv<NewbieGiftConfigData>();

    public NewbieGiftService() => CreateOrLoadPlayerCollection();

    public IReadOnlyList<NewbieGiftCsv> GetNewbieGifts() => _configData.newbieGifts;

    public bool IsPurchaseNewbieGift(string productId) => Collection.NewbieGifts.ContainsKey(productId);

    /// <summary>Number of the gift's current parcel, or 0 before the gift is bought.</summary>
    public int GetCurrentDay(string productId) => Collection.NewbieGifts.GetValueOrDefault(productId)?.CurrentDay ?? 0;

    public bool CanClaim(NewbieGiftCsv gift) =>
        Collection.NewbieGifts.GetValueOrDefault(gift.productId) is { State: NewbieGiftState.NOT_CLAIMED } bought && bought.CurrentDay <= gift.MaxDay;

    public bool IsFinished(NewbieGiftCsv gift) => GetCurrentDay(gift.productId) >= gift.MaxDay && !CanClaim(gift);

    public bool HasNews => Array.Exists(_configData.newbieGifts, CanClaim);

    public bool IsClaimAllNewbieGifts() => Array.TrueForAll(_configData.newbieGifts, IsFinished);

    /// <summary>Index of the gift to show first: one with parcels left, or else one to buy.</summary>
    public int GetIndexGift()
    {
        int running = Array.FindIndex(_configData.newbieGifts, gift => IsPurchaseNewbieGift(gift.productId) && !IsFinished(gift));
        return running >= 0 ? running : Math.Max(0, Array.FindIndex(_configData.newbieGifts, gift => !IsPurchaseNewbieGift(gift.productId)));
    }

    /// <summary>Whether the view should open by itself now: for a parcel to unwrap, and once to introduce the parcels.</summary>
    public bool TryTakeAutoOpen()
    {
        bool isNews = !Collection.IsShown && !IsClaimAllNewbieGifts();
        if (isNews)
        {
            Collection.IsShown = true;
            SavePlayerCollection();
        }
        return isNews || HasNews;
    }

    public void PurchaseNewbieGift(string productId)
    {
        Collection.NewbieGifts[productId] = new PlayerNewbieGift { Today = TimeService.TodayMidnight };
        SavePlayerCollection();
        this.Pub(MessageId.newbie_gift_purchased);
    }

    public List<ResourceItem> ClaimNewbieGift(NewbieGiftCsv gift)
    {
        if (!CanClaim(gift)) return [];
        var bought = Collection.NewbieGifts[gift.productId];
        bought.State = NewbieGiftState.CLAIMED;
        SavePlayerCollection();
        return ResourceService.AddAll(
            ResourceService.FromTable(gift.dayRewards[bought.CurrentDay - 1]), EarnSource.newbie_gift, $"{bought.CurrentDay}", ResourceFromType.normal);
    }

    /// <summary>Offers the next parcel of each gift whose current parcel is unwrapped.</summary>
    protected override void OnNewDay()
    {
        foreach (var gift in _configData.newbieGifts)
            if (Collection.NewbieGifts.GetValueOrDefault(gift.productId) is { State: NewbieGiftState.CLAIMED } bought && bought.CurrentDay < gift.MaxDay)
                (bought.CurrentDay, bought.State) = (bought.CurrentDay + 1, NewbieGiftState.NOT_CLAIMED);
    }
}
