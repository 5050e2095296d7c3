using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps taps from hitting something that has only just come under the finger. Only the last tap that counted is remembered: further taps in its
/// place are meant for the same widget, and count at once. Taps on anything else that has come there count after a glance, or after a pause of the
/// finger if the player could regret them.
/// </summary>
public sealed class Attention(Canvas canvas)
{
    /// <summary>Seconds that the player needs to notice something new.</summary>
    public const float Glance = 0.35f;
    /// <summary>Seconds without a tap after which the next one is meant for whatever lies there now.</summary>
    public const float Pause = 0.8f;
    /// <summary>Seconds after which a tap counts even without a pause, unless the player would pay for something other than last time.</summary>
    const float Insistence = 2;
    /// <summary>Distance within which the finger counts as being in the same place.</summary>
    internal const float SamePlace = 50;

    /// <summary>
    /// A tap that counted, or a widget that has gone by itself: its place, the widget, what a tap on it put at stake, and the time.
    /// </summary>
    readonly record struct Past(Rect Place, Widget? Met, Stake Stake, double At);

    static readonly Past s_nothing = new(default, null, Stake.None, double.NegativeInfinity);

    /// <summary>The last tap that counted, and after it the widgets that have gone by themselves since.</summary>
    static readonly List<Past> s_past = [s_nothing];
    static Widget? s_paid;
    /// <summary>Time from which everything new counts as opened by itself; infinite once the player has called for something.</summary>
    static double s_surprise = double.PositiveInfinity;
    bool _isNotReady;

    /// <summary>The widget that a tap would press.</summary>
    public Widget? Under { get; private set; }
    /// <summary>Whether a tap on <see cref="Under"/> counts.</summary>
    public bool IsReady { get; private set; }

    /// <summary>Remembers a widget that goes by itself: a tap that was aimed at it is not meant for what lies below.</summary>
    public static void RememberGone(Widget gone) => s_past.Add(new(gone.CanvasRect, gone, gone.Stake, Loop.RealTime));

    /// <summary>Called when something opens by itself: until the player calls for something, whatever appears is unexpected.</summary>
    public static void Surprise() => s_surprise = Loop.RealTime;

    /// <summary>Whether something has opened by itself so recently that the player can't have noticed it.</summary>
    public static bool IsSurprised => Loop.RealTime - s_surprise is >= 0 and < Glance;

    /// <summary>
    /// Called when the player calls for something without a tap, by a key or by holding a button: whatever appears now is expected.
    /// </summary>
    internal static void Expect() => (s_past[0], s_surprise) = (s_past[0] with { At = Loop.RealTime }, double.PositiveInfinity);

    /// <summary>Forgets the place of the last tap, since the player has changed what lies there, for example by scrolling.</summary>
    internal static void ForgetPlace() => s_past[0] = s_past[0] with { Place = default };

    internal static void Reset()
    {
        s_past.Clear();
        s_past.Add(s_nothing);
        (s_paid, s_surprise) = (null, double.PositiveInfinity);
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
        // A page that a tap has called is expected from that tap on, even if it takes half a second to come.
        if (isNew && now < (isSurprise || shown > called + Pause ? shown : called) + Glance) return false;
        if (isSurprise && stake != Stake.None && now < (stake == Stake.Much ? Math.Max(shown, Touch.Tapped) : shown) + Pause) return false;
        foreach (var past in s_past)
        {
            if (!past.Place.Contains(point)) continue;
            bool needsPause = stake >= Stake.Words || past.Stake == Stake.Words || stake == Stake.Window && isNew;
            double wakes = needsPause ? Math.Max(past.At, Touch.Tapped) + Pause : past.At + Glance;
            if (stake != Stake.Much || Under == s_paid) wakes = Math.Min(wakes, past.At + Insistence);
            if (now < wakes && (isNew || !IsStillInPlace(past, stake))) return false;
        }
        return true;
    }

    /// <summary>Whether the widget of a past tap is still in its place: the finger taps on, or has moved on to a widget beside it.</summary>
    bool IsStillInPlace(in Past past, Stake stake) => Under == past.Met ? stake == past.Stake : Clickable(Find(past.Place.Center)) == past.Met;

    /// <returns>Whether the tap counts.</returns>
    /// <param name="pause">Seconds since the last tap that counted, if it met the same widget; otherwise infinite.</param>
    internal bool Takes(Vector2 point, out double pause)
    {
        pause = Under == s_past[0].Met ? Loop.RealTime - s_past[0].At : double.PositiveInfinity;
        if (!IsReady) return false;
        var stake = StakeOf(Under);
        s_past.Clear();
        s_past.Add(new(Rect.Around(point, 2 * SamePlace, 2 * SamePlace), Under, stake, Loop.RealTime));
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

    /// <summary>Time at which the widget came into sight, or the last of its parents if that was later.</summary>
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
    /// <summary>The tap closes a window. Several in a row need no pause, except before a window that has come since the last tap.</summary>
    Window,
    /// <summary>The tap ends something to read.</summary>
    Words,
    /// <summary>The tap costs something, leads away, or undoes what was just done.</summary>
    Much
}
