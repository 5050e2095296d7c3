using Outside;
using Utils;
using VelFirebase;

namespace Segment;

/// <summary>
/// Personal offers, which the operator picks for each player. An offer can be bought once, and only while the player can still get each of its parts.
/// </summary>
public sealed class SegmentService : PlayerServiceBase<PlayerSegmentCollection>
{
    const string SEGMENT_COLLECTION_NAME = "recommend_system", RECOMMEND_PACKAGE = "recommend_package";
    const float TIME_SHOW_PACK = 60;

    readonly SegmentConfigData _configData = Singleton.Of<LoadResourceService>().LoadCsv<SegmentConfigData>();
    string[] _segmentPacks = [];
    bool _mayBeSeen;

    public SegmentService()
    {
        CreateOrLoadPlayerCollection();
        this.Sub(MessageId.new_day, () => ReloadData().Forget(), MessagePriority.HIGHEST);
        ReloadData().Forget();
        AskToBeSeen().Forget();
    }

    /// <summary>The offers that the player can buy now, in the operator's order.</summary>
    public IEnumerable<ComboSegmentPackCsv> GetPacks => _segmentPacks.Select(_configData.Find).OfType<ComboSegmentPackCsv>().Where(CanStillBuy);

    /// <summary>Whether the player can still buy the offer, even if the operator no longer picks it.</summary>
    public bool CanStillBuy(ComboSegmentPackCsv pack) => !Collection.PurchasedPackages.Contains(pack.Id)
        && PlayerService.UnlockFeatureService.IsUnlocked(pack.Gate) && pack.Parts.All(IsLacking);

    bool IsLacking(SegmentChildPackType part)
    {
        var row = _configData.Parts[part];
        if (row.Product == "")
            return PlayerService.ShopService.HeroPack.CanShow || !row.Rewards.Exists(reward => reward.ResourceType == ResourceType.select_hero_in_shop);
        if (part == SegmentChildPackType.PremiumPass) return !PlayerService.BattlePassService.IsUnlockPremium;
        return PlayerService.ShopService.Find(row.Product)?.CanPurchase ?? PlayerService.IAPService.IsSold(row.Product);
    }

    // --- The operator's choice of offers ---

    Task ReloadData() => LoadPlayerSegment(Singleton.Of<FirebaseService>().GetPlayerId());

    /// <summary>Loads the operator's offers for a player. Until then there are none.</summary>
    public async Task LoadPlayerSegment(string playerId)
    {
        _segmentPacks = [];
        if (playerId != "" && UtilityGame.CheckInternetConnection())
        {
            var answer = await Singleton.Of<FirebaseService>().GetDocument(SEGMENT_COLLECTION_NAME, playerId).Get();
            if (answer.State is DocumentState.Failed or DocumentState.Damaged) LogHelper.LogError($"[LOAD FROM Segmentation] ERROR: {answer.Error}");
            if (answer.Fields.GetValueOrDefault(RECOMMEND_PACKAGE) is string packs) _segmentPacks = [.. packs.Split(", ").Distinct()];
        }
        this.Pub(MessageId.segment_change_pack);
    }

    // --- Offers that open by themselves ---

    async Task AskToBeSeen()
    {
        await Wait.RealSeconds(TIME_SHOW_PACK);
        _mayBeSeen = true;
        this.Pub(MessageId.segment_show_pack);
    }

    /// <summary>Returns the next offer that should open by itself, and records it as opened. Null in the first minute after the start.</summary>
    public ComboSegmentPackCsv? TakeUnseenOffer()
    {
        var news = !_mayBeSeen ? null : GetPacks.FirstOrDefault(pack => !Collection.ShownPackages.Contains(pack.Id));
        if (news == null) return null;
        Collection.ShownPackages.Add(news.Id);
        SavePlayerCollection();
        return news;
    }

    // --- Parts and rewards ---

    public SegmentChildPackCsv GetChildPack(SegmentChildPackType part) => _configData.Parts[part];

    /// <summary>
    /// Rewards of a part, with those that the player has chosen. An item with <see cref="ResourceItem.IsChoice"/> is still to be chosen. Empty for
    /// products that are not packs of the market.
    /// </summary>
    public List<ResourceItem> GetRewards(string pack, SegmentChildPackType part)
    {
        var row = _configData.Parts[part];
        if (row.Product != "") return PlayerService.ShopService.Find(row.Product)?.Row.GetRewards() ?? [];
        return ResourceService.FromTable(row.Rewards, place => Collection.ChosenRewards.GetValueOrDefault(KeyOf(pack, part, place)));
    }

    /// <summary>Rewards that the player can choose for one place of a part, without those in its other places.</summary>
    public List<ResourceItem> GetChoice(string pack, SegmentChildPackType part, int place)
    {
        if (_configData.Parts[part].Rewards.ElementAtOrDefault(place) is not { IsChoice: true } row) return [];
        var others = GetRewards(pack, part).Where((_, other) => other != place).ToHashSet();
        return [.. ResourceService.GetCustomizeRewards(row.ResourceId).Where(reward => !others.Contains(reward))];
    }

    /// <summary>Saves the choice at once, since the store may deliver only after a restart.</summary>
    public void ReplaceReward(string pack, SegmentChildPackType part, int place, ResourceItem reward)
    {
        Collection.ChosenRewards[KeyOf(pack, part, place)] = reward.GetKeyCheckSame();
        SavePlayerCollection();
        Singleton.Of<PlayerSaveLoadService>().SaveNow();
    }

    static string KeyOf(string pack, SegmentChildPackType part, int place) => $"{pack}_{part}_{place}";

    // --- Purchases ---

    /// <returns>The granted rewards.</returns>
    public List<ResourceItem> OnPurchaseSegmentPack(string id)
    {
        if (_configData.Find(id) is not { } pack)
        {
            LogHelper.LogError($"[IAP] [SegmentPack] not have pack={id}");
            return [];
        }
        var rewards = new List<ResourceItem>();
        var paid = new List<ResourceItem>();
        foreach (var part in pack.Parts)
        {
            if (_configData.Parts[part].Product is { Length: > 0 } product) paid.AddRange(PlayerService.IAPService.Deliver(product));
            else rewards.AddRange(GetRewards(id, part).Where(reward => !reward.IsChoice));
        }
        paid.AddRange(ResourceService.AddAll(rewards, EarnSource.segment, id, ResourceFromType.iap));
        if (!Collection.PurchasedPackages.Contains(id)) Collection.PurchasedPackages.Add(id);
        foreach (string key in Collection.ChosenRewards.Keys.Where(key => pack.Parts.Any(part => key.StartsWith($"{id}_{part}_"))).ToArray()) Collection.ChosenRewards.Remove(key);
        SavePlayerCollection();
        this.Pub(MessageId.segment_purchase_pack, id);
        this.Pub(MessageId.segment_change_pack);
        return ResourceService.CombineResources(paid);
    }
}
