using Tutorial;

namespace UI;

/// <summary>A tab of a view, with its page, its badge, and the feature that has to be unlocked first.</summary>
public readonly record struct SheetTab(
    SheetType SheetType, string Name, NotificationType Notification = NotificationType.none, FeatureType Gate = FeatureType.none);

/// <summary>A row of tabs, each with a page of its own.</summary>
public sealed class SheetCustomMenuBarController : Widget
{
    readonly SheetTab[] _tabs;
    readonly Segments _buttons;
    readonly SheetContainer _sheetContainer;
    bool _isInitialized, _isProcessing;

    public SheetCustomMenuBarController(SheetContainer sheetContainer, params SheetTab[] tabs)
    {
        (_sheetContainer, _tabs) = (sheetContainer, tabs);
        this.Sized(ModalFrame.Width, 68);
        _buttons = Add(new Segments([.. tabs.Select(tab => tab.Name)]).Fill());
        _buttons.Tapped += place => Process(place, []).Forget();
        for (int i = 0; i < tabs.Length; i++)
        {
            _buttons[i].Named($"to_{tabs[i].SheetType}");
            // Badge and lock hang over the corner, to leave room for long names.
            if (tabs[i].Notification != NotificationType.none) _buttons[i].Add(new NotificationObserver(tabs[i].Notification)).Fill(0, -14, 0, 14);
            if (tabs[i].Gate != FeatureType.none)
                _buttons[i].Add(new UIUnlockFeature(tabs[i].Gate, shape: "ui/segment")).Lock.Anchored(1, 1, 42, 42, -18, 5);
        }
    }

    /// <param name="initAll">If false, the task completes as soon as the first page is ready; the others follow.</param>
    public async Task Initialize(bool initAll = true)
    {
        await _sheetContainer.RegisterAsync(KeyOf(0));
        if (initAll) await InitializeLeftSheets();
        else InitializeLeftSheets().Forget();
    }

    public Task GoToFirstSheet() => Go(0, []);

    /// <summary>Opens the first page with a badge, or the first page if none has one.</summary>
    public Task GoToNews() => Go(Math.Max(0, Array.FindIndex(_tabs, tab =>
        PlayerService.NotificationService.CheckCanShowNotification(tab.Notification) != ShowNotificationType.none)), []);

    /// <param name="targetId">Id of the item that the page shows; -1 for none.</param>
    public Task GoToSheet(SheetType sheetType, int targetId = -1)
    {
        int place = PlaceOf(sheetType);
        return place < 0 ? Task.CompletedTask : Go(place, targetId == -1 ? [] : [targetId]);
    }

    public bool IsSheetTypeInThis(SheetType sheetType) => PlaceOf(sheetType) >= 0;

    public bool IsSheetTypeInActive(SheetType sheetType) =>
        _sheetContainer.ActiveSheet is { Object.ActiveInHierarchy: true } active && active.ResourcePath == sheetType.ToString();

    int PlaceOf(SheetType sheetType) => Array.FindIndex(_tabs, tab => tab.SheetType == sheetType);

    string KeyOf(int place) => _tabs[place].SheetType.ToString();

    async Task InitializeLeftSheets()
    {
        for (int i = 1; i < _tabs.Length && !IsDestroyed; i++) await _sheetContainer.RegisterAsync(KeyOf(i));
        _isInitialized = true;
    }

    Task Go(int place, object?[] args)
    {
        _buttons.Select(place);
        return Process(place, args);
    }

    async Task Process(int place, object?[] args)
    {
        if (_isProcessing) return;
        _isProcessing = true;
        try
        {
            if (!_isInitialized) await Wait.Until(() => _isInitialized, Lifetime);
            if (_sheetContainer.IsInTransition) return;
            if (IsSheetTypeInActive(_tabs[place].SheetType)) await _sheetContainer.ActiveSheet!.WillEnter(args);
            else
            {
                if (await _sheetContainer.FindOrRegisterAsync(KeyOf(place)) is not { } id) return;
                await _sheetContainer.ShowAsync(id, playAnimation: false, args);
                SheetClicks.Log(_tabs[place].SheetType);
            }
            this.Pub(TutorialMessageId.sheet_opened, _tabs[place].SheetType);
        }
        finally
        {
            _isProcessing = false;
            // A tap during a transition has only moved the highlight, which now goes back.
            if (_sheetContainer.ActiveSheet is { } active) _buttons.Select(Array.FindIndex(_tabs, tab => tab.SheetType.ToString() == active.ResourcePath));
        }
    }
}
