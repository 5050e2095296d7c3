using System.Numerics;

namespace Engine;

/// <summary>
/// Ignores taps on a widget that has only just appeared under the finger: for a <see cref="Glance"/>, or until a <see cref="Pause"/> between
/// taps if the player could regret the tap. Further taps on the same widget count at once.
/// </summary>
public sealed class Attention(Canvas canvas)
{
    /// <summary>Seconds that the player needs to notice a new widget.</summary>
    public const float Glance = 0.35f;
    /// <summary>Seconds without a tap after which the next one is meant for the widget now under the finger.</summary>
    public const float Pause = 0.8f;
    /// <summary>
    /// Seconds of tapping after which a tap needs no pause, except the first on a widget with <see cref="Stake.Much"/>, unless a window was closed
    /// there.
    /// </summary>
    const float Insistence = 2;
    /// <summary>Distance within which the finger counts as being in the same place.</summary>
    internal const float SamePlace = 50;

    /// <summary>A tap on a ready widget, or a widget that has disappeared by itself.</summary>
    readonly record struct Past(Rect Place, Widget? Met, Stake Stake, double At);

    static readonly Past s_nothing = new(default, null, Stake.None, double.NegativeInfinity);

    /// <summary>The last tap on a ready widget, followed by the widgets that have disappeared by themselves since then.</summary>
    static readonly List<Past> s_past = [s_nothing];
    static Widget? s_paid;
    /// <summary>Time since which new widgets are unexpected, as set by <see cref="Surprise"/>.</summary>
    static double s_surprise = double.PositiveInfinity;
    /// <summary>Number of views that taps have called and that are still loading.</summary>
    static int s_loading;
    bool _isNotReady;

    /// <summary>The widget that a tap would press.</summary>
    public Widget? Under { get; private set; }
    /// <summary>Whether a tap on <see cref="Under"/> counts, unless a view is loading.</summary>
    public bool IsReady { get; private set; }

    /// <summary>Remembers a widget that disappears by itself: a tap aimed at it is not meant for the widget below.</summary>
    public static void RememberGone(Widget gone) => s_past.Add(new(gone.CanvasRect, gone, gone.Stake, Loop.RealTime));

    /// <summary>Call this when a view opens by itself: until the player's next tap that counts, or Escape, every new widget is unexpected.</summary>
    public static void Surprise() => s_surprise = Loop.RealTime;

    /// <summary>Whether a view has opened by itself so recently that the player can't have noticed it.</summary>
    public static bool IsSurprised => Loop.RealTime - s_surprise is >= 0 and < Glance;

    /// <summary>Ignores taps while a view loads that a tap has just called, since they would hit what the view is about to cover.</summary>
    public static async Task Await(Task loading)
    {
        // A view that opens by itself must not keep the player from tapping on.
        bool isCalled = !IsSurprised && Touch.Tapped == Loop.RealTime;
        if (isCalled) s_loading++;
        try { await loading; }
        finally { if (isCalled) s_loading--; }
    }

    /// <summary>Called after Escape, and each time a held button fires: as after a tap, new widgets are expected.</summary>
    internal static void Expect() => (s_past[0], s_surprise) = (s_past[0] with { At = Loop.RealTime }, double.PositiveInfinity);

    /// <summary>Forgets the place of the last tap, since the player has changed what lies there.</summary>
    internal static void ForgetPlace() => s_past[0] = s_past[0] with { Place = default };

    internal static void Reset()
    {
        s_past.Clear();
        s_past.Add(s_nothing);
        (s_paid, s_surprise, s_loading) = (null, double.PositiveInfinity, 0);
    }

    public void Update(Vector2 point)
    {
        var touched = Find(point);
        var under = Clickable(touched);
        if (under != Under)
        {
            ShowNotReady(false);
            if (Under.IsAlive()) Under.OnHover(false);
            Under = under;
            under?.OnHover(true);
        }
        IsReady = IsMeant(point, ShownAt(touched));
        ShowNotReady(!IsReady);
    }

    /// <param name="shown">Time at which the touched widget came into sight.</param>
    bool IsMeant(Vector2 point, double shown)
    {
        double now = Loop.RealTime, called = s_past[0].At;
        var stake = StakeOf(Under);
        bool isNew = shown >= called, isSurprise = shown >= s_surprise;
        // The player expects the page that a tap opens, so the glance begins with the tap.
        if (isNew && now < (isSurprise || shown > called + Pause ? shown : called) + Glance) return false;
        if (isSurprise && stake != Stake.None && now < (stake == Stake.Much ? Math.Max(shown, Touch.Tapped) : shown) + Pause) return false;
        // Nobody can have read a text whose button has only just become usable, wherever the last tap was.
        if (stake == Stake.Words && now < Under!.ShownAt + Pause) return false;
        foreach (var past in s_past)
        {
            if (!past.Place.Contains(point)) continue;
            bool needsPause = stake >= Stake.Words || past.Stake == Stake.Words
                // A tap that misses a button because the window has become smaller isn't meant to close the window.
                || stake == Stake.Window && (isNew || past.Stake != Stake.Window && past.Met.IsAlive());
            double wakes = needsPause ? Math.Max(past.At, Touch.Tapped) + Pause : past.At + Glance;
            if (stake != Stake.Much || Under == s_paid || past.Stake == Stake.Window) wakes = Math.Min(wakes, past.At + Insistence);
            if (now < wakes && (isNew || !IsStillInPlace(past, stake))) return false;
        }
        return true;
    }

    /// <summary>Whether the widget of a past tap is still in its place, so that a tap beside it is meant for its neighbour.</summary>
    bool IsStillInPlace(in Past past, Stake stake) => Under == past.Met ? stake == past.Stake : Clickable(Find(past.Place.Center)) == past.Met;

    /// <returns>Whether the tap counts.</returns>
    /// <param name="pause">Seconds since the last tap on a ready widget, if that was the same one; otherwise infinite.</param>
    internal bool Takes(Vector2 point, out double pause)
    {
        pause = Under == s_past[0].Met ? Loop.RealTime - s_past[0].At : double.PositiveInfinity;
        if (!IsReady) return false;
        var stake = StakeOf(Under);
        s_past.Clear();
        s_past.Add(new(Rect.Around(point, 2 * SamePlace, 2 * SamePlace), Under, stake, Loop.RealTime));
        // The tap is remembered, since the next one in this place isn't meant for the new view either.
        if (s_loading > 0) return false;
        if (stake == Stake.Much) s_paid = Under;
        s_surprise = double.PositiveInfinity;
        return true;
    }

    /// <summary>Whether the pressed widget puts no more at stake than when the press began.</summary>
    internal static bool IsStakeNoHigher(Widget pressed) => pressed.Stake <= s_past[0].Stake;

    internal Widget? Find(Vector2 point)
    {
        canvas.LayoutNow();
        return canvas.FindTouched(point);
    }

    internal static Widget? Clickable(Widget? widget)
    {
        while (widget is { TakesClicks: false }) widget = widget.Parent;
        return widget;
    }

    static Stake StakeOf(Widget? widget) => widget?.Stake ?? Stake.None;

    void ShowNotReady(bool isNotReady)
    {
        if (isNotReady == _isNotReady) return;
        _isNotReady = isNotReady;
        if (Under.IsAlive()) Under.ShowNotReady(isNotReady);
    }

    /// <summary>Time at which the widget and all its parents had come into sight.</summary>
    static double ShownAt(Widget? widget)
    {
        double shown = double.NegativeInfinity;
        for (; widget != null; widget = widget.Parent) shown = Math.Max(shown, widget.ShownAt);
        return shown;
    }
}

/// <summary>What a tap on a widget puts at stake, from little to much.</summary>
public enum Stake
{
    None,
    /// <summary>The tap closes a window. It needs a pause only if the window is new, or has moved a tapped widget away.</summary>
    Window,
    /// <summary>The tap closes a text that the player may still be reading.</summary>
    Words,
    /// <summary>The tap costs something, leads away, or undoes what was just done.</summary>
    Much
}
