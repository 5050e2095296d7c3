using Ring;

namespace Dungeons;

/// <summary>What there is to say about a ring in the making, and about a run.</summary>
static class DungeonRingOptionElement
{
    /// <summary>"Rare, level 12"</summary>
    public static string Describe(PlayerRing ring) => GetLocalizedString("rarity_level_x", GetLocalizedString($"{ring.Rarity}"), ring.Level);

    /// <param name="isOwnGift">The ring has it by itself; the others were forged into it.</param>
    public static StatRow Of(in EffectData effect, bool isOwnGift = false)
    {
        string name = GetLocalizedString(effect.NameKey);
        if (isOwnGift) name = GetLocalizedString("x_its_own_gift", name);
        return new(effect.GetIcon(), name, isOwnGift) { Value = effect.GetShortValue() };
    }

    /// <summary>What changes the same thing stands in one row.</summary>
    public static IEnumerable<StatRow> ListOf(IEnumerable<EffectDataSave> effects) =>
        EffectHelper.CombineEffects(effects).Select(effect => Of(effect.ToEffectData()));
}
