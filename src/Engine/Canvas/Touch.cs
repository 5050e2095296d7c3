using System.Numerics;

namespace Engine;

/// <summary>Turns the pointer and the keys into touches, drags and clicks of widgets.</summary>
public sealed class Touch(Canvas canvas)
{
    const float DragThreshold = 14;
    /// <summary>Two taps so soon after another, in seconds, and so near, in units, are meant for the same thing.</summary>
    public const float DoubleTap = 0.35f;
    const float SamePlace = 30;
    /// <summary>
    /// Seconds that whoever taps on has more: anywhere, on what wants to be read, on another page, on a price if he rests between his taps.
    /// </summary>
    const float Triple = 0.2f, Unnoticed = 0.5f, OtherPage = 1.6f, CalmlyCostly = 1.9f;
    /// <summary>The same on a price if he does not. Who taps on for longer than that means it.</summary>
    public const float Costly = 5;
    /// <summary>Seconds in which nobody can have read what has just come.</summary>
    public const float Unread = 1;
    /// <summary>
    /// Taps are one row until the finger pauses so many times as long as before, or for so many seconds, or goes so far away.
    /// </summary>
    const float SameRhythm = 2, Pausing = 0.95f, Nearby = 250;
    /// <summary>
    /// A finger that pauses for so many seconds is busy no longer, and has seen where it taps. For one that never does one waits so long.
    /// </summary>
    const float Rest = 0.75f, LongestWait = 5;
    /// <summary>Seconds between two looks for what has come under a finger that holds on.</summary>
    const float LooksEvery = 0.1f;
    /// <summary>A press that lasts so many seconds is no tap.</summary>
    const float Holding = 0.5f;
    /// <summary>Far from everything on the canvas.</summary>
    static readonly Vector2 s_nowhere = new(-10_000);

    static readonly List<Change> s_changes = [];
    /// <summary>Where something has gone, and from when on a price pays there.</summary>
    static readonly List<(Rect Place, double From)> s_uncovered = [];
    /// <summary>The press before. What is held renews its time.</summary>
    static (Widget? Widget, double At) s_before;
    /// <summary>When the last press ended, and how long the finger had paused before it.</summary>
    static double s_lifted, s_paused;
    /// <summary>When the last press ended that was as long as a rest, as that of a price which is held.</summary>
    static double s_held;
    /// <summary>Counts the rows of taps, and the places where the finger was.</summary>
    static int s_row, s_place;

    Widget? _pressed, _dragged, _hovered;
    Vector2 _last;
    double _looksFrom;
    bool _isDragging;
    /// <summary>The finger has come from elsewhere for this press.</summary>
    bool _isAimed;

    /// <summary>The text field that the keyboard writes into.</summary>
    public static InputField? Focus { get; internal set; }
    /// <summary>Real time at which the player last did anything.</summary>
    public static double LastUsed { get; private set; }
    /// <summary>A press is on.</summary>
    public static bool IsHeld { get; private set; }
    /// <summary>It lasts too long for a tap.</summary>
    public static bool IsHeldOn => IsHeld && Lasted >= Holding;
    /// <summary>Where the last one began.</summary>
    public static Vector2 Start { get; private set; } = s_nowhere;
    /// <summary>Seconds since the last one has ended.</summary>
    public static double Idle => IsHeld ? 0 : Loop.RealTime - s_lifted;
    /// <summary>Seconds from the press before to the one that is on, if both have met the same thing; else endless.</summary>
    public static double Pause { get; private set; } = double.PositiveInfinity;
    /// <summary>The press that is on is the second of two quick taps on the same thing.</summary>
    public static bool IsRepeated { get; private set; }
    /// <summary>The press that is on was meant for what was there before. It does nothing, or scrolls.</summary>
    public static bool IsStray { get; private set; }
    /// <summary>The pointer went down on this point of the canvas, on whatever lies there.</summary>
    public static event Action<Vector2>? Down;
    /// <summary>Escape was released.</summary>
    public static event Action? Back;
    /// <summary>A character was typed while no text field took it.</summary>
    public static event Action<char>? Typed;

    /// <summary>Told each frame, also where it rests.</summary>
    public void Move(Vector2 point)
    {
        if (IsHeld && !_isDragging && IsStill(point)) HoldOn(point);
        if (point == _last) return;
        var step = point - _last;
        _last = point;
        LastUsed = Loop.RealTime;
        if (!IsHeld)
        {
            Hover(Clickable(Find(point)));
            return;
        }
        if (!_isDragging && _dragged != null && !IsStill(point))
        {
            var follower = _dragged;
            while (follower?.Follows(point - Start) == false) follower = Draggable(follower.Parent);
            if (follower == null) return;
            (_dragged, _isDragging) = (follower, true);
            if (_pressed != _dragged) Release(point);
            if (_dragged.IsAlive()) _dragged.OnDragStart(Start);
        }
        if (_isDragging && _dragged.IsAlive()) _dragged.OnDrag(point, step);
    }

    public void Press(Vector2 point)
    {
        // The release may have gone to another program.
        LetGo();
        LastUsed = Loop.RealTime;
        if (HasPaused || (point - Start).Length() > Nearby) s_row++;
        _isAimed = (point - Start).Length() >= SamePlace;
        if (_isAimed) s_place++;
        s_paused = Idle;
        (Start, _last, _isDragging, _looksFrom) = (point, point, false, Loop.RealTime + Holding);
        var touched = Find(point);
        _pressed = Clickable(touched);
        IsStray = FindStray(_pressed, point) | IsUnread(_pressed, point);
        // A button springs all the same: nobody shall think that it is dead.
        if (IsStray && _pressed is not Button) _pressed = null;
        bool isSame = _pressed == s_before.Widget;
        Pause = isSame ? Loop.RealTime - s_before.At : double.PositiveInfinity;
        IsRepeated = isSame && Idle < DoubleTap;
        (s_before, IsHeld) = ((IsStray ? null : _pressed, Loop.RealTime), true);
        Down?.Invoke(point);
        if (Focus is { KeepsFocus: false } && touched != Focus) Focus.Leave();
        _dragged = Draggable(touched);
        _pressed?.OnTouchDown(point);
    }

    public void Lift(Vector2 point)
    {
        if (!IsHeld) return;
        if (Lasted >= Rest) s_held = Loop.RealTime;
        LastUsed = s_lifted = Loop.RealTime;
        IsHeld = false;
        if (_isDragging && _dragged.IsAlive()) _dragged.OnDragEnd(point);
        var pressed = _pressed;
        Release(point);
        // What the tap before has called may come just while the finger is down once more.
        if (IsRepeated) IsStray |= FindStray(pressed, Start);
        if (!IsStray && pressed.IsAlive() && pressed.Object.ActiveInHierarchy
            && (Clickable(Find(point)) == pressed || IsStill(point) && pressed.IsWithinTouch))
        {
            // It may put something else under the finger.
            if (pressed is Button { Closes: true })
                // What was in sight below may be meant, but whoever taps on closes no more than this.
                Overlook(DoubleTap, (other, place) => IsOther(other, place) && other is Button { Closes: true }, OtherPage, calmly: 0);
            else Overlook(DoubleTap, (other, place) => IsOther(other, place) && Idle < DoubleTap, longer: Triple);
            // Whoever has come from elsewhere to a price in plain sight means it.
            var (hasty, calm) = _isAimed && pressed is Button { IsClear: true } ? (OtherPage, 0) : (Costly, CalmlyCostly);
            Overlook(DoubleTap, (other, place) => IsOther(other, place) && IsCostly(other), longer: hasty, calmly: calm);
            pressed.OnTap(point);

            bool IsOther(Widget? other, Vector2 place) => other != pressed && (place - point).Length() < SamePlace;
        }
        (_dragged, _isDragging, Pause, IsRepeated, IsStray) = (null, false, double.PositiveInfinity, false, false);
    }

    /// <summary>What is held is held no longer, though nobody has heard of a release. That is no tap.</summary>
    public void LetGo() => Lift(s_nowhere);

    /// <summary>
    /// Something else has come under the finger, and some taps are not meant for it until there was time to see it: those do nothing.
    /// </summary>
    /// <param name="isStray">Tells them by what they would press, and where.</param>
    /// <param name="longer">
    /// So many seconds more has whoever taps on as he did before it came. Any pause ends that.
    /// </param>
    /// <param name="calmly">No more than so many if he rests between his taps, though too briefly to end it.</param>
    /// <param name="evenCoins">Not even a price in coins is paid by a tap, but whoever holds it means it.</param>
    /// <returns>Tells when that is over.</returns>
    public static Change Overlook(double seconds, Func<Widget?, Vector2, bool> isStray, double longer = 0,
        double calmly = double.PositiveInfinity, bool evenCoins = false)
    {
        double until = Loop.RealTime + seconds;
        var change = new Change(isStray, s_row, until, until + calmly, until + longer, evenCoins);
        s_changes.Add(change);
        return change;
    }

    /// <summary>This has come and wants to be read. Until it can have been, a tap neither ends it nor uses anything else.</summary>
    /// <param name="wasThere">Tells of places that look as before: whoever comes there from elsewhere means them.</param>
    public static void OverlookUnread(Widget news, Func<Vector2, bool>? wasThere = null)
    {
        var before = Start;
        Overlook(Unread, (_, point) => news.IsAlive() && (wasThere == null || !wasThere(point) || wasThere(before)), longer: Unnoticed);
    }

    /// <summary>A page has come or gone. Whoever taps on where he was does not mean what lies there now.</summary>
    /// <param name="hasGone">It has gone, and he may go back further. Nobody sends away again what he has just called.</param>
    public static void OverlookOtherPage(bool hasGone = false)
    {
        int place = s_place;
        Overlook(DoubleTap, (pressed, _) => place == s_place && !(hasGone && pressed is Button { LeadsBack: true }), OtherPage, calmly: 0);
    }

    /// <summary>What lies in that place needs a thought before a tap counts, wherever the finger comes from.</summary>
    public static void Uncover(Rect place) => s_uncovered.Add((place, Loop.RealTime + Unread));

    static bool IsUnread(Widget? pressed, Vector2 point)
    {
        for (var widget = pressed; widget != null; widget = widget.Parent)
            if (widget.WantsReading && Loop.RealTime < widget.MadeAt + Unread) return true;
        s_uncovered.RemoveAll(place => Loop.RealTime >= place.From);
        int covered = s_uncovered.FindIndex(place => place.Place.Contains(point));
        if (covered >= 0) s_uncovered[covered] = (s_uncovered[covered].Place, Loop.RealTime + Unread);
        return covered >= 0;
    }

    /// <summary>He who taps on has stopped, so that what comes now is meant for what there is now.</summary>
    /// <param name="since">One has waited for it from then on. Whoever has held a price goes on to the next one, and is not cut short there.</param>
    public static bool IsRested(double since) => !IsHeld && (Idle >= Rest || Loop.RealTime >= Math.Max(since, s_held) + LongestWait);

    /// <summary>Waits for that from now on.</summary>
    public static Task Rested(CancellationToken cancel)
    {
        double since = Loop.RealTime;
        return Wait.Until(() => IsRested(since), cancel);
    }

    public void Wheel(Vector2 point, float steps)
    {
        LastUsed = Loop.RealTime;
        for (var widget = Find(point); widget != null; widget = widget.Parent)
            if (widget.OnWheel(steps)) return;
    }

    public static void GoBack()
    {
        LastUsed = Loop.RealTime;
        if (Focus is { KeepsFocus: false }) Focus.Leave();
        else Back?.Invoke();
    }

    public static void Type(char character)
    {
        if (Focus != null) Focus.Type(character);
        else Typed?.Invoke(character);
    }

    /// <summary>What is held has just done its work once more.</summary>
    public static void PressedOn() => s_before.At = Loop.RealTime;

    public static void KeyUsed() => LastUsed = Loop.RealTime;

    /// <summary>A whole tap, for tests and the headless player.</summary>
    public void Tap(Vector2 point)
    {
        Press(point);
        Lift(point);
    }

    internal static void Reset()
    {
        (Focus, Down, Back, Typed, LastUsed, s_before) = (null, null, null, null, 0, default);
        (s_lifted, s_paused, s_held, s_row, s_place, Start) = (0, 0, 0, 0, 0, s_nowhere);
        (Pause, IsRepeated, IsStray, IsHeld) = (double.PositiveInfinity, false, false, false);
        s_changes.Clear();
        s_uncovered.Clear();
    }

    Widget? Find(Vector2 point)
    {
        canvas.LayoutNow();
        return canvas.FindTouched(point);
    }

    void Hover(Widget? widget)
    {
        if (widget == _hovered) return;
        if (_hovered.IsAlive()) _hovered.OnHover(false);
        _hovered = widget;
        widget?.OnHover(true);
    }

    void Release(Vector2 point)
    {
        if (_pressed.IsAlive()) _pressed.OnTouchUp(point);
        _pressed = null;
    }

    /// <summary>What was pressed does nothing, or has gone and uncovered a harmless price: whoever still holds that buys from now on.</summary>
    void HoldOn(Vector2 point)
    {
        if (!IsStray && _pressed.IsAlive() || Loop.RealTime < _looksFrom) return;
        _looksFrom = Loop.RealTime + LooksEvery;
        if (Clickable(Find(point)) is not { } price || !IsHarmless(price)) return;
        Release(point);
        (_pressed, _dragged, IsStray) = (price, Draggable(price), false);
        price.OnTouchDown(point);
    }

    /// <summary>For so many seconds the press is on.</summary>
    static double Lasted => Loop.RealTime - s_lifted - s_paused;

    /// <summary>The next press begins another row of taps.</summary>
    static bool HasPaused => Idle > Math.Clamp(s_paused * SameRhythm, DoubleTap, Pausing);

    static bool FindStray(Widget? pressed, Vector2 point)
    {
        s_changes.RemoveAll(change => change.IsOver);
        bool isHarmless = IsHarmless(pressed);
        var meant = s_changes.FindAll(change => (change.EvenCoins || !isHarmless) && change.IsStray(pressed, point));
        // Whoever has begun too early and taps on has not seen it either.
        meant.ForEach(change => change.Row = s_row);
        return meant.Count > 0;
    }

    /// <summary>The nearest part that knows of a price.</summary>
    static ICostly? CostOf(Widget? widget)
    {
        while (widget is not (ICostly or null)) widget = widget.Parent;
        return widget as ICostly;
    }

    static bool IsCostly(Widget? widget) => CostOf(widget) is { IsCostly: true };

    /// <summary>What it costs comes back by itself, so that is bought also by who may have meant something else.</summary>
    static bool IsHarmless(Widget? widget) => CostOf(widget) is { IsCostly: false };

    /// <summary>The finger is where it went down. What shrinks or moves under it has been tapped all the same.</summary>
    bool IsStill(Vector2 point) => (point - Start).Length() <= DragThreshold;

    static Widget? Clickable(Widget? widget)
    {
        while (widget is { TakesClicks: false }) widget = widget.Parent;
        return widget;
    }

    static Widget? Draggable(Widget? widget)
    {
        while (widget is { TakesDrags: false } || IsStray && widget is not (ScrollView or null)) widget = widget!.Parent;
        return widget;
    }

    /// <param name="Until">For everybody.</param>
    /// <param name="Calmly">For whoever rests between his taps.</param>
    /// <param name="Latest">For whoever is still in the row of taps that was on when it came, or that began before everybody could see it.</param>
    public sealed record Change(Func<Widget?, Vector2, bool> IsStray, int Row, double Until, double Calmly, double Latest, bool EvenCoins)
    {
        public int Row { get; internal set; } = Row;
        /// <summary>A tap counts again.</summary>
        public bool IsOver => Loop.RealTime >= Latest
            || Loop.RealTime >= Until && (Row != s_row || HasPaused || Loop.RealTime >= Calmly && Idle >= Rest);
    }
}

/// <summary>What a tap may cost something.</summary>
public interface ICostly
{
    /// <summary>On for what does not come back, off for what does by itself, and null where a tap is free.</summary>
    bool? IsCostly { get; }
}
