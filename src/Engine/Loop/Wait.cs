/*
 * Turns frame counts, clock times and conditions into tasks that async methods can await. Each
 * call adds a Pause to a shared list, which Loop.Tick checks through RunAll once per frame, after
 * the updates and tweens. Pauses that are due go to a queue and end only after the list has been
 * tidied.
 */
namespace Engine;

/// <summary>Pauses for async methods. Cancelling a pause ends the method quietly.</summary>
public static class Wait
{
    static readonly List<Pause> s_pauses = [];
    static readonly Queue<Pause> s_due = new();

    public static Task NextFrame(CancellationToken cancel = default) => Frames(1, cancel);
    /// <summary>
    /// At least one frame, because RunAll may still run in the current frame and would end a count
    /// of 0 at once.
    /// </summary>
    public static Task Frames(int count, CancellationToken cancel = default) => Add(new Pause { Frame = Loop.Frame + Math.Max(1, count) }, cancel);
    /// <summary>Waits in game time, which can stop.</summary>
    public static Task Seconds(float seconds, CancellationToken cancel = default) => Add(new Pause { Game = Loop.GameTime + seconds }, cancel);
    public static Task RealSeconds(float seconds, CancellationToken cancel = default) => Add(new Pause { Real = Loop.RealTime + seconds }, cancel);
    /// <summary>
    /// A condition that already holds returns a finished task, even if the token is cancelled.
    /// </summary>
    public static Task Until(Func<bool> condition, CancellationToken cancel = default) =>
        condition() ? Task.CompletedTask : Add(new Pause { Condition = condition }, cancel);

    static Task Add(Pause pause, CancellationToken cancel)
    {
        if (cancel.IsCancellationRequested) return Task.FromCanceled(cancel);
        pause.Cancel = cancel;
        s_pauses.Add(pause);
        return pause.Source.Task;
    }

    internal static void RunAll()
    {
        // A condition may add another pause to the list during this loop.
        int kept = 0;
        // Closes gaps while reading: if the second of three pauses is due, the third moves to
        // index 1 and the last slot is cut off.
        for (int i = 0; i < s_pauses.Count; i++)
        {
            var pause = s_pauses[i];
            if (pause.IsDue()) s_due.Enqueue(pause);
            else s_pauses[kept++] = pause;
        }
        // This precedes End, which can resume a waiting method at once, and that method may add
        // its next pause.
        s_pauses.RemoveRange(kept, s_pauses.Count - kept);
        while (s_due.TryDequeue(out var pause)) pause.End();
    }

    internal static void Reset()
    {
        // Dropped pauses never complete, so the methods awaiting them do not go on.
        s_pauses.Clear();
        s_due.Clear();
    }

    sealed class Pause
    {
        public readonly TaskCompletionSource Source = new();
        /// <summary>
        /// Limits left at their maximum are not reached, so the one that was set decides.
        /// </summary>
        public long Frame = long.MaxValue;
        public double Game = double.MaxValue, Real = double.MaxValue;
        public Func<bool>? Condition;
        public CancellationToken Cancel;
        Exception? _failure;

        public bool IsDue()
        {
            if (Cancel.IsCancellationRequested) return true;
            if (Condition == null) return Loop.Frame >= Frame || Loop.GameTime >= Game || Loop.RealTime >= Real;
            // An error must not break off RunAll halfway through its list; End hands it to the
            // awaiting method.
            try { return Condition(); }
            catch (Exception error) { _failure = error; return true; }
        }

        public void End()
        {
            if (Cancel.IsCancellationRequested) Source.TrySetCanceled(Cancel);
            else if (_failure != null) Source.TrySetException(_failure);
            else Source.TrySetResult();
        }
    }
}
