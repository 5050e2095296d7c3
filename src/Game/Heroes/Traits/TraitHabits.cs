namespace Traits;

/// <summary>What the patient player does with tokens: he keeps what is seldom seen and changes the rest.</summary>
static class TraitHabits
{
    public static void ChangeTraits()
    {
        if (!PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.trait)) return;
        var service = PlayerService.TraitService;
        while (service.ChangeTrait().LogicCode == LogicCode.SUCCESS)
            foreach (var slot in TraitService.Slots)
                if (service.GetTraitInSlot(slot) is { TraitLocked: false, TraitRarity: <= TraitRarity.A }) service.ChangeLockTraitStatus(slot);
    }
}
