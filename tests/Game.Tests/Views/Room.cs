using System.Diagnostics.CodeAnalysis;
using Boot;

namespace Views;

/// <summary>The whole game without a window, and a finger.</summary>
sealed class Room : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly string _saves;
    readonly bool _isLent;
    readonly LaunchOptions _options;
    readonly Action? _prepare;

    /// <param name="saves">A folder in which somebody has played before; it stays.</param>
    /// <param name="prepare">Runs at each start while the loading screen is there.</param>
    /// <param name="ask">Changes what the command line asks for.</param>
    public Room(int seed = 1, string? saves = null, Action? prepare = null, Func<LaunchOptions, LaunchOptions>? ask = null)
    {
        _isLent = saves != null;
        _saves = saves ?? Directory.CreateTempSubdirectory("lanternway").FullName;
        _prepare = prepare;
        _options = new LaunchOptions
        {
            ContentFolder = LaunchOptions.FindContent(), SaveFolder = _saves, CloudFolder = Path.Combine(_saves, "cloud"),
            Seed = seed, IsSilent = true, Clock = Clock,
        };
        if (ask != null) _options = ask(_options);
        LogHelper.Written += Remember;
        StaticState.Reset();
        Loop.Reset();
        Open();
    }

    /// <summary>The player quits, and starts the game again that much later.</summary>
    public void Reopen(TimeSpan later = default)
    {
        var end = Clock.GetUtcNow();
        Close();
        Clock.Shift += end + later - Clock.GetUtcNow();
        Open();
    }

    [MemberNotNull(nameof(Finger))]
    void Open()
    {
        Boot.Application.Start(_options);
        Finger = new Touch(Boot.Application.Canvas);
        // It begins at Christmas. What the market offers then, and a street of lamps later on, would lie over all that is tested.
        MainMenuEntries.AddPopUp(EntryPopUp.bundles, () => Task.FromResult(false));
        MainMenuEntries.AddPopUp(EntryPopUp.seven_day_login, () => Task.FromResult(false));
        _prepare?.Invoke();
        for (int i = 0; i < 100 && !IsReady && !IsAsked; i++) Run(0.2);
        Run(0.4);
        Assert.True(IsReady || IsAsked, $"The game does not start. {string.Join('\n', Errors)}");
    }

    static bool IsReady => ScreenContainer.Find(UiConstant.SCREENS)!.Current != null
        && !ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities.ContainsKey(nameof(ActivityType.activity_start_game));

    /// <summary>The start waits for the player's answer.</summary>
    static bool IsAsked => ModalContainer.Find(UiConstant.MODAL_PREVIEW)!.Current != null
        || ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities.ContainsKey(nameof(ActivityType.activity_data_conflict_select));

    public Touch Finger { get; private set; }
    /// <summary>It is noon when a test begins.</summary>
    public LoopClock Clock { get; } = new(new DateTimeOffset(2026, 12, 25, 12, 0, 0, TimeSpan.Zero));
    /// <summary>What was logged as an error since the first start.</summary>
    public List<string> Errors { get; } = [];

    public static ModalContainer Modals => ModalContainer.Find(UiConstant.MODALS)!;

    public static void Run(double seconds)
    {
        for (double left = seconds; left > 0; left -= Frame) Accounts.Installation.Tick();
    }

    public void Tap(Widget widget)
    {
        // Else the test runner takes the flows that the tap starts for its own, and waits for them for ever.
        Loop.Enter();
        Finger.Tap(widget.CanvasRect.Center);
    }

    /// <summary>A busy finger taps on until something comes by itself, and then, before anybody can have seen that, on its button.</summary>
    public void TapInto<T>(string button) where T : View
    {
        Widget? there = null;
        for (int step = 0; there == null && step < 400; step++)
        {
            Loop.Enter();
            if (step % 12 == 0) Finger.Tap(new(300 + step % 4 * 100, 1200));
            Run(0.05);
            there = Scene.Find<T>()?.Object.GetAllInChildren<Widget>().Find(each => each.Object.Name == button);
        }
        Assert.True(there != null, $"{button} never came.");
        Run(0.22);
        Tap(there);
        Run(1);
    }

    /// <summary>Says yes to the store, once there was time to read what it asks.</summary>
    public void Buy()
    {
        Run(1);
        Tap(Named(Scene.Find<IAP.ActivityPurchase>()!, "yes"));
    }

    /// <summary>Whatever is open over the screen, also what does not let itself be closed.</summary>
    public static void CloseAll()
    {
        var layers = Boot.Application.Canvas.Object.GetAllInChildren<ModalContainer>();
        while (layers.Exists(layer => layer.Current != null))
        {
            foreach (var layer in layers)
                if (layer.Current is { } modal) UIService.CloseModal(modal, playAnimation: false);
            Run(0.5);
        }
        foreach (var layer in Boot.Application.Canvas.Object.GetAllInChildren<ActivityContainer>()) layer.HideAllAsync().Forget();
        Run(0.5);
    }

    public static Widget Named(Widget view, string name) => view.Object.GetAllInChildren<Widget>().First(each => each.Object.Name == name);

    public void Dispose()
    {
        LogHelper.Written -= Remember;
        Close();
        if (!_isLent) Directory.Delete(_saves, recursive: true);
    }

    static void Close()
    {
        Boot.Application.Quit();
        Loop.Reset();
        StaticState.Reset();
    }

    void Remember(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Errors.Add(text);
    }
}
