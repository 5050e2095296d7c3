namespace Traits;

/// <summary>Five traits (habits, in the game's texts) that help all heroes. The player pays tokens to replace those that are not locked.</summary>
public sealed class TraitService : PlayerServiceBase<PlayerTraitCollection>
{
    static readonly TraitSynergy[] s_families = Enum.GetValues<TraitSynergy>();

    readonly TraitConfigData _traitConfigData = Singleton.Of<LoadResourceService>().LoadCsv<TraitConfigData>();
    readonly int[] _ids;
    List<EffectData> _traitActiveEffects = [];

    public TraitService()
    {
        _ids = [.. _traitConfigData.traitBuffMap.Keys];
        CreateOrLoadPlayerCollection();
        ReloadActiveEffects();
    }

    public static IEnumerable<int> Slots => Enumerable.Range(1, TraitConstant.TRAIT_SLOT_MAX);

    public TraitConfigData TraitConfigData => _traitConfigData;

    /// <summary>Whether the traits are being changed automatically.</summary>
    public bool AutoChange { get; private set; }

    /// <summary>The new record may hold other traits, so their effects are read again.</summary>
    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        Announce();
    }

    // --- The traits ---

    public PlayerTrait? GetTraitInSlot(int slot) => Collection.TraitSlots.GetValueOrDefault(slot);
    public int GetTraitLocked() => Collection.TraitSlots.Values.Count(trait => trait.TraitLocked);
    public int GetSynergyCount(TraitSynergy family) => Collection.TraitSlots.Values.Count(trait => trait.TraitSynergy == family);

    /// <summary>Whether the next change would replace a trait of rarity S or SS.</summary>
    public bool HasTraitTierSUnlocked() => WouldLose(TraitRarity.S);

    /// <summary>Whether the next change would replace a trait of this rarity, or a rarer one.</summary>
    public bool WouldLose(TraitRarity rarity) =>
        Collection.TraitSlots.Values.Any(trait => !trait.TraitLocked && trait.TraitRarity <= rarity);

    public EffectData GetTraitEffectData(PlayerTrait trait) =>
        _traitConfigData.traitBuffMap[trait.ID].GetTraitBuffEffectData(trait.TraitRarity);

    public List<EffectData> GetAllActiveTraitEffects() => [.. _traitActiveEffects];

    // --- Changing the traits ---

    public Price GetTraitCost() => new(TraitConstant.TRAIT_MONEY_TYPE, _traitConfigData.Price.Amount(GetTraitLocked() + 1));

    public ResultCode CanChangeTrait()
    {
        var payable = GetTraitCost().Check();
        return payable.IsSuccess && GetTraitLocked() == TraitConstant.TRAIT_SLOT_MAX ? LogicCode.TRAIT_IS_LOCK_ALL : payable;
    }

    /// <summary>Puts a new trait into every slot that is not locked.</summary>
    public ResultCode ChangeTrait()
    {
        var result = Change(out var changed);
        if (result.IsSuccess) Track(changed);
        return result;
    }

    /// <summary>Begins automatic changes. The page of the traits then calls <see cref="AutoChangeTrait"/> for each change.</summary>
    public void StartAutoChange() => AutoChange = true;

    /// <summary>Makes one more change, the last one if it brings a trait of rarity S or SS.</summary>
    public void AutoChangeTrait()
    {
        Change(out _);
        if (HasTraitTierSUnlocked() || !CanChangeTrait().IsSuccess) StopAutoChange();
    }

    public void StopAutoChange()
    {
        if (!AutoChange) return;
        AutoChange = false;
        Track([.. Slots.Select(GetTraitInSlot).OfType<PlayerTrait>()]);
    }

    /// <summary>Locks or unlocks a trait. While the traits are being changed automatically, this only stops the changes.</summary>
    public void ChangeLockTraitStatus(int slot)
    {
        if (AutoChange)
        {
            StopAutoChange();
            return;
        }
        if (GetTraitInSlot(slot) is not { } trait) return;
        trait.TraitLocked = !trait.TraitLocked;
        SavePlayerCollection();
    }

    public void CheatTrait(int slot, int id, TraitRarity rarity, TraitSynergy family)
    {
        Collection.TraitSlots[slot] = New(slot, id, rarity, family);
        SavePlayerCollection();
        Announce();
    }

    ResultCode Change(out List<PlayerTrait> changed)
    {
        changed = [];
        var result = CanChangeTrait();
        if (!result.IsSuccess) return result;
        var cost = GetTraitCost();
        changed.AddRange(Slots.Where(slot => GetTraitInSlot(slot) is not { TraitLocked: true }).Select(RandomTrait));
        foreach (var trait in changed) Collection.TraitSlots[trait.Slot] = trait;
        SavePlayerCollection();
        cost.Pay(SpendSource.trait_change, null);
        Announce();
        return result;
    }

    PlayerTrait RandomTrait(int slot) =>
        New(slot, Chance.Pick(_ids), _traitConfigData.GetRandomTraitRarity(), Chance.Pick(s_families));

    static PlayerTrait New(int slot, int id, TraitRarity rarity, TraitSynergy family) =>
        new() { Slot = slot, ID = id, TraitRarity = rarity, TraitSynergy = family, TraitLocked = false };

    void Announce()
    {
        ReloadActiveEffects();
        this.Pub(MessageId.trait_buff_change);
    }

    void ReloadActiveEffects() => _traitActiveEffects =
    [
        .. Collection.TraitSlots.Values.Where(trait => _traitConfigData.traitBuffMap.ContainsKey(trait.ID)).Select(GetTraitEffectData),
        .. _traitConfigData.traitSynergyBuffMap.Values.SelectMany(
            family => family.GetTier(GetSynergyCount(family.traitSynergy))?.buffDetails ?? []),
    ];

    static void Track(IReadOnlyList<PlayerTrait> traits) => Analytics.Log("trait", () =>
        [.. Slots.Select(place => ($"trait_{place}", (object?)(place <= traits.Count ? (long)traits[place - 1].ID : -1L)))]);
}
