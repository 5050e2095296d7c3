using System.Globalization;
using Boot;
using Desktop;
using Localize;
using Microsoft.Xna.Framework.Graphics;
using Workshop;

var options = new Options();
if (options.Read(args) is { } mistake)
{
    Console.Error.WriteLine(mistake);
    return 2;
}
if (options.WantsHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}

string? home = PlayerFolder.Find(options);
string log = Path.Combine(home ?? "", "log.txt");
if (home != null) Console.SetError(new ErrorLog(Console.Error, log));
AppDomain.CurrentDomain.UnhandledException += (_, crash) => Fail($"{crash.ExceptionObject}", "unforeseen");
TaskScheduler.UnobservedTaskException += (_, failure) => Console.Error.WriteLine(failure.Exception);

try
{
    CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(Sdl.Language);
    using var folder = new PlayerFolder(options);
    var launch = new LaunchOptions
    {
        ContentFolder = LaunchOptions.FindContent(),
        SaveFolder = folder.Name,
        HoldFolder = folder.Hold,
        CloudFolder = options.Cloud,
        Gifts = options.Gifts,
        IsRich = options.IsRich,
        IsInHurry = options.IsInHurry,
        Stage = options.Stage,
        IsOffline = options.IsOffline,
        IsDeveloper = options.IsDeveloper,
        IsSilent = options.IsScripted && !options.IsBench,
        Seed = options.Seed,
        Clock = options.Date is { } date ? new LoopClock(date) : TimeProvider.System,
        HasHelpers = !options.IsScripted || options.IsBench,
        HasLessons = options is { IsScripted: false, Open: null },
        // A bench requests a view, so that no other opens by itself over the measured ones.
        OpenView = options.IsBench ? ViewOpener.MainScreen : options.Open,
        CopyText = Sdl.CopyText,
        OpenPage = OpenPage
    };
    if (options.IsHeadless) PlayHeadless(launch);
    else PlayInWindow(launch, folder);
    return Boot.Application.HasGivenUp ? 2 : 0;
}
catch (OpenAlreadyException error)
{
    return Fail(error.Message, "open_already");
}
catch (NoSuitableGraphicsDeviceException)
{
    return Fail("No window can be opened. It needs a display and an OpenGL driver (on Debian the packages libgl1 and libgl1-mesa-dri). "
        + "With --headless the game runs without them.");
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
{
    return Fail(error.Message);
}
catch (Exception error)
{
    return Fail($"{error}", "unforeseen");
}

void PlayHeadless(LaunchOptions launch)
{
    // An unwritable report is noticed now, not after minutes of play.
    try
    {
        if (options.Report != null) File.Open(options.Report, FileMode.OpenOrCreate, FileAccess.Write).Dispose();
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        throw new IOException($"The report cannot be written: {error.Message}", error);
    }
    var end = new CancellationTokenSource();
    Signals.OnEnd(end.Cancel);
    Boot.Application.QuitAsked += end.Cancel;
    var play = new HeadlessPlay(launch, options.Rhythm);
    int days = (int)Math.Ceiling(options.For / TimeSpan.SecondsPerDay);
    // On a terminal, one line shows the day and time in the game.
    bool isWatched = !Console.IsErrorRedirected;
    if (isWatched) play.MinutePassed += time => Console.Error.Write($"Day {time.Days + 1} of {days}, {time:hh}:{time:mm}\r");
    var report = options.Rhythm == null ? play.Play(options.For, end.Token) : play.PlayDays(days, end.Token);
    if (isWatched) Console.Error.Write($"{"",40}\r");
    Boot.Application.Quit();
    if (options.Report != null) File.WriteAllText(options.Report, report.ToJson());
    else Console.WriteLine(report.ToJson());
}

void PlayInWindow(LaunchOptions launch, PlayerFolder folder)
{
    Memory.ReturnPieces();
    if (options.IsBench) Sdl.UseNullSoundDevice();
    Sdl.SilenceSoundLog();
    Sdl.AcceptFirstClick();
    Sdl.SetAppName();
    Sdl.IgnoreDisplayErrors();
    // The game gets ready while the window opens.
    var start = Task.Run(() => Boot.Application.Start(launch));
    using var window = new GameWindow(options, launch.SaveFolder, start);
    if (!Sdl.HasScreen) throw new NoSuitableGraphicsDeviceException("There is no display.");
    window.Run();
    // Everything is saved, so the next game may use the folder, even if this process does not end yet.
    folder.Dispose();
    // A sound server that no longer answers would keep the process alive. A scripted run uses none, and its caller needs the exit code.
    if (!options.IsScripted) Task.Delay(TimeSpan.FromSeconds(2)).ContinueWith(_ => System.Diagnostics.Process.GetCurrentProcess().Kill());
}

/// <param name="text">Key of a translated text that the player sees instead of the sentence.</param>
int Fail(string sentence, string? text = null)
{
    Console.Error.WriteLine(sentence);
    // After a double click the player sees no terminal.
    if (!options.IsScripted && Console.IsErrorRedirected) Sdl.ShowError(text == null ? sentence : Translate(text) ?? sentence);
    return 1;
}

/// <summary>Returns null if the game's files are missing or incomplete.</summary>
string? Translate(string text)
{
    try
    {
        LocalizeService.Initialize(Preferences.Peek(home!, LocalizeService.LANGUAGE_SELECTED) ?? "");
        return LocalizeService.GetLocalizedString(text, log);
    }
    catch (Exception)
    {
        return null;
    }
}

static bool OpenPage(Uri page)
{
    string opener = OperatingSystem.IsWindows() ? "explorer.exe" : OperatingSystem.IsMacOS() ? "open" : "xdg-open";
    try
    {
        System.Diagnostics.Process.Start(new System.Diagnostics.ProcessStartInfo(opener, [page.AbsoluteUri]))?.Dispose();
        return true;
    }
    catch (System.ComponentModel.Win32Exception error)
    {
        Console.Error.WriteLine($"{page} cannot be opened in a browser: {error.Message}");
        return false;
    }
}
