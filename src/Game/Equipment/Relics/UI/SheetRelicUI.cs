/*
 * Builds the relic room: a frame and caption for each pair of relic type and position, a lamp, the
 * leading pet, and the button that buys a random find. Find pays through RelicService and opens
 * the dialog for the new relic, which in turn asks FrameOf where to send its picture. ShowPrice
 * runs on entering and on each NewOwned message, so the button follows the number of relics owned.
 */
using Pet;
using Treasures;

namespace Relics;

/// <summary>The wagon's wall with the relics, its lamp, and the leading pet.</summary>
public sealed class SheetRelicUI : RoomFrame
{
    /// <summary>Upper left corner of each frame, and degrees by which it hangs askew.</summary>
    static readonly (float X, float Y, float Askew)[] s_frames =
    [
        (113, 214, -2), (671, 214, 1.5f), (41, 606, -1.2f), (392, 606, -1), (743, 606, 1.6f), (113, 998, -1), (671, 998, 1.2f),
    ];

    readonly RelicService _service = PlayerService.RelicService;
    /// <summary>
    /// Frames by type number, filled in the constructor and read by FrameOf.
    /// </summary>
    readonly Dictionary<int, RelicEquippedUI> _frames = [];
    readonly CostButton _findBtn = new CostButton(ButtonLook.Primary, GetLocalizedString("find_relic")).Sized(0, 146).Named("find");
    readonly BaseButtonUI _allFoundObj = new(ButtonLook.Primary, GetLocalizedString("all_found"));
    /// <summary>
    /// Pet 101 is just the look to start with; WillEnter replaces it with the leader's or hides the
    /// figure.
    /// </summary>
    readonly FigureImage _pet = new(GameplayConstant.Pet(101)) { Zoom = 1.15f };

    public SheetRelicUI() : base("wagon-wall", clothTop: 1404)
    {
        Scenery.Land!.Zoom = 1.24f;
        InPurse(new CurrencyMoneyIconUI(_service.Relics.Money));

        Picture.Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.6f) }.At(90, -30, 900, 900));
        // The pivot at the middle of the upper edge makes the lamp turn about the point where it
        // hangs.
        var lamp = Picture.Add(new Widget { Pivot = new(0.5f, 1) }.At(460, 190, 160, 320));
        lamp.Object.Add(new Swing());
        lamp.Add(new Image { Tint = Palette.Ink }.At(77, 0, 6, 110));
        lamp.Add(new Image("relics/lamp").At(0, 100, 160, 213));

        Picture.Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.35f) }.At(340, 960, 400, 400));
        Picture.Add(new Image("relics/shelf").At(430, 1246, 220, 59));
        Picture.Add(_pet.StandAt(540, 1164));
        // Types and positions are paired in order, and Zip stops at the shorter list. With seven
        // positions an eighth type would get no frame, and FrameOf would throw for its relics.
        foreach (var (type, (x, y, askew)) in _service.Relics.Table.Types.Zip(s_frames))
        {
            var frame = new RelicEquippedUI(_service.Relics, type, askew).At(x, y, RelicEquippedUI.Width, RelicEquippedUI.Height);
            _frames[type] = Picture.Add(frame);
            // The caption reaches 20 beyond the frame on both sides: for x = 113 it starts at 93
            // and is 336 wide.
            Picture.Add(TreasurePlaceUI.Caption(_service.Relics, type).At(x - 20, y + 340, RelicEquippedUI.Width + 40, 44));
        }

        Cloth.Add(new TreasureSumUI(_service.Relics).At(24, 40, 1032, 74));
        AddButtons((new TreasureGalleryButton(_service.Relics), 1), (_findBtn, 1.8f));
        _findBtn.OnClick += Find;
        // Lies over the whole find button and takes no clicks itself; ShowPrice reveals it when
        // nothing is left to find.
        _findBtn.Add(_allFoundObj.Fill()).SetInteractable(false);
    }

    public Widget FrameOf(int relic) => _frames[_service.Relics.Table.GetType(relic)];

    protected override void OnCreated() => this.Sub(_service.Relics.NewOwned, ShowPrice);

    public override Task WillEnter(object?[] args)
    {
        int leader = PlayerService.PetService.Pets.Places[PetConstant.PET_SLOT_LEADER];
        _pet.Visible = leader != PetConstant.PET_NONE;
        if (_pet.Visible) _pet.Puppet.Look = GameplayConstant.Pet(leader);
        ShowPrice();
        return Task.CompletedTask;
    }

    void ShowPrice()
    {
        var price = _service.GetFindPrice();
        _allFoundObj.Visible = price == null;
        // A null price leaves the last cost in place, hidden under the cover.
        if (price is { } cost) _findBtn.Show(cost);
    }

    void Find()
    {
        // On a refusal no relic was earned, so neither the cheer nor the dialog may follow.
        if (UIService.Refuses(_service.UnlockNewRelic(out int relic))) return;
        _pet.Puppet.Cheer();
        UIService.OpenModalAsync(ModalType.modal_reic_new_unlocked, args: relic).Forget();
    }

}
