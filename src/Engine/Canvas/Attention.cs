using System.Numerics;

namespace Engine;

/// <summary>
/// What lies under the finger, and since when. A tap means what has lain there for a moment: for a glance, or for a thought where it puts
/// something at stake and has come under a finger that did not move.
/// </summary>
public sealed class Attention(Canvas canvas)
{
    /// <summary>Seconds in which nobody can have seen what has just come.</summary>
    public const float Glance = 0.35f;
    /// <summary>Seconds in which nobody has read it, where there is something to read.</summary>
    public const float Reading = 0.9f;
    /// <summary>Seconds after which a resting finger means what has come under it. Each tap before that begins them anew.</summary>
    public const float Thought = 0.8f;
    /// <summary>A finger that is still so near to where it was when something came has not come from elsewhere.</summary>
    const float SamePlace = 30;
    /// <summary>By such a part a button shrinks while it is pressed.</summary>
    const float Spring = 0.06f;

    static readonly Vector2 s_nowhere = new(-10_000);
    /// <summary>Places that became free because somebody who stood there has gone, and when, or when the last tap came there too early.</summary>
    static readonly List<(Rect Place, double At)> s_uncovered = [];

    /// <summary>When the player was last led somewhere.</summary>
    static double s_led = double.NegativeInfinity;
    /// <summary>What came into sight in this time came by itself: it ends with the next press.</summary>
    static (double From, double To) s_surprise;

    /// <summary>Where the finger was, and where and when something last came under it by itself, and since when it could think about that.</summary>
    Vector2 _last = s_nowhere, _cameTo = s_nowhere;
    double _cameAt, _thinksFrom;
    Stake _stake;
    /// <summary>
    /// What is under the finger lies in something that wants to be read, or has come to light below that. There even what is free needs a
    /// thought, since whoever taps words away does not mean it.
    /// </summary>
    bool _wantsReading, _wasHidden;
    bool _isAsleep;
    /// <summary>The list on which the finger lies, and how far it was scrolled.</summary>
    ScrollView? _list;
    float _offset;

    /// <summary>What a tap would press.</summary>
    public Widget? Under { get; private set; }

    /// <summary>A tap on it counts.</summary>
    public bool IsAwake
    {
        get
        {
            double shown = ShownAt(Under, out _);
            // Who has called a page himself, and goes on to a place in it, knows what lies there.
            return IsThought && IsRead && Loop.RealTime >= (IsCalled(shown) ? _cameAt : Math.Max(_cameAt, shown)) + Glance;
        }
    }

    /// <summary>There was time for a thought, where one is needed.</summary>
    bool IsThought => (_stake == Stake.None && !_wasHidden || Loop.RealTime >= _thinksFrom + Thought) && !IsUncovered(_last, isTapped: false)
        && (_stake < Stake.Much || Loop.RealTime >= s_led + Thought || ShownAt(Under, out _) < s_led);

    bool IsRead => !_wantsReading || Loop.RealTime >= CalledFor(ShownAt(Under, out _)) + Reading;

    /// <summary>
    /// What came so soon after the last tap was called for by that, and counts from there. So whoever taps once a second is answered, also
    /// where a page takes half of that to come.
    /// </summary>
    static double CalledFor(double cameAt) => IsCalled(cameAt) ? Tapped : cameAt;

    static bool IsCalled(double cameAt) => Tapped <= cameAt && cameAt < Tapped + Thought && (cameAt < s_led || s_led < Tapped);

    static double Tapped => Loop.RealTime - Touch.Idle;

    /// <summary>This place has become free. What lies there needs a thought, be it free, and wherever the finger comes from.</summary>
    public static void Uncover(Rect place) => s_uncovered.Add((place, Loop.RealTime));

    /// <summary>The player is led somewhere. What comes there and puts something at stake needs a thought in any place.</summary>
    public static void Lead() => s_led = Loop.RealTime;

    /// <summary>What comes now comes by itself. Until it can have been seen, touches are meant for what lies below.</summary>
    public static void Surprise() => s_surprise = (Loop.RealTime, Loop.RealTime + Thought);

    internal static bool IsUnseen(double shownAt) =>
        Loop.RealTime < shownAt + Glance && s_surprise.From <= shownAt && shownAt < s_surprise.To;

    /// <param name="isTapped">Then it has to be thought about anew.</param>
    static bool IsUncovered(Vector2 point, bool isTapped)
    {
        bool isUncovered = false;
        for (int i = s_uncovered.Count - 1; i >= 0; i--)
        {
            var (place, at) = s_uncovered[i];
            if (Loop.RealTime >= at + Thought) s_uncovered.RemoveAt(i);
            else if (place.Contains(point))
            {
                isUncovered = true;
                if (isTapped) s_uncovered[i] = (place, Loop.RealTime);
            }
        }
        return isUncovered;
    }

    internal static void Reset()
    {
        s_uncovered.Clear();
        (s_led, s_surprise) = (double.NegativeInfinity, default);
    }

    public void Look(Vector2 point)
    {
        var touched = Find(point);
        var (under, list) = (Clickable(touched), ListOf(touched));
        if (under != Under && !IsShrunk(Under, point)) Meet(under, list, point);
        // A finger that has gone elsewhere needs neither glance nor thought: it went there for what is there.
        if ((point - _cameTo).Length() > SamePlace) (_cameTo, _cameAt, _thinksFrom) = (s_nowhere, double.NegativeInfinity, double.NegativeInfinity);
        var stake = Under.IsAlive() ? Under.Stake : Stake.None;
        // The same button now does something else, as a tab that has opened.
        if (stake != _stake) (_stake, _cameTo, _cameAt, _thinksFrom) = (stake, point, Loop.RealTime, CalledFor(Loop.RealTime));
        (_last, _list, _offset) = (point, list, list?.Offset ?? 0);
        if ((IsThought && IsRead) == _isAsleep) ShowAsleep(!_isAsleep);
    }

    void Meet(Widget? under, ScrollView? list, Vector2 point)
    {
        // Where what was there is there still, the finger has left it, or has scrolled. Else this has come by itself.
        bool hasLeft = (point - _last).Length() > SamePlace || point != _last && Clickable(Find(_last)) == Under
            || list != null && list == _list && list.Offset != _offset && (Under == null || Under.IsAlive());
        _wasHidden = _wantsReading || _wasHidden && !IsThought;
        if (_isAsleep) ShowAsleep(false);
        if (Under.IsAlive()) Under.OnHover(false);
        (Under, _stake) = (under, under?.Stake ?? Stake.None);
        under?.OnHover(true);
        double shown = ShownAt(under, out _wantsReading);
        if (hasLeft) return;
        (_cameTo, _cameAt) = (point, Loop.RealTime);
        _thinksFrom = _stake == Stake.Window && !_wasHidden ? shown : CalledFor(Loop.RealTime);
    }

    /// <summary>A tap there. One that comes too early has to be thought about anew, and where nothing is at stake only once.</summary>
    /// <returns>It counts.</returns>
    internal bool Takes(Vector2 point)
    {
        s_surprise.To = Math.Min(s_surprise.To, Loop.RealTime);
        if (IsAwake) return true;
        if (!IsThought) _thinksFrom = _stake == Stake.None ? Math.Min(Loop.RealTime, _cameAt + Thought) : Loop.RealTime;
        IsUncovered(point, isTapped: true);
        return false;
    }

    /// <summary>It puts no more at stake than when the tap began.</summary>
    internal bool Knows(Widget pressed) => pressed.Stake <= _stake;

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

    static ScrollView? ListOf(Widget? widget)
    {
        while (widget is not (ScrollView or null)) widget = widget.Parent;
        return widget as ScrollView;
    }

    void ShowAsleep(bool isAsleep)
    {
        _isAsleep = isAsleep;
        if (Under.IsAlive()) Under.ShowAsleep(isAsleep);
    }

    /// <summary>When the newest of all that it stands in came into sight.</summary>
    static double ShownAt(Widget? widget, out bool wantsReading)
    {
        double shown = double.NegativeInfinity;
        for (wantsReading = false; widget != null; widget = widget.Parent)
        {
            shown = Math.Max(shown, widget.ShownAt);
            wantsReading |= widget.WantsReading;
        }
        return shown;
    }

    /// <summary>It was pressed at its edge, and will be there again at once.</summary>
    static bool IsShrunk(Widget? widget, Vector2 point)
    {
        if (!widget.IsAlive() || !widget.Object.ActiveInHierarchy || widget.Object.Scale.X >= 1) return false;
        var place = widget.CanvasRect;
        return place.Inflate(Spring * place.Width, Spring * place.Height).Contains(point) && widget.IsWithinTouch;
    }
}

/// <summary>What a tap on something puts at stake, from little to much.</summary>
public enum Stake
{
    None,
    /// <summary>It closes a window. Whoever goes back does so step by step, and needs a thought only for one that he has just called.</summary>
    Window,
    /// <summary>It costs something, leads away, or undoes what was just done.</summary>
    Much
}
