using System.Diagnostics.CodeAnalysis;
using Boot;

namespace Views;

/// <summary>The whole game without a window, and a finger that taps in it.</summary>
sealed class Room : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly string _saves;
    readonly bool _isLent;
    readonly LaunchOptions _options;
    readonly Action? _prepare;

    /// <param name="saves">Folder of the saved game, which is kept at the end. If null, a new journey begins in a temporary folder.</param>
    /// <param name="prepare">Called at each start while the loading screen is shown.</param>
    /// <param name="ask">Changes the launch options.</param>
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

    /// <summary>Quits the game, and starts it again after the given time.</summary>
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
        // Keeps Christmas offers and the gifts of the first evenings from opening over the tested views.
        MainMenuEntries.AddPopUp(EntryPopUp.bundles, () => Task.FromResult(false));
        MainMenuEntries.AddPopUp(EntryPopUp.seven_day_login, () => Task.FromResult(false));
        _prepare?.Invoke();
        for (int i = 0; i < 100 && !IsReady && !IsAsked; i++) Run(0.2);
        Run(0.4);
        Assert.True(IsReady || IsAsked, $"The game does not start. {string.Join('\n', Errors)}");
    }

    static bool IsReady => ScreenContainer.Find(UiConstant.SCREENS)!.Current != null
        && !ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities.ContainsKey(nameof(ActivityType.activity_start_game));

    /// <summary>Whether the start waits for the player's answer.</summary>
    static bool IsAsked => ModalContainer.Find(UiConstant.MODAL_PREVIEW)!.Current != null
        || ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities.ContainsKey(nameof(ActivityType.activity_data_conflict_select));

    public Touch Finger { get; private set; }
    public LoopClock Clock { get; } = new(new DateTimeOffset(2026, 12, 25, 12, 0, 0, TimeSpan.Zero));
    /// <summary>Errors logged since the first start.</summary>
    public List<string> Errors { get; } = [];

    public static ModalContainer Modals => ModalContainer.Find(UiConstant.MODALS)!;

    public static void Run(double seconds)
    {
        for (double left = seconds; left > 0; left -= Frame) Accounts.Installation.Tick();
    }

    public void Tap(Widget widget)
    {
        // Otherwise the test runner would wait for ever for the tasks that the tap starts.
        Loop.AttachThread();
        Finger.Tap(widget.CanvasRect.Center);
    }

    /// <summary>Taps repeatedly until a view opens by itself, and then taps its button before a player could have seen it.</summary>
    public void TapInto<T>(string button) where T : View
    {
        Widget? there = null;
        for (int step = 0; there == null && step < 400; step++)
        {
            Loop.AttachThread();
            if (step % 12 == 0) Finger.Tap(new(300 + step % 4 * 100, 1200));
            Run(0.05);
            there = Scene.Find<T>()?.Object.GetAllInChildren<Widget>().Find(each => each.Object.Name == button);
        }
        Assert.True(there != null, $"{button} never appeared.");
        Run(0.22);
        Tap(there);
        Run(1);
    }

    /// <summary>Says yes to the store's question, after the time to read it.</summary>
    public void Buy()
    {
        Run(1);
        Tap(Named(Scene.Find<IAP.ActivityPurchase>()!, "yes"));
    }

    /// <summary>Closes all modals and activities, even those that the player can't close.</summary>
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
