using Ring;

namespace Dungeons;

/// <summary>Texts and rows that describe the ring and the effects of a run.</summary>
static class DungeonRingOptionElement
{
    /// <summary>Returns a text such as "Rare, level 12".</summary>
    public static string Describe(PlayerRing ring) => GetLocalizedString("rarity_level_x", GetLocalizedString($"{ring.Rarity}"), ring.Level);

    /// <param name="isOwnGift">Whether the ring has the effect by itself, not from the forge.</param>
    public static StatRow Of(in EffectData effect, bool isOwnGift = false)
    {
        string name = GetLocalizedString(effect.NameKey);
        if (isOwnGift) name = GetLocalizedString("x_its_own_gift", name);
        return new(effect.GetIcon(), name, isOwnGift) { Value = effect.GetShortValue() };
    }

    /// <summary>Effects that change the same thing share a row.</summary>
    public static IEnumerable<StatRow> ListOf(IEnumerable<EffectDataSave> effects) =>
        EffectHelper.CombineEffects(effects).Select(effect => Of(effect.ToEffectData()));
}
