using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine.Sound;
using Outside;
using Reminders;

namespace Boot;

/// <summary>What the program that hosts the game hands in.</summary>
public sealed record LaunchOptions
{
    public required string ContentFolder { get; init; }
    public required string SaveFolder { get; init; }
    /// <summary>What accounts keep online, by default beside the player's data. Installations that share it share the accounts.</summary>
    [AllowNull]
    public string CloudFolder { get => field ?? Path.TrimEndingDirectorySeparator(Path.GetFullPath(SaveFolder)) + "-cloud"; init; }
    /// <summary>Keeps other games out of the save folder, once more after it was written anew.</summary>
    public Action HoldFolder { get; init; } = () => { };
    public bool IsOffline { get; init; }
    public bool IsDeveloper { get; init; }
    public bool IsSilent { get; init; }
    public int? Seed { get; init; }
    public TimeProvider Clock { get; init; } = TimeProvider.System;
    /// <summary>Key of a view to open once the main screen stands.</summary>
    public string? OpenView { get; init; }
    /// <summary>What the player is given before.</summary>
    public List<ResourceItem> Gifts { get; init; } = [];
    /// <summary>The player has all there is.</summary>
    public bool IsRich { get; init; }
    /// <summary>Who plays by himself lets time run twice as fast all the while, as most do with a film. Seconds of fights are reported as the game counts them.</summary>
    public bool IsInHurry { get; init; }
    /// <summary>The stage of the road where the player is from the start on.</summary>
    public int? Stage { get; init; }
    /// <summary>Other threads may help with the start, which then takes another course each time.</summary>
    public bool HasHelpers { get; init; }
    /// <summary>Somebody plays who wants to be shown things.</summary>
    public bool HasLessons { get; init; }
    /// <summary>Puts a text on the clipboard.</summary>
    public Action<string> CopyText { get; init; } = _ => { };
    /// <summary>Shows a page of the web in the player's browser. False when that cannot be.</summary>
    public Func<Uri, bool> OpenPage { get; init; } = _ => false;

    /// <summary>The content folder beside the program, or that of the project which it was built in.</summary>
    public static string FindContent()
    {
        for (string? place = AppContext.BaseDirectory; place != null; place = Path.GetDirectoryName(place))
        {
            // A program for the Mac has it among its resources.
            foreach (string folder in new[] { Path.Combine(place, "content"), Path.Combine(place, "Resources", "content") })
                if (Directory.Exists(Path.Combine(folder, "tables"))) return folder;
        }
        throw new DirectoryNotFoundException($"There is no folder 'content' beside {AppContext.BaseDirectory} or above it.");
    }
}

/// <summary>The game as its host sees it: started once, told of pauses, asked to quit.</summary>
public static class Application
{
    /// <summary>Seconds for which the end waits for the cloud. What does not get there is sent by the next start.</summary>
    const double LongestGoodbye = 5;

    public static LaunchOptions Options { get; private set; } = null!;
    public static Canvas Canvas { get; private set; } = null!;

    /// <summary>What the player sees first is still being made.</summary>
    public static bool IsStarting { get; set; }

    /// <summary>The view that the options ask for is there, or what is played there has begun.</summary>
    public static bool HasOpened { get; set; }

    /// <summary>Hardly anything is seen that moves: ten pictures a second are enough.</summary>
    public static bool IsDrowsy { get; set; }

    /// <summary>The game has ended because it cannot do what its options ask for.</summary>
    public static bool HasGivenUp { get; private set; }

    /// <summary>The game wants to end.</summary>
    public static event Action? QuitAsked;

    public static void Start(LaunchOptions options)
    {
        (Options, IsStarting, HasOpened, IsDrowsy, HasGivenUp) = (options, true, options.OpenView == null, false, false);
        ContentFile.Folder = options.ContentFolder;
        // Numbers and dates look the same on every machine.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (options.Seed is { } seed) Chance.Seed(seed);
        if (options.HasHelpers) Task.Run(SaveJson.Learn<BasePlayerComponent>).Forget();
        var art = Art.OpenAhead(options.ContentFolder, Console.Error.WriteLine);
        Loop.Enter();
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
        if (options.IsDeveloper)
            foreach (string fault in Tables.Check()) LogHelper.LogError("TABLES", fault);
        var beat = Singleton.Of<TimeUpdateService>();
        Loop.Ticking += () => beat.Update(Loop.GameStep, Loop.RealStep);
        // Or whoever starts without views afterwards would find himself where these have put the player.
        StaticState.OnReset(() => Options = null!);
        Canvas = new Canvas();
        Canvas.Add(new UI.UIController().Fill());
    }

    /// <summary>Shows what a developer has changed in drawings and texts. Texts that were filled in change when next written.</summary>
    public static void ReadContentAnew()
    {
        Art.Open(Options.ContentFolder, Console.Error.WriteLine);
        foreach (var (before, now) in LocalizeService.ReadAnew())
            foreach (var label in Canvas.Object.GetAllInChildren<Label>().Where(label => label.Text == before)) label.Text = now;
    }

    /// <summary>The window was minimised, or is back.</summary>
    public static void Pause(bool isPaused)
    {
        Sounds.Mute(isPaused);
        if (isPaused) Singleton.Of<PlayerSaveLoadService>().ForceSaveAll(ignoreIsCheating: false);
    }

    /// <summary>The player turns to the window, or away from it.</summary>
    public static void Focus(bool hasFocus) => LocalNotificationManager.OnApplicationFocus(hasFocus);

    /// <summary>The process is about to end.</summary>
    public static void Quit()
    {
        var saves = Singleton.Of<PlayerSaveLoadService>();
        saves.ForceSaveAll(ignoreIsCheating: false);
        Loop.Finish(saves.SavingOnline, LongestGoodbye);
        Host.Saves.Dispose();
        SingleBehaviour.Of<AudioManager>().Object.Destroy();
    }

    /// <summary>Shows a page whose address stands in the settings. Whatever else stands there is not opened.</summary>
    /// <returns>False when the player does not see it.</returns>
    public static bool OpenPage(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https") return Options.OpenPage(page);
        LogHelper.LogError($"'{address}' cannot be opened: an address in settings.json begins with https:// or http://.");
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
        askPurchase: product => FeatureLinks.AskPurchase(product));

    /// <summary>The first versions kept the accounts among the player's data.</summary>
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
            LogHelper.LogError($"The accounts stay in {first}: {error.Message}");
            return first;
        }
    }
}
