namespace Traits;

/// <summary>Names under which the player's traits are stored in the cloud.</summary>
public static class TraitTag
{
    public const string SLOT = "slot";
    public const string TRAIT_ID = "trait_id";
    public const string TRAIT_LOCKED = "trait_locked";
    public const string TRAIT_RARITY = "trait_rarity";
    public const string TRAIT_SYNERGY = "trait_synergy";
    public const string TRAIT_SLOT = "trait_slot";
}

/// <summary>The trait in one of the slots.</summary>
public sealed class PlayerTrait
{
    [CloudField(TraitTag.SLOT), CloudKey]
    public int Slot { get; set; }

    [CloudField(TraitTag.TRAIT_ID)]
    public int ID { get; set; }

    /// <summary>Whether the trait stays when the others change. True if not stored, so that no good trait is lost.</summary>
    [CloudField(TraitTag.TRAIT_LOCKED)]
    public bool TraitLocked { get; set; } = true;

    [CloudField(TraitTag.TRAIT_RARITY)]
    public TraitRarity TraitRarity { get; set; }

    [CloudField(TraitTag.TRAIT_SYNERGY)]
    public TraitSynergy TraitSynergy { get; set; }
}

/// <summary>The player's traits, which help all heroes.</summary>
public sealed class PlayerTraitCollection : BasePlayerComponent
{
    /// <summary>Traits by slot. An empty slot has no entry.</summary>
    [CloudField(TraitTag.TRAIT_SLOT)]
    public Dictionary<int, PlayerTrait> TraitSlots { get; set; } = [];

    protected override void Mend()
    {
        var known = Singleton.Of<LoadResourceService>().LoadCsv<TraitConfigData>().traitBuffMap;
        TraitSlots.KeepKnown(TraitService.Slots);
        foreach (var trait in TraitSlots.Values.Where(trait => !IsKnown(trait)).ToArray()) TraitSlots.Remove(trait.Slot);

        bool IsKnown(PlayerTrait trait) =>
            known.Keys.Knows(trait.ID) && Enum.IsDefined(trait.TraitRarity) && Enum.IsDefined(trait.TraitSynergy);
    }
}
