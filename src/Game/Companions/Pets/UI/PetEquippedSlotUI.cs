using Collectibles;

namespace Pet;

/// <summary>A place for a pet: a dish on an arm of a lamp post. A seated pet lights the arm.</summary>
public sealed class PetEquippedSlotUI : PlaceUI
{
    /// <summary>Side of an empty place, and of a pet at zoom 1.</summary>
    const float PlusSide = 112, PetSide = 180;
    /// <summary>Distance from the middle of a pet to its feet, at zoom 1.</summary>
    public const float Sitting = 80;
    const float Flight = 0.4f, Bow = 300, Small = 0.5f, Curiosity = 1.2f;
    static readonly Sprite s_plate = Art.Sprite("ui/skill"), s_lit = Art.Sprite("pets/arm"), s_dark = Art.Sprite("pets/arm-free");

    /// <summary>Position and size of each pet, and size of the arm below it. The first pet sits on the post itself.</summary>
    static readonly (float X, float Y, float Zoom, float Arm)[] s_seats =
        [(540, 412, 1.5f, 0), (298, 452, 1, 0.816f), (782, 452, 1, 0.816f), (141, 628, 1.12f, 1.342f), (939, 628, 1.12f, 1.342f)];

    readonly (float X, float Y, float Zoom, float Arm) _seat;
    readonly CollectiblePage _page;
    readonly BaseButtonUI _button;
    readonly Image _arm, _plus, _tag;
    readonly Label _levelTxt;
    readonly FigureImage _pet = new("Pet101");

    public PetEquippedSlotUI(int slot, CollectiblePage page) : this(slot, page, new BaseButtonUI("ui/skill")) { }

    PetEquippedSlotUI(int slot, CollectiblePage page, BaseButtonUI button) : base(PlayerService.PetService.Pets, slot, button, "ui/skill")
    {
        (_page, _button, _seat) = (page, button, s_seats[slot - 1]);
        _plus = button.Add(new Image("icons/plus").Fill(20, 20, 20, 20));
        button.Add(_pet.StandOnEdge(0.5f, up: Sitting * _seat.Zoom)).Zoom = _seat.Zoom;
        _tag = Add(Pieces.Tag(out _levelTxt).Anchored(0.5f, 0, 62, 40, 0, -32 - 24 * (_seat.Zoom - 1)));
        _arm = Add(new Image(s_dark) { FlipX = IsRight }.Anchored(0.5f, 0, 380 * _seat.Arm, 200 * _seat.Arm, Inwards * 116 * _seat.Arm, 10 - 58 * _seat.Arm));
        _arm.Object.SiblingIndex = 0;
    }

    bool IsRight => _seat.X > Canvas.Width / 2;
    int Inwards => IsRight ? -1 : 1;

    protected override void Show(int id, bool isCalling)
    {
        bool isFilled = id != CollectibleKind.None;
        float side = isFilled ? PetSide * _seat.Zoom : PlusSide;
        this.At(_seat.X - side / 2, _seat.Y - side, side, side);
        _arm.Sprite = isFilled ? s_lit : s_dark;
        _button.SetSprite(isFilled ? Puppet.Nothing : s_plate);
        (_plus.Visible, _pet.Visible, _tag.Visible) = (IsFree, isFilled, isFilled);
        _plus.Alpha = isCalling ? 1 : BaseButtonUI.NotReadyAlpha;
        if (!isFilled) return;
        _pet.Puppet.Look = GameplayConstant.Pet(id);
        _pet.FacesLeft = IsRight;
        _levelTxt.Text = $"{PlayerService.PetService.Pets.GetLevel(id)}";
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub<int>(MessageId.pet_equipped, LookAt);
    }

    /// <summary>Lets the new pet fly from the list to its dish, and then lights the arm.</summary>
    protected override void Welcome()
    {
        var (from, to) = (_page.CellOf(Id).CanvasRect.Center, _pet.CanvasRect.Center);
        var guest = new FigureImage(_pet.Puppet.Look) { Zoom = _seat.Zoom, FacesLeft = _pet.FacesLeft, TakesTouches = false };
        Boot.Application.Canvas.Add(guest.StandOnEdge(0));
        (_pet.Alpha, _arm.Sprite) = (0, s_dark);
        Tween.Run(guest, "fly", Flight, t =>
        {
            guest.AnchoredPosition = Vector2.Lerp(from, to, t) + new Vector2(0, 4 * t * (1 - t) * Bow);
            guest.Object.Scale = new Vector2(float.Lerp(Small, 1, t));
        }, realTime: true).Then(() =>
        {
            guest.Object.Destroy();
            (_pet.Alpha, _arm.Sprite) = (1, Id == CollectibleKind.None ? s_dark : s_lit);
            base.Welcome();
        });
    }

    /// <summary>Turns this pet for a moment towards a newly equipped one.</summary>
    void LookAt(int slot)
    {
        if (slot == Place) return;
        _pet.FacesLeft = s_seats[slot - 1].X < _seat.X;
        _pet.After("look", Curiosity, () => _pet.FacesLeft = IsRight);
    }
}
