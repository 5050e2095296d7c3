/*
 * Builds its content once, in the constructor, from the current run: a line describing the
 * unfinished ring, then two titled lists made by the same helper. Without a run the constructor
 * leaves the body empty, and Initialize then destroys the window.
 */
namespace Dungeons;

/// <summary>Lists the effects of the unfinished ring, and those that help the hero until the run ends.</summary>
public sealed class ModalDungeonRingCreating : ModalFrame
{
    public ModalDungeonRingCreating() : base(GetLocalizedString("ring_so_far"))
    {
        if (PlayerService.DungeonService.RingRun is not { } run) return;
        var ring = run.RingCreating;
        Body.Add(Pieces.Text(Styles.Rarity(RarityService.GetColor(ring.Rarity), 42),
            DungeonRingOptionElement.Describe(ring), Align.Center).Sized(Width, 56));
        AddList("ring_effects", ring.Forged);
        AddList("dungeon_effects", run.RingTempBuff);
    }

    public override Task Initialize(object?[] args)
    {
        if (PlayerService.DungeonService.RingRun == null) Object.Destroy();
        return Task.CompletedTask;
    }

    void AddList(string name, IEnumerable<EffectDataSave> effects)
    {
        // The name becomes the key of the title, so "ring_effects" looks up "ring_effects_all".
        Body.Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }, GetLocalizedString($"{name}_all")).Sized(Width, 44));
        var nothing = Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("nothing_yet"));
        // An empty list still gets a row, so that its title never stands alone.
        if (!effects.Any()) Body.Add(nothing.Sized(Width, 44));
        foreach (var row in DungeonRingOptionElement.ListOf(effects)) Body.Add(row);
    }
}
