using Outside;
using Utils;
using VelFirebase;

namespace Segment;

/// <summary>
/// Personal offers, which the game's operator picks for each player. An offer can be bought only once, and only if its feature is unlocked and
/// the player can still get each of its parts.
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

    /// <summary>Whether the player can still buy the offer, even if the operator no longer picks it for this player.</summary>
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

    /// <summary>Loads the offers that the operator has picked for a player. Until they are loaded there are none.</summary>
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

    /// <summary>
    /// Returns the first offer that has not opened by itself yet, and records it as opened. Returns null in the first minute after the start.
    /// </summary>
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
    /// Rewards of a part. Where the player has a choice, the list contains the chosen reward, or an item with
    /// <see cref="ResourceItem.IsChoice"/> if none is chosen yet. Empty for products that are not packs of the market, such as the golden page of the
    /// Road Book.
    /// </summary>
    public List<ResourceItem> GetRewards(string pack, SegmentChildPackType part)
    {
        var row = _configData.Parts[part];
        if (row.Product != "") return PlayerService.ShopService.Find(row.Product)?.Row.GetRewards() ?? [];
        return ResourceService.FromTable(row.Rewards, place => Collection.ChosenRewards.GetValueOrDefault(KeyOf(pack, part, place)));
    }

    /// <summary>
    /// Rewards that the player can choose for one place of a part, without those in the part's other places. Empty if the place has no choice.
    /// </summary>
    public List<ResourceItem> GetChoice(string pack, SegmentChildPackType part, int place)
    {
        if (_configData.Parts[part].Rewards.ElementAtOrDefault(place) is not { IsChoice: true } row) return [];
        var others = GetRewards(pack, part).Where((_, other) => other != place).ToHashSet();
        return [.. ResourceService.GetCustomizeRewards(row.ResourceId).Where(reward => !others.Contains(reward))];
    }

    /// <summary>Saves the chosen reward at once, so that the player gets it even if the store delivers only after a restart.</summary>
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
