namespace Workshop;

/// <summary>
/// Opens any view or battle by its key, with the arguments that its template has for that: for --open, the workshop and the tests.
/// </summary>
public static class ViewOpener
{
    public const string MainScreen = nameof(ScreenType.screen_main_menu);
    const string Lesson = "lesson";

    /// <summary>Says what is wrong with what somebody wants to open, or nothing.</summary>
    public static string? FaultOf(string view)
    {
        string[] parts = view.Split(':');
        if (!parts[1..].All(part => int.TryParse(part, out _)))
            return $"'{view}' cannot be opened: after a colon comes a number, as in {WorkshopScreen.Key}:5.";
        bool isKnown = parts[0] is BossFightByClock.Key or Lesson || JourneyScenes.Has(parts[0]) || Is<View>(parts[0])
            || Enum.GetNames<GameplayMode>().Contains(parts[0]);
        return isKnown ? null : $"There is no view '{parts[0]}' to open. --open {WorkshopScreen.Key}:5 lists them all.";
    }

    /// <param name="view">A key, or one with numbers as arguments: "workshop:2".</param>
    public static Task Open(string view)
    {
        string[] parts = view.Split(':');
        string key = parts[0];
        var window = new WindowOptions(key);
        // There is but one, and it stands already.
        if (key == MainScreen && Scene.Find<ScreenMainMenu>() != null) return Task.CompletedTask;
        if (key == BossFightByClock.Key) return BossFightByClock.Run(parts is [_, var end] ? int.Parse(end) : 0);
        if (key == Lesson) return Teach(parts);
        if (JourneyScenes.Run(key, parts is [_, var number] ? int.Parse(number) : 1) is { } scene) return scene;
        if (Enum.TryParse<GameplayMode>(key, out var mode)) return Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(mode);
        object?[] args = parts is [_, _, ..] ? [.. parts[1..].Select(int.Parse)] : Templates.SampleOf(key);
        if (Is<Modal>(key)) return ModalContainer.Find(UiConstant.MODALS)!.PushAsync(window, args);
        if (Is<Activity>(key)) return ActivityContainer.Find(UiConstant.ACTIVITIES)!.ShowAsync(window, args);
        if (MainMenuEntries.Tabs.Any(tab => tab.Sheet.ToString() == key) && Scene.Find<ScreenMainMenu>() != null)
        {
            typeof(ViewOpener).Pub(MessageId.go_to_main_menu_sheet,
                new GotoMainMenuSheet(Enum.Parse<SheetType>(key), args is [int target] ? target : -1));
            return Task.CompletedTask;
        }
        if (Is<Sheet>(key)) return ScreenContainer.Find(UiConstant.SCREENS)!.PushAsync(new WindowOptions(LoneSheetScreen.Key), key);
        return ScreenContainer.Find(UiConstant.SCREENS)!.PushAsync(window, args);
    }

    /// <summary>A chapter of the lessons by its number, and one of its steps, where that is explained: lesson:2:3.</summary>
    static Task Teach(string[] parts)
    {
        var chapter = (Tutorial.TutorialFeatureType)int.Parse(parts.ElementAtOrDefault(1) ?? "0");
        var step = PlayerService.TutorialService.Teach(chapter, int.Parse(parts.ElementAtOrDefault(2) ?? "1"));
        string? view = step?.Hand.FirstOrDefault()?.Split('/')[0];
        return view == null || Scene.FindAll<View>().Any(open => open.ResourcePath == view && open.Object.ActiveInHierarchy)
            ? Task.CompletedTask : Open(Enum.TryParse<GameplayMode>(step!.Target, out var dungeon) ? $"{view}:{(int)dungeon}" : view);
    }

    static bool Is<T>(string key) where T : View => Templates.KeysOf<T>().Contains(key);
}

/// <summary>Shows a page by itself; one that belongs over a tab bar above an empty one.</summary>
public sealed class LoneSheetScreen : Screen
{
    public const string Key = "workshop_sheet";

    readonly SheetContainer _sheets;

    public LoneSheetScreen()
    {
        Add(new Image { Tint = Kit.Palette.Panel, IsTouchTarget = true }.Fill());
        _sheets = Add(new SheetContainer(Key));
    }

    public override async Task Initialize(object?[] args)
    {
        if (args is not [string key] || await _sheets.RegisterAsync(key, Templates.SampleOf(key)) is not { } id) return;
        if (_sheets.Sheets[id].IsRoom)
        {
            _sheets.Fill(0, 0, 0, MenuButtonUI.Height);
            var bar = Add(new Image("ui/tabbar") { Pivot = new(0.5f, 0) });
            (bar.AnchorMin, bar.AnchorMax, bar.SizeDelta) = (new(0, 0), new(1, 0), new(16, MenuButtonUI.Height));
        }
        await _sheets.ShowAsync(id);
    }

    public override void DidPushEnter(object?[] args)
    {
        if (_sheets.ActiveSheet is { IsRoom: true }) HideBattle(true);
    }

    protected override void OnDestroyed() => HideBattle(false);

    /// <summary>As the tab bar of the main screen does it.</summary>
    void HideBattle(bool isHidden)
    {
        UIService.IsInRoom = isHidden;
        this.Pub(MessageId.on_in_main_menu, !isHidden);
    }
}
