using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine.Sound;
using Outside;
using Reminders;

namespace Boot;

/// <summary>Options with which the host program starts the game.</summary>
public sealed record LaunchOptions
{
    public required string ContentFolder { get; init; }
    public required string SaveFolder { get; init; }
    /// <summary>
    /// Folder of the accounts' online data, by default beside the player's data. Installations with the same folder share accounts.
    /// </summary>
    [AllowNull]
    public string CloudFolder { get => field ?? Path.TrimEndingDirectorySeparator(Path.GetFullPath(SaveFolder)) + "-cloud"; init; }
    /// <summary>Locks the save folder against other running games. Called after save files were removed, since the lock may be gone too.</summary>
    public Action HoldFolder { get; init; } = () => { };
    public bool IsOffline { get; init; }
    public bool IsDeveloper { get; init; }
    public bool IsSilent { get; init; }
    public int? Seed { get; init; }
    public TimeProvider Clock { get; init; } = TimeProvider.System;
    public IAnalytics Analytics { get; init; } = new NoAnalytics();
    /// <summary>Key of the view that opens as soon as the main screen is ready.</summary>
    public string? OpenView { get; init; }
    /// <summary>Rewards that the player gets at the start, before <see cref="OpenView"/> opens.</summary>
    public List<ResourceItem> Gifts { get; init; } = [];
    /// <summary>Whether the player owns everything from the start.</summary>
    public bool IsRich { get; init; }
    /// <summary>Whether <see cref="PatientPlayer"/> always plays at double speed. Each minute counts double in <see cref="PlayReport"/>.</summary>
    public bool IsInHurry { get; init; }
    /// <summary>Stage of the campaign at which the player starts.</summary>
    public int? Stage { get; init; }
    /// <summary>Whether other threads help with the start. The order of its steps then differs from run to run.</summary>
    public bool HasHelpers { get; init; }
    /// <summary>Whether new players get their lessons.</summary>
    public bool HasLessons { get; init; }
    /// <summary>Puts a text on the clipboard.</summary>
    public Action<string> CopyText { get; init; } = _ => { };
    /// <summary>Opens a web page in the player's browser. Returns false if that fails.</summary>
    public Func<Uri, bool> OpenPage { get; init; } = _ => false;

    /// <summary>Finds the content folder beside the program or above it.</summary>
    public static string FindContent()
    {
        for (string? place = AppContext.BaseDirectory; place != null; place = Path.GetDirectoryName(place))
        {
            // On macOS the folder is among the program's resources.
            foreach (string folder in new[] { Path.Combine(place, "content"), Path.Combine(place, "Resources", "content") })
                if (Directory.Exists(Path.Combine(folder, "tables"))) return folder;
        }
        throw new DirectoryNotFoundException($"There is no folder 'content' beside {AppContext.BaseDirectory} or above it.");
    }
}

/// <summary>Entry points for the host program, which starts, pauses and ends the game.</summary>
public static class Application
{
    /// <summary>Most seconds that the closing game waits for uploads to the cloud. The next start repeats unfinished ones.</summary>
    const double LongestGoodbye = 5;

    public static LaunchOptions Options { get; private set; } = null!;
    public static Canvas Canvas { get; private set; } = null!;
    /// <summary>Whether the player uses this window, and not another one.</summary>
    public static bool HasFocus { get; private set; } = true;

    /// <summary>Whether the first screen is still being prepared.</summary>
    public static bool IsStarting { get; set; }

    /// <summary>Whether the view that the options ask for is open, or its battle has begun.</summary>
    public static bool HasOpened { get; set; }

    /// <summary>Whether hardly anything moves on the screen, so that ten frames a second are enough.</summary>
    public static bool IsDrowsy { get; set; }

    /// <summary>Whether the game has ended because it cannot do what its options ask for.</summary>
    public static bool HasGivenUp { get; private set; }

    public static event Action? QuitAsked;

    public static void Start(LaunchOptions options)
    {
        (Options, HasFocus, IsStarting, HasOpened, IsDrowsy, HasGivenUp) = (options, true, true, options.OpenView == null, false, false);
        ContentFile.Folder = options.ContentFolder;
        // Numbers and dates in files and logs look the same on every machine.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (options.Seed is { } seed) Chance.Seed(seed);
        if (options.HasHelpers) Task.Run(SaveJson.Learn<BasePlayerComponent>).Forget();
        var art = Art.OpenAhead(options.ContentFolder, Console.Error.WriteLine);
        Loop.AttachThread();
        Loop.OnError = (error, place) => LogHelper.LogError($"{place}: {error}");
        Options = options = options with { CloudFolder = Path.GetFullPath(FindCloud(options)) };
        var saves = new SaveFolder(options.SaveFolder, fault => Loop.Post(() => LogHelper.LogError(fault)));
        var outside = new LocalFolder(Path.Combine(options.SaveFolder, "outside"), LogHelper.LogError);
        saves.Gone += () => Loop.Post(() =>
        {
            outside.WriteAgain();
            options.HoldFolder();
        });
        Host.Start(saves, OpenOutside(options, outside), options.Clock);
        Curves.Open();
        if (options.HasHelpers) Singleton.Of<LoadResourceService>().MakeAhead();
        art.GetAwaiter().GetResult();
        LocalizeService.Initialize();
        SingleBehaviour.Of<AudioManager>().Open(new Sounds(options.ContentFolder, LogHelper.LogError, options.IsSilent));
        var beat = Singleton.Of<TimeUpdateService>();
        Loop.Ticking += () => beat.Update(Loop.GameStep, Loop.RealStep);
        // Tests start several games in one process. A later one must not use these options.
        StaticState.OnReset(() => Options = null!);
        Canvas = new Canvas();
        Canvas.Add(new UI.UIController().Fill());
    }

    /// <summary>Reads changed drawings and texts again. Labels with filled-in values change at their next update.</summary>
    public static void ReadContentAnew()
    {
        Art.Open(Options.ContentFolder, Console.Error.WriteLine);
        foreach (var (before, now) in LocalizeService.ReadAnew())
            foreach (var label in Canvas.Object.GetAllInChildren<Label>().Where(label => label.Text == before)) label.Text = now;
    }

    /// <summary>Called when the window is minimised or restored.</summary>
    public static void Pause(bool isPaused)
    {
        Sounds.Mute(isPaused);
        if (isPaused) Singleton.Of<PlayerSaveLoadService>().ForceSaveAll(ignoreIsCheating: false);
    }

    /// <summary>Called when the window gets or loses the focus.</summary>
    public static void Focus(bool hasFocus)
    {
        HasFocus = hasFocus;
        LocalNotificationManager.OnApplicationFocus(hasFocus);
    }

    /// <summary>Saves everything, except in cheat mode. Called before the process ends.</summary>
    public static void Quit()
    {
        var saves = Singleton.Of<PlayerSaveLoadService>();
        saves.ForceSaveAll(ignoreIsCheating: false);
        Loop.Finish(saves.SavingOnline, LongestGoodbye);
        Host.Saves.Dispose();
        SingleBehaviour.Of<AudioManager>().Object.Destroy();
    }

    /// <summary>Opens a web address from settings.json. Only http and https are allowed.</summary>
    public static bool OpenPage(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https") return Options.OpenPage(page);
        LogHelper.LogError($"'{address}' cannot be opened: an address in settings.json must begin with https:// or http://.");
        return false;
    }

    public static void AskToQuit() => QuitAsked?.Invoke();

    public static void GiveUp(string reason)
    {
        Console.Error.WriteLine(reason);
        HasGivenUp = true;
        AskToQuit();
    }

    static OutsideServices OpenOutside(LaunchOptions options, LocalFolder folder) => LocalServices.Open(
        folder,
        options.CloudFolder,
        Path.Combine(options.ContentFolder, "operator"),
        isOnline: !options.IsOffline,
        showAd: (placement, length) => FeatureLinks.ShowAd(placement, length),
        askPurchase: product => FeatureLinks.AskPurchase(product)) with { Analytics = options.Analytics };

    /// <summary>Returns the accounts' folder, and moves it out of the save folder, where early versions kept it.</summary>
    static string FindCloud(LaunchOptions options)
    {
        string first = Path.Combine(options.SaveFolder, "cloud");
        if (!Directory.Exists(first) || Directory.Exists(options.CloudFolder)) return options.CloudFolder;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(options.CloudFolder))!);
            Directory.Move(first, options.CloudFolder);
            return options.CloudFolder;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError($"The accounts cannot be moved out of {first} and stay there: {error.Message}");
            return first;
        }
    }
}
