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
    internal const float SamePlace = 50;

    /// <summary>
    /// Where something has come under the finger by itself, when, and since when one could think about that. Where words or somebody have gone,
    /// what is free needs a thought too, since whoever taps them away does not mean it, and wherever the finger comes from.
    /// </summary>
    static readonly List<(Rect Place, double At, double ThinksFrom, bool IsUncovered)> s_news = [];

    /// <summary>When the player was last led somewhere.</summary>
    static double s_led = double.NegativeInfinity;
    /// <summary>What came into sight in this time came by itself: it ends with the next press.</summary>
    static (double From, double To) s_surprise;

    /// <summary>Where the finger was.</summary>
    Vector2 _last = new(-10_000);
    Stake _stake;
    bool _wantsReading, _isAsleep;
    /// <summary>The list on which the finger lies, and how far it was scrolled.</summary>
    ScrollView? _list;
    float _offset;

    /// <summary>What a tap would press.</summary>
    public Widget? Under { get; private set; }

    /// <summary>A tap on it counts.</summary>
    public bool IsAwake { get; private set; }

    /// <summary>
    /// What came so soon after the last tap was called for by that, and counts from there. So whoever taps once a second is answered, also
    /// where a page takes half of that to come.
    /// </summary>
    static double CalledFor(double cameAt) => IsCalled(cameAt) ? Touch.Tapped : cameAt;

    static bool IsCalled(double cameAt) => Touch.Tapped <= cameAt && cameAt < Touch.Tapped + Thought
        && (cameAt < s_led || s_led < Touch.Tapped) && !IsSurprise(cameAt);

    /// <summary>Seconds until what comes now can have been read.</summary>
    public static float UntilRead => (float)(CalledFor(Loop.RealTime) + Reading - Loop.RealTime);

    /// <summary>This place has become free. What lies there needs a thought, be it free, and wherever the finger comes from.</summary>
    public static void Uncover(Rect place) => Note(place, Loop.RealTime, isUncovered: true);

    static void Note(Rect place, double thinksFrom, bool isUncovered = false) =>
        s_news.Add((place, Loop.RealTime, thinksFrom, isUncovered));

    /// <summary>The player is led somewhere. What comes there and puts something at stake needs a thought in any place.</summary>
    public static void Lead() => s_led = Loop.RealTime;

    /// <summary>It came there a moment ago.</summary>
    internal static bool IsLedTo(double shownAt) => shownAt >= s_led && Loop.RealTime < s_led + Thought;

    /// <summary>What comes now comes by itself. Until it can have been seen, touches are meant for what lies below.</summary>
    public static void Surprise() => s_surprise = (Loop.RealTime, Loop.RealTime + Thought);

    internal static bool IsUnseen(double shownAt) => Loop.RealTime < shownAt + Glance && IsSurprise(shownAt);

    static bool IsSurprise(double cameAt) => s_surprise.From <= cameAt && cameAt < s_surprise.To;

    internal static void Reset()
    {
        s_news.Clear();
        (s_led, s_surprise) = (double.NegativeInfinity, default);
    }

    public void Look(Vector2 point)
    {
        var touched = Find(point);
        var (under, list) = (Clickable(touched), ListOf(touched));
        if (under != Under) Meet(under, list, point);
        var stake = Under.IsAlive() ? Under.Stake : Stake.None;
        // The same button now does something else, as a tab that has opened.
        if (stake != _stake) Note(Around(point), CalledFor(Loop.RealTime));
        (_stake, _last, _list, _offset) = (stake, point, list, list?.Offset ?? 0);

        double shown = ShownAt(Under, out _wantsReading), cameAt = double.NegativeInfinity, thinksFrom = cameAt;
        for (int i = s_news.Count - 1; i >= 0; i--)
        {
            var news = s_news[i];
            bool isHere = news.Place.Contains(point);
            // A finger that has gone elsewhere needs neither glance nor thought: it went there for what is there.
            if (!isHere && !news.IsUncovered || Loop.RealTime >= Math.Max(news.At, news.ThinksFrom) + Thought) s_news.RemoveAt(i);
            if (!isHere) continue;
            cameAt = Math.Max(cameAt, news.At);
            if (stake != Stake.None) thinksFrom = Math.Max(thinksFrom, news.ThinksFrom);
            // What is free is thought about anew only once.
            else if (news.IsUncovered) thinksFrom = Math.Max(thinksFrom, Math.Min(news.ThinksFrom, news.At + Thought));
        }
        if (stake == Stake.Much && IsLedTo(shown)) thinksFrom = Math.Max(thinksFrom, s_led);
        bool isAsleep = Loop.RealTime < thinksFrom + Thought || _wantsReading && Loop.RealTime < CalledFor(shown) + Reading;
        // Who has called a page himself, and goes on to another place in it, knows what lies there.
        IsAwake = !isAsleep && Loop.RealTime >= (IsCalled(shown) ? cameAt : Math.Max(cameAt, shown)) + Glance;
        if (isAsleep != _isAsleep) ShowAsleep(isAsleep);
    }

    /// <summary>A finger that is still there has not come from elsewhere.</summary>
    static Rect Around(Vector2 point) => Rect.Around(point, 2 * SamePlace, 2 * SamePlace);

    void Meet(Widget? under, ScrollView? list, Vector2 point)
    {
        // Where what was there is there still, the finger has left it, or has scrolled. Else this has come by itself.
        bool hasLeft = (point - _last).Length() > SamePlace || point != _last && Clickable(Find(_last)) == Under
            || list != null && list == _list && list.Offset != _offset && (Under == null || Under.IsAlive());
        if (_isAsleep) ShowAsleep(false);
        if (Under.IsAlive()) Under.OnHover(false);
        (Under, _stake) = (under, under?.Stake ?? Stake.None);
        under?.OnHover(true);
        if (!hasLeft) Note(Around(point), _stake == Stake.Window && !_wantsReading ? ShownAt(under, out _) : CalledFor(Loop.RealTime), _wantsReading);
    }

    /// <summary>A tap there. One that comes too early has to be thought about anew.</summary>
    /// <returns>It counts.</returns>
    internal bool Takes(Vector2 point)
    {
        s_surprise.To = Math.Min(s_surprise.To, Loop.RealTime);
        for (int i = 0; i < s_news.Count && !IsAwake; i++)
            if (Loop.RealTime < s_news[i].ThinksFrom + Thought && s_news[i].Place.Contains(point))
                s_news[i] = s_news[i] with { ThinksFrom = Loop.RealTime };
        return IsAwake;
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
            shown = Math.Max(shown, widget.ReadableSince);
            wantsReading |= widget.WantsReading;
        }
        return shown;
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
