using Boot;

namespace Views;

/// <summary>The whole game without a window, and a finger.</summary>
sealed class Room : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly string _saves;
    readonly bool _isLent;

    /// <param name="saves">A folder in which somebody has played before; it stays.</param>
    /// <param name="prepare">Runs while the loading screen is there.</param>
    /// <param name="ask">Changes what the command line asks for.</param>
    public Room(int seed = 1, string? saves = null, Action? prepare = null, Func<LaunchOptions, LaunchOptions>? ask = null)
    {
        _isLent = saves != null;
        _saves = saves ?? Directory.CreateTempSubdirectory("lanternway").FullName;
        StaticState.Reset();
        Loop.Reset();
        LogHelper.Written += Remember;
        var options = new LaunchOptions
        {
            ContentFolder = LaunchOptions.FindContent(), SaveFolder = _saves, CloudFolder = Path.Combine(_saves, "cloud"),
            Seed = seed, IsSilent = true, Clock = Clock,
        };
        Boot.Application.Start(ask == null ? options : ask(options));
        Finger = new Touch(Boot.Application.Canvas);
        prepare?.Invoke();
        for (int i = 0; i < 100 && !IsReady && !IsAsked; i++) Run(0.2);
        Run(0.2);
        Assert.True(IsReady || IsAsked, $"The game does not start. {string.Join('\n', Errors)}");
    }

    static bool IsReady => ScreenContainer.Find(UiConstant.SCREENS)!.Current != null
        && !ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities.ContainsKey(nameof(ActivityType.activity_start_game));

    /// <summary>The start waits for the player's answer.</summary>
    static bool IsAsked => ModalContainer.Find(UiConstant.MODAL_PREVIEW)!.Current != null
        || ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities.ContainsKey(nameof(ActivityType.activity_data_conflict_select));

    public Touch Finger { get; }
    public LoopClock Clock { get; } = new(DateTimeOffset.UtcNow);
    /// <summary>What was logged as an error since the start.</summary>
    public List<string> Errors { get; } = [];

    public static ModalContainer Modals => ModalContainer.Find(UiConstant.MODALS)!;

    public static void Run(double seconds)
    {
        for (double left = seconds; left > 0; left -= Frame) Loop.Tick(Frame);
    }

    public void Tap(Widget widget)
    {
        // Else the test runner takes the flows that the tap starts for its own, and waits for them for ever.
        Loop.Enter();
        Finger.Tap(widget.CanvasRect.Center);
    }

    public static Widget Named(Widget view, string name) => view.Object.GetAllInChildren<Widget>().First(each => each.Object.Name == name);

    public void Dispose()
    {
        LogHelper.Written -= Remember;
        Boot.Application.Quit();
        Loop.Reset();
        StaticState.Reset();
        if (!_isLent) Directory.Delete(_saves, recursive: true);
    }

    void Remember(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Errors.Add(text);
    }
}
