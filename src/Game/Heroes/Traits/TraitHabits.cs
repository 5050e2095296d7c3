namespace Traits;

/// <summary>What the patient player does with tokens: he keeps what is seldom seen and changes the rest.</summary>
static class TraitHabits
{
    public static void ChangeTraits()
    {
        var service = PlayerService.TraitService;
        service.ChangeTrait();
        foreach (var trait in TraitService.Slots.Select(service.GetTraitInSlot))
            if (trait is { TraitLocked: false, TraitRarity: <= TraitRarity.A }) service.ChangeLockTraitStatus(trait.Slot);
    }
}
