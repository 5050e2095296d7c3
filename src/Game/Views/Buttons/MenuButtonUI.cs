/*
 * Shows one tab of the lower bar and leads to its sheet, or to a page within it. A click calls the
 * action set by SetOnClick and logs the sheet; it does not select the tab itself. SetStateButton
 * does that, and the visibility of the glow image then serves as the stored state.
 */
namespace UI;

/// <summary>A tab of the main screen's lower bar. The chosen one rises and glows.</summary>
public sealed class MenuButtonUI : BaseButtonUI, IFeaturePlace
{
    public const float Height = 152;

    readonly Image _onClickObj, _icon;
    readonly Label _name;
    Action<MenuButtonUI>? _onClickAction;

    /// <summary>
    /// The base constructor used here creates no label, so SetButtonName does not change the tab's
    /// text.
    /// </summary>
    public MenuButtonUI(SheetType sheetType, Sprite icon, string name) : base("ui/tabbar")
    {
        SheetType = sheetType;
        this.Sized(180, Height);
        SetSprite(Art.Sprite("ui/tabbar"));
        _onClickObj = Add(new Image("ui/tab-on").Fill(4, -24, 4, 0));
        _icon = Add(new Image(icon) { KeepShape = true });
        _name = Add(Pieces.Text(Styles.Name with { Size = 26 }, name, Align.Center).Fill(6, 98, 6, 12));
        // Also gives the icon its first size and position.
        SetStateButton(false);
        OnClick += () =>
        {
            // Read at each click, so SetOnClick may come later, and a second call replaces the
            // first action.
            _onClickAction?.Invoke(this);
            SheetClicks.Log(sheetType);
        };
    }

    public SheetType SheetType { get; }
    public FeatureType[] Features { private get; init; } = [];
    /// <summary>Pages of the tab's sheet, if it has several.</summary>
    public SheetTab[] Pages { private get; init; } = [];
    /// <summary>Never dims the chosen tab, even while it ignores taps.</summary>
    public override void ShowNotReady(bool isNotReady) => base.ShowNotReady(isNotReady && !IsButtonActive());

    public override Stake Stake => IsButtonActive() ? Stake.Much : Stake.None;

    public bool Holds(FeatureType feature) => Features.Contains(feature) || Array.Exists(Pages, page => page.Gate == feature);

    void IFeaturePlace.Open(FeatureType feature)
    {
        int page = Array.FindIndex(Pages, page => page.Gate == feature);
        // A feature without a page of its own goes through Click, which does nothing while the tab
        // isn't interactable. A page is requested by message instead.
        if (page < 0) Click();
        else this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType, (int)Pages[page].SheetType));
    }

    public void SetOnClick(Action<MenuButtonUI> onClick) => _onClickAction = onClick;

    public bool IsButtonActive() => _onClickObj.Visible;

    public void SetStateButton(bool isOn)
    {
        _onClickObj.Visible = isOn;
        _name.Color = isOn ? Palette.Text : Palette.Quiet;
        _icon.Anchored(0.5f, 1, isOn ? 104 : 80, isOn ? 104 : 80, 0, isOn ? -38 : -60);
    }
}
