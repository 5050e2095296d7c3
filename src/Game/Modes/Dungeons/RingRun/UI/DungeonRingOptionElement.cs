namespace Dungeons;

/// <summary>One effect: of a ring, or of a run.</summary>
public sealed class DungeonRingOptionElement : Widget
{
    public const float Height = 106;

    /// <param name="isOwnGift">The ring has it by itself; the others were forged into it.</param>
    public DungeonRingOptionElement(EffectData effect, bool isOwnGift = false)
    {
        this.Sized(900, Height);
        Add(Pieces.Row(isOwnGift).Fill());
        Add(Pieces.IconWell(effect.GetIcon()).At(14, 10, 84, 84));
        var name = effect.GetName();
        Add(Pieces.Text(Styles.Name, isOwnGift ? GetLocalizedString("x_its_own_gift", name) : name).Fill(124, 0, 220, 4));
        Add(Pieces.Text(Styles.Value with { Size = 38 }, effect.GetShortValue(), Align.Right).Fill(600, 0, 34, 4));
    }

    /// <summary>A column of them, what changes the same thing in one line.</summary>
    public static IEnumerable<DungeonRingOptionElement> ListOf(IEnumerable<EffectDataSave> effects) =>
        EffectHelper.CombineEffects(effects).Select(effect => new DungeonRingOptionElement(effect.ToEffectData()));
}
