namespace Traits;

/// <summary>A trait: its family's hat on the shelf, and its effect on the sign. A tap locks or unlocks the trait.</summary>
public sealed class TraitRowUI : Button
{
    public const float Width = 300, Height = 360, ShelfY = 196;
    const float Hat = 196, SignTop = 244, SignHeight = 116, TextLeft = 56, TextWidth = 214;
    /// <summary>Share of the hop in which the old hat rises, before the new one falls.</summary>
    const float Leap = 0.35f;
    const float Hop = 0.25f, HopHeight = 150, HaloStays = 1.6f, HaloFades = 0.4f;
    const float Halo = 520, HaloLeft = (Width - Halo) / 2, HaloTop = ShelfY - (Halo + Hat) / 2;

    readonly Image _glow, _leaving, _hat, _lock, _sign, _grade;
    readonly Label _effect, _name;
    readonly Rays _rays;
    PlayerTrait? _trait;

    public TraitRowUI(int slot)
    {
        Slot = slot;
        this.Sized(Width, Height);
        _glow = Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.8f) }.At(HaloLeft, HaloTop, Halo, Halo));
        _rays = Add(new Rays(Palette.Accent).At(HaloLeft, HaloTop, Halo, Halo));
        _leaving = Add(new Image());
        _hat = Add(new Image());
        _lock = Add(new Image("icons/lock") { KeepShape = true }.At(200, ShelfY - 68, 84, 84));
        _sign = Add(new Image("ui/plaque").At(0, SignTop, Width, SignHeight));
        _grade = _sign.Add(new Image { KeepShape = true }.At(-12, 26, 60, 60));
        _effect = _sign.Add(Pieces.Text(Styles.OnBattle with { Size = 32 }).At(TextLeft, 13, TextWidth, 44));
        _name = _sign.Add(Pieces.Text(Styles.OnBattleSmall).At(TextLeft, 56, TextWidth, 36));
    }

    public int Slot { get; }

    static TraitService Service => PlayerService.TraitService;

    /// <summary>Whether the slot's trait is not shown yet.</summary>
    public bool HasNews => Service.GetTraitInSlot(Slot) != _trait;

    public bool IsRare => Service.GetTraitInSlot(Slot) is { TraitRarity: <= TraitRarity.S };

    public void ShowData()
    {
        _trait = Service.GetTraitInSlot(Slot);
        Interactable = _hat.Visible = _sign.Visible = _trait != null;
        _leaving.Visible = _rays.Visible = false;
        ShowLock();
        if (_trait == null) return;
        Stand(_hat, _trait.TraitSynergy);
        _grade.Sprite = LoadSpriteService.LoadTraitRarityIcon(_trait.TraitRarity);
        _effect.Text = Service.GetTraitEffectData(_trait).GetShortDescription();
        _name.Text = GetLocalizedString(Service.TraitConfigData.traitBuffMap[_trait.ID].localizeKey);
    }

    public void ShowLock() => _lock.Visible = _glow.Visible = _trait is { TraitLocked: true };

    /// <summary>The old hat hops off the shelf while the new one drops onto it.</summary>
    /// <param name="rareLanded">Called when the new hat has landed, if its trait is rare.</param>
    public void Change(float delay, Action rareLanded)
    {
        var old = _trait;
        ShowData();
        if (_trait == null) return;
        if (old != null) Stand(_leaving, old.TraitSynergy);
        _leaving.Visible = old != null;
        var (from, to) = (_leaving.AnchoredPosition, _hat.AnchoredPosition);
        Move(0);
        _sign.PopIn(delay, Hop);
        Tween.Run(this, "change", Hop, Move, Ease.Linear, realTime: true, delay).Then(() =>
        {
            _leaving.Visible = false;
            _hat.Punch(0.12f);
            if (!IsRare) return;
            Shine();
            rareLanded();
        });

        void Move(float t)
        {
            float fallen = Math.Max(0, (t - Leap) / (1 - Leap));
            (_leaving.AnchoredPosition, _leaving.Alpha) = (from + new Vector2(Hat * t, HopHeight * 4 * t * (2 * Leap - t)), 1 - t * t);
            (_hat.AnchoredPosition, _hat.Alpha) = (to + new Vector2(0, HopHeight * (1 - fallen * fallen)), Math.Min(1, 4 * fallen));
        }
    }

    public override void Click()
    {
        BaseButtonUI.PlayClick();
        base.Click();
        if (_lock.Visible) _lock.Punch();
    }

    void Shine()
    {
        (_rays.Visible, _rays.Alpha) = (true, 1);
        _rays.PopIn(0);
        Tween.Run(_rays, "fade", HaloFades, t => _rays.Alpha = 1 - t, realTime: true, delay: HaloStays).Then(() => _rays.Visible = false);
    }

    static void Stand(Image hat, TraitSynergy family)
    {
        hat.Sprite = LoadSpriteService.LoadTraitSynergyIcon(family);
        hat.At((Width - Hat) / 2, ShelfY - Hat * BrimOf(family), Hat, Hat).Alpha = 1;
    }

    /// <summary>Distance of a hat's brim from the top of its picture, as a share of the picture's height.</summary>
    static float BrimOf(TraitSynergy family) => family switch
    {
        TraitSynergy.Dwarf => 0.79f,
        _ => 0.91f,
    };
}
