using System.Collections.Concurrent;

namespace Engine;

/// <summary>The main loop. The whole game runs on its one thread, even without a window.</summary>
public static class Loop
{
    public const float FixedStep = 0.02f;
    const double LongestFrame = 0.25;   // seconds for which a frame counts at most, even if it takes longer

    static readonly Context s_context = new();
    static double s_untilFixed;

    /// <summary>Receives every unhandled error, with the place where it happened.</summary>
    public static Action<Exception, string> OnError { get; set; } = (error, place) => Console.Error.WriteLine($"{place}: {error}");

    /// <summary>Speed of game time; 0 stops it.</summary>
    public static float TimeScale { get; set; } = 1;
    public static long Frame { get; private set; }
    /// <summary>Seconds of game time since the start, and in this frame.</summary>
    public static double GameTime { get; private set; }
    public static float GameStep { get; private set; }
    /// <summary>Seconds of real time since the start, and in this frame. Calculate animations in double: after days, a float is too coarse.</summary>
    public static double RealTime { get; private set; }
    public static float RealStep { get; private set; }

    /// <summary>Raised in each frame before all updates, for the game's own clocks.</summary>
    public static event Action? Ticking;

    /// <summary>Share of the next fixed step that has passed, from 0 to 1.</summary>
    public static float FixedPart => (float)Math.Clamp(s_untilFixed / FixedStep, 0, 1);

    /// <summary>Runs one frame of the whole game.</summary>
    public static void Tick(double seconds)
    {
        AttachThread();
        seconds = Math.Clamp(seconds, 0, LongestFrame);
        Frame++;
        RealStep = (float)seconds;
        RealTime += seconds;
        GameStep = (float)(seconds * TimeScale);
        GameTime += GameStep;

        s_context.Run();
        Guard(Ticking, "clocks");
        s_untilFixed += GameStep;
        while (s_untilFixed >= FixedStep)
        {
            s_untilFixed -= FixedStep;
            Physics.Step(FixedStep);
            SceneComponent.FixedUpdates.Run(FixedStep);
        }
        SceneComponent.Updates.Run(GameStep);
        Tween.RunAll();
        Wait.RunAll();
        s_context.Run();
    }

    /// <summary>Waits for a task at the end of the process. No more frames run, so a method that awaits <see cref="Wait"/> does not go on.</summary>
    public static void Finish(Task task, double seconds)
    {
        for (long end = Environment.TickCount64 + (long)(seconds * 1000); !task.IsCompleted && Environment.TickCount64 < end; Thread.Sleep(1))
            s_context.Run();
    }

    /// <summary>Makes async methods of this thread go on in the loop after each await.</summary>
    public static void AttachThread()
    {
        if (SynchronizationContext.Current != s_context) SynchronizationContext.SetSynchronizationContext(s_context);
    }

    /// <summary>Runs the action at once if called on the loop's thread, otherwise in this frame or the next.</summary>
    public static void Post(Action action)
    {
        if (SynchronizationContext.Current == s_context) action();
        else s_context.Post(_ => action(), null);
    }

    public static void Report(Exception error, string place)
    {
        if (error is not OperationCanceledException) OnError(error, place);
    }

    /// <summary>A failure is logged and ends nothing but the action itself.</summary>
    public static void Guard(Action? action, string place)
    {
        try { action?.Invoke(); }
        catch (Exception error) { Report(error, place); }
    }

    /// <summary>Lets a task run without waiting for it. A failure is logged.</summary>
    public static async void Forget(this Task flow, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(flow))] string place = "")
    {
        try { await flow; }
        catch (Exception error) { Report(error, place); }
    }

    public static void Reset()
    {
        TimeScale = 1;
        (GameTime, RealTime, s_untilFixed, Frame) = (0, 0, 0, 0);
        Ticking = null;
        Wait.Reset();
        Tween.Reset();
        Scene.Reset();
        Physics.Reset();
        Touch.Reset();
        s_context.Clear();
    }

    sealed class Context : SynchronizationContext
    {
        readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> _posted = new();

        public override void Post(SendOrPostCallback call, object? state) => _posted.Enqueue((call, state));

        public override void Send(SendOrPostCallback call, object? state)
        {
            if (Current == this) call(state);
            else throw new NotSupportedException("Other threads cannot wait for the loop: use Post instead of Send.");
        }

        public override SynchronizationContext CreateCopy() => this;

        public void Clear() => _posted.Clear();

        public void Run()
        {
            while (_posted.TryDequeue(out var work))
            {
                try { work.Call(work.State); }
                catch (Exception error) { Report(error, "work posted to the loop"); }
            }
        }
    }
}
