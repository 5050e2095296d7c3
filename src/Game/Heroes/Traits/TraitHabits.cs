namespace Traits;

/// <summary>
/// How <see cref="PatientPlayer"/> changes traits. Rare ones that help in a fight are locked. Once all are locked, tokens are saved until a rarer
/// trait is likely.
/// </summary>
static class TraitHabits
{
    /// <summary>Number of changes after which a trait of rarity S is likely, and one of rarity SS.</summary>
    const int ForS = 60, ForSS = 300;
    /// <summary>Minimum worth of a locked trait. All rare traits that help in a fight are worth more.</summary>
    const float WorthKeeping = 0.04f;

    static TraitService Service => PlayerService.TraitService;

    public static void ChangeTraits()
    {
        if (Service.GetTraitLocked() < TraitConstant.TRAIT_SLOT_MAX) Service.ChangeTrait();
        else ChangeWorst();
        foreach (var trait in TraitService.Slots.Select(Service.GetTraitInSlot))
            if (trait is { TraitLocked: false, TraitRarity: <= TraitRarity.A } && GetWorth(trait) >= WorthKeeping)
                Service.ChangeLockTraitStatus(trait.Slot);
    }

    static void ChangeWorst()
    {
        var worst = TraitService.Slots.Select(slot => Service.GetTraitInSlot(slot)!)
            .MinBy(trait => (trait.TraitRarity == TraitRarity.SS, GetWorth(trait)))!;
        var (price, rarity, worth) = (Service.GetTraitCost(), worst.TraitRarity, GetWorth(worst));
        if (rarity == TraitRarity.SS || !(price with { Amount = price.Amount * (rarity == TraitRarity.S ? ForSS : ForS) }).CanPay) return;
        Service.ChangeLockTraitStatus(worst.Slot);
        while (Service.ChangeTrait().IsSuccess && GetWorth(Service.GetTraitInSlot(worst.Slot)!) <= worth) { }
    }

    static float GetWorth(PlayerTrait trait)
    {
        var effect = Service.GetTraitEffectData(trait);
        return PatientPlayer.GetWorth(effect) * effect.effectValue;
    }
}
