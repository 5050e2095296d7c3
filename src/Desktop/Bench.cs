/*
 * Times frames from inside the window's own loop: GameWindow calls BeginFrame and EndFrame around
 * a frame's work, while Run awaits frames in between. Run waits for the start, sets HasStarted,
 * lets Measure add a column per view to _rows, and prints them as a Markdown table. EndFrame fills
 * _work and Measure clears and reads it, so views must be measured one after another.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Workshop;

namespace Desktop;

/// <summary>Measures the game's start, some views, resizing, and play without a window, for the table in the README.</summary>
sealed class Bench
{
    const int WarmUp = 600, Measured = 1200, Opening = 60;   // numbers of frames
    const int Resizes = 30;
    const int HeadlessSeconds = 7200;

    static readonly (string Name, string View)[] s_usual =
        [("main screen, fight running", ViewOpener.MainScreen), ("workshop", WorkshopScreen.Key), ("300 moving figures", "workshop_crowd")];

    readonly GameWindow _window;
    readonly (string Name, string View)[] _shown;
    /// <summary>
    /// The capacity is also a limit: after 1800 times EndFrame drops further ones, so the list
    /// never grows, and allocates, during a measurement.
    /// </summary>
    readonly List<double> _work = new(WarmUp + Measured);
    readonly List<(string Name, List<string> Values)> _rows = [];
    long _frameStart;

    /// <param name="view">If set, only the start and this view are measured.</param>
    public Bench(GameWindow window, string? view) => (_window, _shown) = (window, view == null ? s_usual : [(view, view)]);

    /// <summary>Whether the game's start is over. From then on, frames have a fixed length.</summary>
    public bool HasStarted { get; private set; }

    public void BeginFrame() => _frameStart = Stopwatch.GetTimestamp();

    public void EndFrame()
    {
        if (_work.Count < _work.Capacity) _work.Add(Stopwatch.GetElapsedTime(_frameStart).TotalMilliseconds);
    }

    public async Task Run()
    {
        await Wait.Until(() => !Boot.Application.IsStarting);
        // Counts from the creation of the process, so loading the runtime is included.
        double start = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        HasStarted = true;
        foreach (var (_, view) in _shown) await Measure(view);

        Console.WriteLine($"| | {string.Join(" | ", _shown.Select(view => view.Name))} |\n|---|{string.Concat(Enumerable.Repeat("---|", _shown.Length))}");
        foreach (var (name, values) in _rows) Console.WriteLine($"| {name} | {string.Join(" | ", values)} |");
        Console.WriteLine();
        Console.WriteLine(Line($"from the program's start to the main screen: {start:0.00} s"));
        if (_shown != s_usual) return;
        Console.WriteLine(Line($"memory after {Resizes} resizes: {await Resize():0} MB"));
        Console.WriteLine(Line($"without a window: {PlayHeadless():0} times as fast as real time"));
    }

    async Task Measure(string view)
    {
        _work.Clear();
        await ViewOpener.OpenOrQuit(view);
        await Wait.Frames(Opening);
        // Taken before the warm-up, so it covers the frames from the request until 60 frames after
        // OpenOrQuit returned.
        double opening = _work.Max();
        await Wait.Frames(WarmUp);
        _work.Clear();
        // This counter covers only the calling thread, so what background tasks allocate is left
        // out.
        long bytes = GC.GetAllocatedBytesForCurrentThread(), began = Stopwatch.GetTimestamp();
        await Wait.Frames(Measured);
        double seconds = Stopwatch.GetElapsedTime(began).TotalSeconds;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        _work.Sort();
        Add("frames per second", $"{Measured / seconds:0}");
        // The times are sorted upwards: of 1200, index 600 is the median, and the 12 slowest start
        // at index 1188.
        Add("work per frame, median", $"{_work[_work.Count / 2]:0.00} ms");
        Add("work per frame, slowest 1 %", $"{_work[_work.Count * 99 / 100]:0.0} ms");
        Add("slowest frame while it opens", $"{opening:0} ms");
        Add("allocated per frame", $"{bytes / 1024.0 / Measured:0.0} KB");
        Add("draw calls, quads", $"{_window.Painter.DrawCalls}, {_window.Painter.Quads}");
        Add("memory", $"{Memory:0} MB");
    }

    void Add(string name, FormattableString value)
    {
        // For a new name, Find returns a tuple whose Values is null, and a row is added. Columns
        // match _shown because each view adds the same names once.
        if (_rows.Find(row => row.Name == name) is not { Values: { } values }) _rows.Add((name, values = []));
        values.Add(Line(value));
    }

    static string Line(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static double Memory => Environment.WorkingSet / 1048576.0;

    /// <summary>Returns the memory in use, in MB, after the window has been resized many times.</summary>
    async Task<double> Resize()
    {
        var (width, height) = _window.Size;
        for (int i = Resizes - 1; i >= 0; i--)
        {
            // With 540x960, i = 29 takes off 4 * 540 / 20 = 108 and 1 * 960 / 20 = 48, which gives
            // 432x912. The last step, i = 0, restores the first size.
            _window.Resize(width - i % 5 * width / 20, height - i % 7 * height / 20);
            // IsSharp stays true until the window notices its new size, so asking at once could
            // end the wait too early.
            await Wait.Frames(5);
            await Wait.Until(() => _window.IsSharp);
        }
        await Wait.Frames(WarmUp);
        return Memory;
    }

    /// <summary>Returns how many times as fast as real time the game runs without a window.</summary>
    static double PlayHeadless()
    {
        string folder = Directory.CreateTempSubdirectory("lanternway").FullName, report = Path.Combine(folder, "report.json");
        using (var game = Process.Start(Path.Combine(AppContext.BaseDirectory, "Lanternway"),
            ["--headless", "--for", $"{HeadlessSeconds}", "--save", folder, "--report", report])) game.WaitForExit();
        // The whole report is read into memory first, since it lies in the folder that is deleted
        // next.
        using var answer = JsonDocument.Parse(File.ReadAllBytes(report));
        Directory.Delete(folder, recursive: true);
        return answer.RootElement.GetProperty(nameof(PlayReport.timesRealTime)).GetDouble();
    }
}
