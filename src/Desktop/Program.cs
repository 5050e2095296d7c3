using Boot;
using Desktop;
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

string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
var launch = new LaunchOptions
{
    ContentFolder = LaunchOptions.FindContent(),
    SaveFolder = options.Save ?? Path.Combine(home, "Lanternway"),
    Gifts = options.Gifts,
    Stage = options.Stage,
    IsOffline = options.IsOffline,
    IsDeveloper = options.IsDeveloper,
    IsSilent = options.IsScripted && !options.IsBench,
    Seed = options.Seed,
    OpenView = options.IsBench ? null : options.Open,
    CopyText = Sdl.CopyText,
    OpenPage = OpenPage
};
FileStream? running = null;
try
{
    Directory.CreateDirectory(launch.SaveFolder);
    // Two games at once would write over each other's progress. The system lets go of the file however the game ends.
    if (!options.IsScripted) running = new FileStream(Path.Combine(launch.SaveFolder, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"The player's data cannot be kept in {launch.SaveFolder}: {error.Message} Choose another folder with --save.");
    return 1;
}
if (options.IsHeadless)
{
    var report = new HeadlessPlay(launch).Play(options.For);
    Boot.Application.Quit();
    if (options.Report != null) File.WriteAllText(options.Report, report.ToJson());
    else Console.WriteLine(report.ToJson());
    return 0;
}
try
{
    if (options.IsBench) Sdl.HearNothing();
    // The game gets ready while the window opens.
    var start = Task.Run(() => Boot.Application.Start(launch));
    using var window = new GameWindow(options, start);
    if (!Sdl.HasScreen) return NoWindow("There is no display.");
    window.Run();
    running?.Dispose();
    return 0;
}
catch (Microsoft.Xna.Framework.Graphics.NoSuitableGraphicsDeviceException error)
{
    return NoWindow($"{error.Message} Is there a display with OpenGL?");
}

static int NoWindow(string reason)
{
    Console.Error.WriteLine($"No window can be opened: {reason} Without one, try --headless or --shot.");
    return 1;
}

static void OpenPage(string address)
{
    try { System.Diagnostics.Process.Start(new System.Diagnostics.ProcessStartInfo(address) { UseShellExecute = true })?.Dispose(); }
    catch (System.ComponentModel.Win32Exception error) { Console.Error.WriteLine($"{address} cannot be shown: {error.Message}"); }
}
