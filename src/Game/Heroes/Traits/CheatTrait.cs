/*
 * Offers a choice of slot, trait, rarity and family, whose values are read only when the button
 * passes them to the trait service.
 */
namespace Traits;

public sealed class CheatTrait : CheatPanel
{
    public CheatTrait() : base("Habits")
    {
        var service = PlayerService.TraitService;
        var slot = AddChoice([.. TraitService.Slots]);
        var trait = AddChoice([.. service.TraitConfigData.traitBuffMap.Keys]);
        var rarity = AddChoice(Enum.GetValues<TraitRarity>());
        var family = AddChoice(Enum.GetValues<TraitSynergy>());
        AddButton("Set habit", () => service.CheatTrait(slot.Value, trait.Value, rarity.Value, family.Value));
    }
}
