namespace UI;

/// <summary>
/// The tabs at the lower edge, and the sheet of the open tab. The sheet lies below the battle, or covers it if it is a room. A tap on the open tab
/// closes the sheet. While a sheet opens or closes, further taps are ignored.
/// </summary>
public sealed class SheetMainMenuController : Widget
{
    const float SheetTop = 886, WidestTab = 180;

    readonly Widget _page, _cloth, _bar;
    readonly SheetContainer _sheetContainer = new("MainMenuSheets");
    readonly List<MenuButtonUI> _buttons = [];
    readonly List<MenuTab> _tabs = [];
    readonly MenuButtonUI _home;
    readonly Func<Task> _roadReady;
    bool _isInitialized, _isProcessing;

    /// <param name="roadReady">Waits until the pictures of all widgets behind a room are loaded.</param>
    public SheetMainMenuController(Func<Task> roadReady)
    {
        _roadReady = roadReady;
        this.Fill();
        _page = Add(new Widget { Visible = false, IsTouchTarget = true });
        _cloth = _page.Add(Pieces.Sheet().Fill(-10, 0, -10, -60));
        _page.Add(_sheetContainer);

        _bar = Add(new Image("ui/tabbar") { IsTouchTarget = true }.Named("bar"));
        (_bar.AnchorMin, _bar.AnchorMax, _bar.Pivot) = (new(0, 0), new(1, 0), new(0.5f, 0));
        (_bar.SizeDelta, _bar.AnchoredPosition) = (new(16, MenuButtonUI.Height), default);
        var row = _bar.Add(new Stack { Horizontal = true, Along = 0.5f }.Fill());
        // This tab has no sheet. It is lit while no sheet is open, and closes the open one.
        _home = row.Add(new MenuButtonUI(default, Art.Sprite("icons/sword"), GetLocalizedString("training")).Named("tab_home"));
        _home.SetOnClick(_ => TurnTo(null).Forget());
        _tabs.AddRange(MainMenuEntries.Tabs.Where(tab => Templates.Has(tab.Sheet.ToString())));
        foreach (var tab in _tabs) _buttons.Add(row.Add(MakeButton(tab)));
        Light(null);
    }

    /// <summary>Height of the tab bar; 0 while it is hidden.</summary>
    public float Height => _bar.Visible ? MenuButtonUI.Height : 0;
    public event Action? HeightChanged;

    static MenuButtonUI MakeButton(MenuTab tab)
    {
        string name = tab.Sheet.ToString()["sheet_".Length..];
        var button = new MenuButtonUI(tab.Sheet, Art.Sprite($"tabs/{name}"), GetLocalizedString($"tab_{name}"))
        {
            Features = [tab.Gate, .. tab.Features], Pages = MainMenuEntries.PagesOf(tab.Sheet),
        };
        button.Named($"tab_{name}");
        if (tab.Mark != NotificationType.none) button.Add(new NotificationObserver(() => MarkOf(tab)).Anchored(0.5f, 1, 100, 100, 0, -68));
        // The lock hangs at the picture's edge, and hides neither picture nor name.
        if (tab.Gate != FeatureType.none) button.Add(new UIUnlockFeature(tab.Gate)).Lock.Anchored(0.5f, 1, 50, 50, 30, -80);
        return button;
    }

    /// <summary>The badge of a tab; none until the tab has been announced to the player.</summary>
    static ShowNotificationType MarkOf(MenuTab tab) => PlayerService.UnlockFeatureService.IsAnnounced(tab.Gate)
        ? PlayerService.NotificationService.CheckCanShowNotification(tab.Mark) : ShowNotificationType.none;

    protected override void OnCreated()
    {
        foreach (var change in _tabs.SelectMany(tab => tab.Changes).Distinct()) this.Sub(change, () => Light(ActiveSheet));
    }

    public async Task InitializeAsync()
    {
        OnInMainMenuChange(true);
        await InitializeHeroAndShopSheet();
        InitializedOtherSheets().Forget();
    }

    static bool ComesFirst(MenuButtonUI button) => button.SheetType is SheetType.sheet_hero or SheetType.sheet_shop;

    async Task InitializeHeroAndShopSheet()
    {
        foreach (var button in _buttons)
        {
            button.SetOnClick(tab => ProcessWhenClickSheetButton(tab).Forget());
            if (ComesFirst(button)) await _sheetContainer.RegisterAsync(button.SheetType.ToString());
        }
    }

    async Task InitializedOtherSheets()
    {
        foreach (var button in _buttons)
            if (!ComesFirst(button) && !IsDestroyed) await _sheetContainer.RegisterAsync(button.SheetType.ToString());
        _isInitialized = true;
    }

    public Task ProcessWhenClickSheetButton(MenuButtonUI button, params object?[] args) =>
        TurnTo(ActiveSheet == button.SheetType ? null : button, args);

    /// <summary>Opens a tab's sheet, or closes the open one if the tab is null.</summary>
    async Task TurnTo(MenuButtonUI? tab, params object?[] args)
    {
        if (_isProcessing || ActiveSheet == tab?.SheetType) return;
        _isProcessing = true;
        Light(tab?.SheetType);
        // A quick second tap must not buy anything on the old sheet.
        _sheetContainer.TakesTouches = false;
        try
        {
            if (!_isInitialized) await Wait.Until(() => _isInitialized, Lifetime);
            if (tab == null)
            {
                await RoadReady(null);
                await _sheetContainer.HideAsync();
                MakeRoomFor(null);
            }
            else
            {
                if (await _sheetContainer.FindOrRegisterAsync(tab.SheetType.ToString()) is not { } id) return;
                var sheet = _sheetContainer.Sheets[id];
                // An open sheet keeps its area and background until the new sheet can be drawn.
                if (_page.Visible) await Attention.Await(Task.WhenAll(Painter.Ready(sheet), RoadReady(sheet)));
                // If the area changes, the old sheet would be drawn in the wrong place.
                _page.IsShown = _sheetContainer.ActiveSheet?.IsRoom == sheet.IsRoom;
                MakeRoomFor(sheet);
                await _sheetContainer.ShowAsync(id, playAnimation: false, args);
            }
        }
        finally
        {
            _isProcessing = false;
            _page.IsShown = _sheetContainer.TakesTouches = true;
            // A sheet that could not be opened leaves its tab dark.
            Light(ActiveSheet);
        }
        OnInMainMenuChange(tab == null);
    }

    SheetType? ActiveSheet => _sheetContainer.ActiveSheet is { } active ? Enum.Parse<SheetType>(active.ResourcePath) : null;

    void Light(SheetType? sheet)
    {
        if (_home.IsButtonActive() != (sheet == null)) _home.SetStateButton(sheet == null);
        int count = 0;
        foreach (var (tab, button) in _tabs.Zip(_buttons))
        {
            bool isOpen = button.SheetType == sheet;
            if (button.IsButtonActive() != isOpen) button.SetStateButton(isOpen);
            button.Visible = isOpen || tab.IsOffered();
            if (button.Visible) count++;
        }
        float width = Math.Min(WidestTab, Canvas.Width / (count + 1));
        foreach (var button in _buttons.Append(_home)) button.SizeDelta = button.SizeDelta with { X = width };
        if (_bar.Visible == count > 0) return;
        _bar.Visible = count > 0;
        HeightChanged?.Invoke();
    }

    /// <summary>Before a room closes, waits for the pictures behind it, which may have to be loaded again.</summary>
    Task RoadReady(Sheet? next) => _sheetContainer.ActiveSheet is { IsRoom: true } && next is not { IsRoom: true } ? _roadReady() : Task.CompletedTask;

    void MakeRoomFor(Sheet? sheet)
    {
        bool isRoom = sheet is { IsRoom: true };
        _page.Visible = sheet != null;
        _cloth.Visible = !isRoom;
        _page.Fill(0, isRoom ? 0 : SheetTop, 0, MenuButtonUI.Height);
        _sheetContainer.Fill(0, isRoom ? 0 : 14);
    }

    public Task GoToSheet(SheetType sheetType, int targetId) => Go(sheetType, targetId == -1 ? [] : [targetId]);

    public Task GoToShopSheet(GotoShopMessage message) => Go(SheetType.sheet_shop, message);

    /// <summary>Opens a sheet, or hands it the arguments if it is already open. For a locked tab, shows what unlocks it.</summary>
    async Task Go(SheetType sheetType, params object?[] args)
    {
        if (Find(sheetType) is not { } button) return;
        if (button.Object.GetInChildren<UIUnlockFeature>() is { IsClosed: true } gate) gate.Click();
        else if (ActiveSheet != sheetType) await TurnTo(button, args);
        else if (args.Length > 0) await _sheetContainer.ActiveSheet!.WillEnter(args);
    }

    /// <returns>Whether a sheet was open.</returns>
    public bool CloseAllSheet()
    {
        bool wasOpen = !_home.IsButtonActive();
        TurnTo(null).Forget();
        return wasOpen;
    }

    public bool IsSheetTypeInActive(SheetType sheetType) =>
        _sheetContainer.ActiveSheet is { Object.ActiveInHierarchy: true } active && active.ResourcePath == sheetType.ToString();

    void OnInMainMenuChange(bool value)
    {
        (UIService.IsInMainMenu, UIService.IsBattleHidden) = (value, _sheetContainer.ActiveSheet is { IsRoom: true });
        this.Pub(MessageId.on_in_main_menu, value);
    }

    MenuButtonUI? Find(SheetType sheetType) => _buttons.Find(button => button.SheetType == sheetType);
}
