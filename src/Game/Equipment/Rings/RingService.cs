namespace Ring;

/// <summary>The player's rings. One of them is worn; dust from the others makes it better.</summary>
public sealed class RingService : PlayerServiceBase<PlayerRingCollection>
{
    public RingService()
    {
        CreateOrLoadPlayerCollection();
        RenewRings();
    }

    public RingConfigData RingConfigData { get; } = Singleton.Of<LoadResourceService>().LoadCsv<RingConfigData>();

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        RenewRings();
        this.Pub(MessageId.ring_equipped_change);
    }

    void RenewRings()
    {
        foreach (var ring in Collection.RingOwned.Values) RingConfigData.Renew(ring.RingEffects);
    }

    // --- The player's rings ---

    public PlayerRing? GetRing(long ringId) => Collection.RingOwned.GetValueOrDefault(ringId);
    public List<long> GetAllRingsId() => [.. Collection.RingOwned.Keys];
    public int GetRingOwnedNumber() => Collection.RingOwned.Count;
    /// <summary>Number of stars on all rings together.</summary>
    public int Stars => Collection.RingOwned.Values.Sum(ring => ring.Star);
    public bool IsRingReachedMaxNumber() => GetRingOwnedNumber() >= RingConstant.RING_NUMBER_MAX;

    public long GetEquippingRingId() => Collection.RingEquipped;
    public PlayerRing? GetEquippingRing() => GetRing(GetEquippingRingId());
    public bool IsEquipping(long ringId) => ringId == GetEquippingRingId();

    public IEnumerable<EffectData> GetAllActiveEffects() => GetEquippingRing() is { } ring ? RingConfigData.GetEffects(ring) : [];

    /// <summary>The best ring, or null if no ring is better than the worn one.</summary>
    public PlayerRing? GetBetterRing()
    {
        float worn = GetEquippingRing() is { } ring ? RingConfigData.GetWorth(ring) : 0;
        return Collection.RingOwned.Values.Where(each => RingConfigData.GetWorth(each) > worn).MaxBy(RingConfigData.GetWorth);
    }

    /// <summary>Price of the ring's next star.</summary>
    public Price GetEnhancePrice(PlayerRing ring) => new(MoneyType.ring_dust, RingConfigData.GetRingEnhanceCost(ring.Star + 1));

    /// <summary>Whether a better ring can be worn, or the worn ring can get another star.</summary>
    public bool HasNews => GetBetterRing() != null || GetEquippingRing() is { } ring && GetEnhancePrice(ring).CanPay;

    public int GetRingSkillId(RarityEnum rarity) => RingConfigData.GetRingSkillId(rarity);

    // --- Getting, wearing, improving and melting rings ---

    /// <summary>Begins a new ring. The player owns it only after <see cref="OnEarnRing"/>.</summary>
    public PlayerRing BeginRing(RarityEnum rarity, int level)
    {
        long id = new DateTimeOffset(TimeService.CurrentTime).ToUnixTimeSeconds();
        while (GetRing(id) != null) id++;
        return new PlayerRing { Id = id, Rarity = rarity, Level = level };
    }

    /// <summary>Gives the player a finished ring, and adds a random <see cref="PlayerRing.Gift"/> to it.</summary>
    public void OnEarnRing(PlayerRing ring)
    {
        if (GetRing(ring.Id) != null) return;
        ring.SortEffects();
        ring.RingSkillId = GetRingSkillId(ring.Rarity);
        if (RingConfigData.TryGetRingSkillEffectData(ring.Rarity, ring.RingSkillId, ring.Level, out var gift))
        {
            var saved = new EffectDataSave();
            saved.InitData(gift);
            ring.RingEffects.Add(saved);
        }
        else LogHelper.LogError("RING SKILL", $"Not have data for RingSkillId={ring.RingSkillId}");
        RingConfigData.Renew(ring.RingEffects);
        Collection.RingOwned.Add(ring.Id, ring);
        SavePlayerCollection();
    }

    public ResultCode EquipRing(long ringId)
    {
        if (GetRing(ringId) == null) return LogicCode.RING_NOT_OWNED;
        Wear(ringId);
        return LogicCode.SUCCESS;
    }

    public ResultCode UnEquipRing()
    {
        Wear(RingConstant.EQUIP_NONE);
        return LogicCode.SUCCESS;
    }

    /// <summary>Buys another star for the ring.</summary>
    public ResultCode EnhanceRing(long ringId)
    {
        if (GetRing(ringId) is not { } ring) return LogicCode.RING_NOT_OWNED;
        var paid = GetEnhancePrice(ring).Pay(SpendSource.ring_enhance, null);
        if (!paid.IsSuccess) return paid;
        ring.Star++;
        SavePlayerCollection();
        if (IsEquipping(ringId)) this.Pub(MessageId.ring_equipped_enhanced);
        this.Pub(MessageId.ring_enhanced);
        return LogicCode.SUCCESS;
    }

    /// <summary>Melts the ring down to dust.</summary>
    public ResultCode DismantleRing(long ringId)
    {
        if (GetRing(ringId) is not { } ring) return LogicCode.RING_NOT_OWNED;
        if (IsEquipping(ringId)) UnEquipRing();
        Collection.RingOwned.Remove(ringId);
        SavePlayerCollection();
        ResourceService.AddMoney(MoneyType.ring_dust, RingConfigData.GetRingDismantleReturn(ring.Star),
            EarnSource.ring_dismantle, null, ResourceFromType.normal);
        this.Pub(MessageId.ring_dismantle);
        return LogicCode.SUCCESS;
    }

    void Wear(long ringId)
    {
        Collection.RingEquipped = ringId;
        SavePlayerCollection();
        this.Pub(MessageId.ring_equipped_change);
    }
}
