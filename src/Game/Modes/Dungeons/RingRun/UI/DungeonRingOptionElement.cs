namespace Dungeons;

/// <summary>Rows that say what a ring or a run gives.</summary>
static class DungeonRingOptionElement
{
    /// <param name="isOwnGift">The ring has it by itself; the others were forged into it.</param>
    public static StatRow Of(in EffectData effect, bool isOwnGift = false)
    {
        var name = GetLocalizedString(effect.NameKey);
        return new(effect.GetIcon(), isOwnGift ? GetLocalizedString("x_its_own_gift", name) : name, isOwnGift) { Value = effect.GetShortValue() };
    }

    /// <summary>What changes the same thing stands in one row.</summary>
    public static IEnumerable<StatRow> ListOf(IEnumerable<EffectDataSave> effects) =>
        EffectHelper.CombineEffects(effects).Select(effect => Of(effect.ToEffectData()));
}
