namespace Workshop;

/// <summary>Opens any view or battle by its key, for --open, the workshop and the tests.</summary>
public static class ViewOpener
{
    public const string MainScreen = nameof(ScreenType.screen_main_menu);
    const string Lesson = "lesson";

    /// <summary>Opens a view for the command line. If that fails, the game quits and shows no other view.</summary>
    public static async Task OpenOrQuit(string view)
    {
        try
        {
            if (await Open(view))
            {
                Boot.Application.HasOpened = true;
                return;
            }
        }
        catch (Exception error)
        {
            Loop.Report(error, view);
        }
        Boot.Application.GiveUp($"'{view}' cannot be opened: there is no such view, or it is still locked or empty. "
            + $"--open {WorkshopScreen.Key}:5 lists all views, --stage unlocks more, and --give adds currencies and items.");
    }

    /// <param name="view">Key of the view, which may contain arguments: "workshop:2". Without them, a view gets sample arguments.</param>
    /// <returns>False if the view does not exist, is locked, or fails to open.</returns>
    public static async Task<bool> Open(string view)
    {
        string[] parts = view.Split(':');
        string key = parts[0];
        if (!parts[1..].All(part => int.TryParse(part, out _))) return false;
        int[] numbers = [.. parts[1..].Select(int.Parse)];
        // There is only one main screen.
        if (key == MainScreen && Scene.Find<ScreenMainMenu>() != null) return true;
        if (key == Lesson) return await OpenLesson(numbers);
        var scene = ModeOf(key) switch
        {
            // A run in the mine needs an area.
            GameplayMode.mine => Miner.ManagerModeMine.OnPlayGame(numbers.FirstOrDefault(1)),
            { } mode => Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(mode),
            null when key == BossFightByClock.Key => BossFightByClock.Run(numbers.FirstOrDefault()),
            null => JourneyScenes.Run(key, numbers.FirstOrDefault(1)),
        };
        if (scene != null)
        {
            // A scene may last until the game ends.
            Boot.Application.HasOpened = true;
            await scene;
            return true;
        }
        var window = new WindowOptions(key);
        object?[] args = numbers.Length > 0 ? [.. numbers] : Templates.SampleOf(key);
        if (Is<Modal>(key)) return await ModalContainer.Find(UiConstant.MODALS)!.PushAsync(window, args);
        if (Is<Activity>(key)) return await ActivityContainer.Find(UiConstant.ACTIVITIES)!.ShowAsync(window, args) != null;
        if (Scene.Find<ScreenMainMenu>() != null && MainMenuEntries.Tabs.FirstOrDefault(tab => tab.Sheet.ToString() == key) is { } tab)
        {
            typeof(ViewOpener).Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(tab.Sheet, args is [int target] ? target : -1));
            // A locked tab stays closed and only shows what unlocks it.
            return PlayerService.UnlockFeatureService.IsUnlocked(tab.Gate);
        }
        if (Is<Sheet>(key)) return await ScreenContainer.Find(UiConstant.SCREENS)!.PushAsync(new WindowOptions(LoneSheetScreen.Key), key);
        return await ScreenContainer.Find(UiConstant.SCREENS)!.PushAsync(window, args);
    }

    /// <summary>Starts a step of a lesson in its view: lesson:2:3 is step 3 of lesson 2.</summary>
    static async Task<bool> OpenLesson(int[] numbers)
    {
        var chapter = (Tutorial.TutorialFeatureType)numbers.FirstOrDefault();
        if (PlayerService.TutorialService.Teach(chapter, numbers.Length > 1 ? numbers[1] : 1) is not { } step) return false;
        string? view = step.Hand.FirstOrDefault()?.Split('/')[0];
        return (view == null || Scene.FindAll<View>().Any(open => open.ResourcePath == view && open.Object.ActiveInHierarchy)
            || await Open(Enum.TryParse<GameplayMode>(step.Target, out var dungeon) ? $"{view}:{(int)dungeon}" : view))
            && Tutorial.TutorialGoals.IsWithinReach(step);
    }

    /// <summary>Finds a battle by its own name, or by the name of its screen.</summary>
    public static GameplayMode? ModeOf(string key) => key switch
    {
        nameof(ScreenType.screen_event_angry_giant) => GameplayMode.event_angry_giant,
        nameof(ScreenType.screen_mine) => GameplayMode.mine,
        nameof(ScreenType.screen_world_land) => GameplayMode.world_land,
        _ when Enum.TryParse<GameplayMode>(key, out var mode) => mode,
        _ => Dungeons.Dungeon.All.FirstOrDefault(dungeon => $"{dungeon.Screen}" == key)?.Mode,
    };

    static bool Is<T>(string key) where T : View => Templates.KeysOf<T>().Contains(key);
}

/// <summary>Shows a sheet without the main screen.</summary>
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
        if (args is not [string key] || await _sheets.RegisterAsync(key, Templates.SampleOf(key)) is not { } id)
        {
            Object.Destroy();
            return;
        }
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

    /// <summary>Hides or shows the battle, as the main screen's tab bar does.</summary>
    void HideBattle(bool isHidden)
    {
        UIService.IsBattleHidden = isHidden;
        this.Pub(MessageId.on_in_main_menu, !isHidden);
    }
}
