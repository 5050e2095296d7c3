using System.Diagnostics;

namespace Desktop;

/// <summary>Measures frames once the first views have settled, and prints the figures.</summary>
sealed class Bench
{
    const int WarmUp = 600, Measured = 1200;

    readonly List<double> _work = new(Measured);
    readonly Stopwatch _clock = new();
    long _bytes;
    int _frame;

    public void BeginFrame()
    {
        if (_frame == WarmUp)
        {
            _bytes = GC.GetAllocatedBytesForCurrentThread();
            _clock.Start();
        }
        _frameStart = Stopwatch.GetTimestamp();
    }

    long _frameStart;

    /// <summary>Answers true when all is measured and printed.</summary>
    public bool EndFrame(Engine.Painter painter)
    {
        if (_frame++ >= WarmUp) _work.Add(Stopwatch.GetElapsedTime(_frameStart).TotalMilliseconds);
        if (_frame < WarmUp + Measured) return false;
        long bytes = GC.GetAllocatedBytesForCurrentThread() - _bytes;
        double seconds = _clock.Elapsed.TotalSeconds;
        _work.Sort();
        Console.WriteLine($"""
            frames a second             {Measured / seconds:0}
            work a frame, median        {_work[Measured / 2]:0.00} ms
            work a frame, slowest 1 %   {_work[Measured * 99 / 100]:0.00} ms
            allocated a frame           {bytes / 1024.0 / Measured:0.00} KB
            draw calls, quads           {painter.DrawCalls}, {painter.Quads}
            memory                      {Environment.WorkingSet / 1048576.0:0} MB
            """);
        return true;
    }
}
