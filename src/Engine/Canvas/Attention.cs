using System.Numerics;

namespace Engine;

/// <summary>
/// Whether a tap means what it meets. Only the last one that counted is remembered: whoever taps on in its place means the same thing. Whatever
/// else has come there needs a glance, or a pause of the finger where he could be sorry.
/// </summary>
public sealed class Attention(Canvas canvas)
{
    /// <summary>Seconds in which nobody can have seen what has just come.</summary>
    public const float Glance = 0.35f;
    /// <summary>Seconds without a tap after which the finger means what lies there now.</summary>
    public const float Pause = 0.8f;
    /// <summary>Seconds after which whoever taps on means it all the same, unless it costs what he has not just paid for.</summary>
    const float Insistence = 2;
    /// <summary>A finger that is still so near to where it was has not gone elsewhere.</summary>
    internal const float SamePlace = 50;

    /// <summary>A tap, or somebody who has gone by herself: what was there, what a tap on it put at stake, and when that was.</summary>
    readonly record struct Past(Rect Place, Widget? Met, Stake Stake, double At);

    static readonly Past s_nothing = new(default, null, Stake.None, double.NegativeInfinity);

    /// <summary>The last tap that counted, and whoever has gone since.</summary>
    static readonly List<Past> s_past = [s_nothing];
    static Widget? s_paid;
    /// <summary>What came into sight since then came by itself.</summary>
    static double s_surprise = double.PositiveInfinity;
    bool _isAsleep;

    /// <summary>What a tap would press.</summary>
    public Widget? Under { get; private set; }
    /// <summary>A tap on it counts.</summary>
    public bool IsAwake { get; private set; }

    /// <summary>It goes by itself, and whoever wanted to tap it does not mean what lies below.</summary>
    public static void Uncover(Widget gone) => s_past.Add(new(gone.CanvasRect, gone, gone.Stake, Loop.RealTime));

    /// <summary>What comes now comes by itself, until the player calls for something.</summary>
    public static void Surprise() => s_surprise = Loop.RealTime;

    /// <summary>Something has just come by itself, and nobody can have seen it.</summary>
    internal static bool IsSurprised => Loop.RealTime - s_surprise is >= 0 and < Glance;

    /// <summary>What comes now was called by the player: by a key, or by holding on.</summary>
    internal static void Call() => (s_past[0], s_surprise) = (s_past[0] with { At = Loop.RealTime }, double.PositiveInfinity);

    /// <summary>He has changed himself what lies under the resting finger.</summary>
    internal static void MoveOn() => s_past[0] = s_past[0] with { Place = default };

    internal static void Reset()
    {
        s_past.Clear();
        s_past.Add(s_nothing);
        (s_paid, s_surprise) = (null, double.PositiveInfinity);
    }

    public void Look(Vector2 point)
    {
        var touched = Find(point);
        var under = Clickable(touched);
        if (under != Under)
        {
            ShowAsleep(false);
            if (Under.IsAlive()) Under.OnHover(false);
            Under = under;
            under?.OnHover(true);
        }
        IsAwake = IsMeant(point, ShownAt(touched));
        ShowAsleep(!IsAwake);
    }

    /// <param name="shown">When what lies there came into sight.</param>
    bool IsMeant(Vector2 point, double shown)
    {
        double now = Loop.RealTime, called = s_past[0].At;
        var stake = StakeOf(Under);
        bool isNew = shown >= called, isSurprise = shown >= s_surprise;
        // What was called is expected from then on, also where it takes half a second to come.
        if (isNew && now < (isSurprise || shown > called + Pause ? shown : called) + Glance) return false;
        if (isSurprise && stake != Stake.None && now < (stake == Stake.Much ? Math.Max(shown, Touch.Tapped) : shown) + Pause) return false;
        foreach (var past in s_past)
        {
            if (!past.Place.Contains(point)) continue;
            bool needsPause = stake >= Stake.Words || past.Stake == Stake.Words || stake == Stake.Window && isNew;
            double wakes = needsPause ? Math.Max(past.At, Touch.Tapped) + Pause : past.At + Glance;
            if (stake != Stake.Much || Under == s_paid) wakes = Math.Min(wakes, past.At + Insistence);
            if (now < wakes && (isNew || !IsThere(past, stake))) return false;
        }
        return true;
    }

    /// <summary>Nothing else has come in its place: the finger taps on, or has gone on to what lies beside it.</summary>
    bool IsThere(in Past past, Stake stake) => Under == past.Met ? stake == past.Stake : Clickable(Find(past.Place.Center)) == past.Met;

    /// <returns>The tap counts.</returns>
    /// <param name="pause">Seconds since the last one, if that has met the same thing; else endless.</param>
    internal bool Takes(Vector2 point, out double pause)
    {
        pause = Under == s_past[0].Met ? Loop.RealTime - s_past[0].At : double.PositiveInfinity;
        if (!IsAwake) return false;
        var stake = StakeOf(Under);
        s_past.Clear();
        s_past.Add(new(Rect.Around(point, 2 * SamePlace, 2 * SamePlace), Under, stake, Loop.RealTime));
        if (stake == Stake.Much) s_paid = Under;
        s_surprise = double.PositiveInfinity;
        return true;
    }

    /// <summary>It puts no more at stake than when the tap began.</summary>
    internal static bool Knows(Widget pressed) => pressed.Stake <= s_past[0].Stake;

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

    void ShowAsleep(bool isAsleep)
    {
        if (isAsleep == _isAsleep) return;
        _isAsleep = isAsleep;
        if (Under.IsAlive()) Under.ShowAsleep(isAsleep);
    }

    /// <summary>When the newest of all that it stands in came into sight.</summary>
    static double ShownAt(Widget? widget)
    {
        double shown = double.NegativeInfinity;
        for (; widget != null; widget = widget.Parent) shown = Math.Max(shown, widget.ShownAt);
        return shown;
    }
}

/// <summary>What a tap on something puts at stake, from little to much.</summary>
public enum Stake
{
    None,
    /// <summary>It closes a window. Whoever goes back does so step by step, and needs a pause only for one that he has just called.</summary>
    Window,
    /// <summary>It ends something to read.</summary>
    Words,
    /// <summary>It costs something, leads away, or undoes what was just done.</summary>
    Much
}
