/*
 * Presents the ring that a finished run has made: its icon among the floor lights, its name,
 * rarity and level, and a row for each kind of effect. Everything is built once in the constructor
 * from the run and its result. The page changes no data and leaves closing to the callback it is
 * given.
 */
using Ring;

namespace Dungeons;

/// <summary>The result of a run: its ring, with lights that show how many floors were won.</summary>
public sealed class DungeonRingResult : Widget
{
    const float RingSize = 700, RingMiddle = 530, IconSize = 330, RowsTop = 1080, RowsHeight = 610, RowGap = 16;

    public DungeonRingResult(PlayerDungeonRing run, RingBattleResult result, Action close)
    {
        var ring = run.RingCreating;
        bool isClear = result == RingBattleResult.clear;
        var scenery = Add(new Scenery("forge"));
        var picture = scenery.Picture;
        scenery.Land!.Add(new Image { Tint = Palette.Ink.Fade(0.78f) }.Fill());
        picture.Add(new Rays(isClear ? Palette.Accent : Palette.Quiet.Fade(0.5f)).At(540 - 900, RingMiddle - 900, 1800, 1800));

        var lights = picture.Add(new DungeonRingProcessUI(RingSize).At(540 - RingSize / 2, RingMiddle - RingSize / 2, RingSize, RingSize));
        // Winning the last floor does not raise CurrentFloor, so a cleared run counts that floor
        // too. A run that ended on floor 7 shows 6 lights.
        lights.UpdateStage(isClear ? run.CurrentFloor : run.CurrentFloor - 1, hasNext: false);
        var icon = new Image(LoadSpriteService.LoadRingIcon(ring.RingSkillId).Fine) { KeepShape = true };
        lights.Add(Pieces.Inside(icon, IconSize / RingSize)).PopIn(0.2f, 0.3f);
        // The result's name is part of the text key, such as forge_clear or forge_lose, so each
        // result needs its own text.
        picture.Add(Pieces.Title(out _, GetLocalizedString($"forge_{result}")).At(540 - 310, 40, 620, 104));

        var (name, state) = (GetLocalizedString(RingConfigData.NameKey(ring.RingSkillId)), DungeonRingOptionElement.Describe(ring));
        picture.Add(Pieces.Text(Styles.Rarity(RarityService.GetColor(ring.Rarity), 58), name, Align.Center).At(40, 908, 1000, 80));
        picture.Add(Pieces.Text(Styles.OnBattle, state, Align.Center).At(40, 984, 1000, 50));

        var rows = picture.Add(new Stack { Gap = RowGap, FitHeight = true }.At(90, RowsTop, 900, 0));
        if (ring.Gift is { } gift) rows.Add(DungeonRingOptionElement.Of(gift.ToEffectData(), isOwnGift: true));
        foreach (var row in DungeonRingOptionElement.ListOf(ring.Forged)) rows.Add(row);
        // Must follow the last added row, since it uses the full height. Rows 1220 high are halved
        // to fit into 610, in width as well, and a shorter list keeps its size.
        rows.Object.Scale = new Vector2(Math.Min(1, RowsHeight / rows.Size.Y));

        var claim = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("take_it")) { Stake = Stake.Words }.Named("claim");
        // Only closes the page. DungeonService hands over the ring when the run ends, before it
        // returns the run.
        claim.OnClick += close;
        scenery.AddButtons(72, (claim, 1));
        AudioUtil.PlaySfx("stage_won");
    }
}
