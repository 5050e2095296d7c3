/*
 * Draws one link as a row: name, level and effect at the top, items along a sagging line, and a
 * button that raises the link. The constructor lays out the parts once; ShowData then fills them
 * from ItemLinkingService and can be called again after a change. The level last shown stays in
 * _linkingLevel, so a later call notices a rise and runs the light. A click asks the service to
 * enhance, and SheetLinkingUI calls ShowData when linking_enhance arrives.
 */
using Collectibles;
using Pet;

namespace ItemLinking;

/// <summary>A link, whose items and their lamps hang on one line.</summary>
public sealed class LinkingRowItemViewUI : Widget
{
    public const float Height = 350;
    /// <summary>Seconds for which a risen link is shown before the list scrolls on.</summary>
    public const float Celebrating = 0.6f;
    const float Margin = 24, Top = 14, HeadHeight = 56, Line = 80, Sag = 27, ItemsWidth = 682, ItemsBottom = 330;
    const float ButtonWidth = 184, ButtonLeft = ModalFrame.Width - Margin - ButtonWidth, ButtonTop = 192, ButtonHeight = 106;
    const float Running = 0.3f, GoingOut = 0.07f, PetZoom = 0.5f;
    static readonly Sprite s_row = Art.Sprite("ui/row"), s_ready = Art.Sprite("ui/row-gold");

    readonly ItemLinkingConfigCsv _link;
    readonly Image _row, _light, _tag;
    readonly Label _levelTxt, _buffEffect, _gain;
    readonly LinkingItemViewUI[] _itemViews;
    FigureImage? _pet;
    /// <summary>
    /// Level at the last ShowData, or null before the first one.
    /// </summary>
    int? _linkingLevel;

    public LinkingRowItemViewUI(ItemLinkingConfigCsv link)
    {
        _link = link;
        this.Sized(ModalFrame.Width, Height).Named($"link_{link.Id}");
        _row = Add(new Image(s_row).Fill());
        Add(Pieces.Text(Styles.Value, GetLocalizedString(link.NameKey)).At(Margin, Top, 440, HeadHeight));
        var given = Add(new Stack { Horizontal = true, Gap = 20, FitWidth = true, Pivot = new(1, 0.5f) }
            .Anchored(1, 1, 0, HeadHeight, -Margin, -Top - HeadHeight / 2));
        _tag = given.Add(Pieces.Tag(out _levelTxt).Sized(96, 40));
        _buffEffect = given.Add(new Label(Styles.Value) { FitWidth = true }.Sized(0, HeadHeight));
        Add(new Image("home/lamp-string").At(4, Line - 4, ModalFrame.Width - 8, 50));
        // Spreads the items so that the last one ends at Margin + ItemsWidth = 706. Math.Max
        // avoids a division by zero when the link has a single item, which then stands at the
        // left.
        float pitch = (ItemsWidth - LinkingItemViewUI.Side) / Math.Max(1, link.Items.Count - 1);
        _itemViews = [.. link.Items.Select((item, place) => AddItem(item, Margin + place * pitch))];
        _light = Add(new Image("fx/glow") { Visible = false }.Anchored(0, 1, 150, 150));

        EnhanceButton = Add(new BaseButtonUI(ButtonLook.Claim).At(ButtonLeft, ButtonTop, ButtonWidth, ButtonHeight).Named("link"));
        EnhanceButton.OnClick += OnClickEnhanceBtn;
        _gain = Add(Pieces.Text(Styles.Small with { Color = Palette.Gain }, align: Align.Center)
            .At(ButtonLeft, ButtonTop + ButtonHeight, ButtonWidth, 38));
    }

    static ItemLinkingService Service => PlayerService.ItemLinkingService;

    public BaseButtonUI EnhanceButton { get; }
    public bool CanEnhance => Service.CanEnhance(_link);

    /// <param name="pet">Id of the pet that sits on the button.</param>
    public void ShowData(int pet = CollectibleKind.None)
    {
        // The old level must be read before _linkingLevel is overwritten below. On the first call
        // it is null, and a comparison with null is false, so opening the page celebrates nothing.
        var (before, canEnhance) = (_linkingLevel, CanEnhance);
        var (level, next) = (Service.GetLinkingLevel(_link), Service.GetLinkingNextLevel(_link));
        _linkingLevel = level;
        _row.Sprite = canEnhance ? s_ready : s_row;
        (_tag.Visible, _levelTxt.Text) = (level > 0, GetLocalizedString("lv_x", level));
        // One click may gain several levels, so a link that can rise is shown with the level it
        // would reach, otherwise with the next one.
        int reached = canEnhance ? ItemLinkingService.GetReachableLevel(_link) : next;
        var effect = _link.GetEffect(level > 0 ? level : reached);
        _buffEffect.Text = $"+{effect.GetEffectValue()}{effect.GetEffectValuePercent()} {effect.GetShortName()}";
        _buffEffect.Color = level > 0 ? Palette.Accent : Palette.Quiet;

        bool isHighest = level == next;
        EnhanceButton.SetData(GetLocalizedString(isHighest ? "max" : "link"), canEnhance);
        // Before the first level, the head of the row already says what linking gives.
        _gain.Visible = !isHighest && level > 0;
        // Asks for the effect of the difference in levels: from level 3 to 5 it shows
        // GetEffect(2). This relies on effects that grow in proportion to the level.
        _gain.Text = _link.GetEffect(reached - level).GetShortValue();
        ShowPet(pet);

        bool hasRisen = level > before;
        if (hasRisen) Celebrate();
        // After a rise the delays follow the light: 0.3 s for the first item, 0.37 s for the
        // second, 0.44 s for the third. A sixth would get 0.65 s, later than Celebrating.
        for (int i = 0; i < _itemViews.Length; i++) _itemViews[i].Show(next, delay: hasRisen ? Running + i * GoingOut : 0);
    }

    void ShowPet(int pet)
    {
        _pet?.Visible = pet != CollectibleKind.None;
        if (pet == CollectibleKind.None) return;
        // The figure is created when this row first gets a pet, then kept and hidden or given a
        // new look.
        _pet ??= Add(new FigureImage(GameplayConstant.Pet(pet)) { Zoom = PetZoom }
            .StandAt(ButtonLeft + ButtonWidth / 2, ButtonTop + 8 - PetEquippedSlotUI.Sitting * PetZoom));
        _pet.Puppet.Look = GameplayConstant.Pet(pet);
    }

    /// <summary>Lets a light run along the line of a risen link.</summary>
    void Celebrate()
    {
        _light.Visible = true;
        Tween.Run(_light, "run", Running, t =>
        {
            float x = t * ModalFrame.Width;
            // The light is anchored to the upper edge, where y grows upwards, so the distance down
            // to the line is negated.
            _light.AnchoredPosition = new(x, -LineAt(x));
        }, realTime: true).Then(() => _light.Visible = false);
        _tag.Punch(0.25f);
    }

    LinkingItemViewUI AddItem(int item, float left)
    {
        // Measured at the item's middle. The line is at 80 at the row's edges and 107 in its
        // centre, so a central item is 223 high; all end at ItemsBottom.
        float line = LineAt(left + LinkingItemViewUI.Side / 2);
        return Add(new LinkingItemViewUI(_link.Kind, item, ItemsBottom - line).At(left, line, LinkingItemViewUI.Side, ItemsBottom - line));
    }

    /// <summary>Distance from the row's upper edge to the line, which sags in the middle.</summary>
    static float LineAt(float x) => Line + Sag * 4 * (x / ModalFrame.Width) * (1 - x / ModalFrame.Width);

    void OnClickEnhanceBtn()
    {
        if (Service.Enhance(_link)) AudioUtil.PlaySfx(ConstantAudio.SFX_UPGRADE);
    }
}
