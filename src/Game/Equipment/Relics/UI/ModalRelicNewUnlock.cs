/*
 * Presents a relic that RelicService.UnlockNewRelic has already added to the player's collection.
 * Initialize must receive the relic's id as first argument; it fills the picture and texts and
 * names the relic that would have to make room. DidPushEnter then plays the entrance, and the
 * button runs Equip, which hangs the relic up, lets its picture fly to the wall and closes the
 * dialog.
 */
using Treasures;

namespace Relics;

/// <summary>Shows a found relic. If its place is taken, the button puts the new relic there; a tap elsewhere keeps the old one.</summary>
public sealed class ModalRelicNewUnlock : StageFrame
{
    const float LightY = 590, Flight = 0.45f, Unwrapping = 0.35f;
    static readonly TextStyle s_quiet = Styles.Body with { Color = Palette.Quiet, Size = 32 };

    readonly TreasureKind _relics = PlayerService.RelicService.Relics;
    readonly Widget _find, _about;
    readonly Image _icon;
    readonly Label _nameTxt, _ownedEffectTxt;
    readonly ClickableText _skillTxt;
    readonly BaseButtonUI _equipBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("relic_put_in_place")).Named("equip");
    /// <summary>
    /// Set by Initialize and read by Equip.
    /// </summary>
    int _relicId;

    public ModalRelicNewUnlock() : base(Palette.Accent, LightY)
    {
        _find = Stage.Add(new Widget().At(330, 320, 420, 473));
        _find.Add(new Image("relics/frame").Fill());
        _icon = _find.Add(new Image { KeepShape = true }.At(74, 140, 272, 272));
        _nameTxt = Stage.Add(Pieces.Text(Styles.OnBattle with { Size = 60 }, align: Align.Center).At(60, 850, 960, 80));

        _about = Stage.Add(new Image("ui/panel").At(76, 970, 928, 330));
        _about.Add(Pieces.Text(s_quiet, GetLocalizedString("having_it")).Across(28, 50, 40, 400));
        _ownedEffectTxt = _about.Add(Pieces.Text(Styles.Name, align: Align.Right).Across(28, 50, 400, 40));
        _about.Add(Pieces.Divider().Across(94, 3, 40, 40));
        _about.Add(Pieces.Text(s_quiet, GetLocalizedString("relic_in_place")).Across(112, 50, 40, 40));
        _skillTxt = _about.Add(new ClickableText(Styles.Body with { Size = 34 }).Fill(40, 170, 40, 16));
        Stage.Add(_equipBtn.At(270, 1392, 540, 134)).OnClick += () => Equip().Forget();
        AddWayBack(1726);
    }

    public override Task Initialize(object?[] args)
    {
        // Without a relic id the dialog keeps its empty texts and picture.
        if (args is not [int relic, ..]) return Task.CompletedTask;
        _relicId = relic;
        _icon.Sprite = _relics.Table.GetIcon(relic).Fine;
        _nameTxt.Text = GetLocalizedString(_relics.Table.NameKey(relic));
        _ownedEffectTxt.Text = _relics.GetOwnedStats(relic).GetStatDetailInTextWithColor();
        _skillTxt.Show(_relics, relic);
        int hanging = _relics.GetEquipped(_relics.Table.GetType(relic));
        // UnlockNewRelic hangs a find in an empty place by itself, so the place may already hold
        // this very relic. Only a different one has to make room.
        if (hanging != relic && hanging != TreasureKind.None) ShowWhatGoes(hanging);
        return Task.CompletedTask;
    }

    void ShowWhatGoes(int relic)
    {
        string name = $"{GetLocalizedString(_relics.Table.NameKey(relic))} ({GetLocalizedString("lv_x", _relics.GetLevel(relic))})";
        // The panel grows from 330 to 396 to hold one more line at 330, below the skill text.
        _about.At(76, 970, 928, 396).Add(Pieces.Text(Styles.Name, GetLocalizedString("makes_room", name), Align.Center)).Across(330, 46, 40, 40);
    }

    public override void DidPushEnter(object?[] args)
    {
        base.DidPushEnter(args);
        _find.PopIn(0, Unwrapping);
        AudioUtil.PlaySfx(AudioClipName.find_relic);
        // A count of 1 means that this is the player's first relic, so the hand points out the
        // button.
        if (_relics.OwnedIds.Count == 1) TutorialHand.PointAt(_equipBtn);
    }

    async Task Equip()
    {
        // Blocks a second press while the flight is awaited.
        _equipBtn.Interactable = false;
        // Equipped before the animation, so the result does not depend on the flight being
        // finished.
        _relics.Equip(_relicId);
        // If the wall is not in the scene, there is nowhere to fly to, and the dialog closes
        // without the wait.
        if (Scene.Find<SheetRelicUI>() is { } wall)
        {
            _icon.FlyTo(wall.FrameOf(_relicId));
            _icon.Visible = false;
            await Wait.RealSeconds(Flight, Lifetime);
        }
        AudioUtil.PlaySfx(AudioClipName.equip);
        Leave();
    }
}
