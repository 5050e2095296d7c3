namespace UI;

/// <summary>The hand that shows the player what to tap. It follows its target, and touches pass through it.</summary>
public sealed class TutorialHand : Widget, IFindable
{
    const float Width = 190;
    /// <summary>Seconds for which a hint lasts.</summary>
    const float Moment = 3;
    /// <summary>Seconds until the hand points at the same widget again. They double each time.</summary>
    const float Returns = 7;
    /// <summary>Seconds between two taps of the hand.</summary>
    const float Beat = 0.8f;
    /// <summary>Seconds for which the hand moves down in a tap.</summary>
    const float Down = 0.1f;
    /// <summary>Seconds for which the hand moves back after a tap.</summary>
    const float Back = 0.25f;
    /// <summary>Distance that the hand moves in a tap.</summary>
    const float Way = 14;
    /// <summary>First and last width of the ring that a tap leaves, and seconds until the ring has faded.</summary>
    const float Ring = 60, WidestRing = 124, RingFades = 0.5f;
    /// <summary>Offsets from the fingertip to the middle of the hand, and to the wrist.</summary>
    static readonly Vector2 s_middle = new(Width * 0.18f, Width * 0.44f), s_wrist = new(Width * 0.34f, Width * 0.66f);
    /// <summary>Room that a hand needs above or below a target's middle.</summary>
    const float RoomBelow = 150;
    /// <summary>Distance of the fingertip inside the target's edge.</summary>
    const float TipInside = 16;
    /// <summary>For a hand from above: distance of the fingertip beside the target's middle.</summary>
    const float Aside = 24;
    /// <summary>Target height above which a hand from below points at the middle, not at the edge.</summary>
    const float Picture = 180;
    /// <summary>Degrees by which a hand from the side is turned, so that the finger lies flat.</summary>
    const float Flat = 108;
    /// <summary>For a hand from the side: distance of the fingertip from the target's top, which leaves tab names readable.</summary>
    const float BelowTop = 31;

    readonly Image _picture, _ring;
    Widget? _target, _way;
    /// <summary>Side from which the hand reaches: X is -1 for the left and 1 for the right, Y 1 for above, -1 for below, otherwise 0.</summary>
    Vector2 _reach;
    float _secondsLeft, _rests;
    double _returns;

    public TutorialHand()
    {
        TakesTouches = false;
        this.Anchored(0, 0, Width, Width);
        _ring = Add(new Image("fx/ring") { Tint = Palette.Accent }.Sized(WidestRing, WidestRing));
        _picture = Add(new Image("ui/hand") { KeepShape = true }.Fill());
    }

    /// <summary>The widget that the hand points at.</summary>
    public static Widget? Target => Hand is { Visible: true } hand ? hand._target : null;

    /// <summary>Area that the hand covers when it points at a widget.</summary>
    public static Rect PlaceAt(Widget target) => PlaceAt(target, ReachTo(target));

    /// <summary>Finds the first widget with this name that would react to a tap now.</summary>
    /// <param name="place">View, parents if needed, and name of the widget: "sheet_pet/cell_3/upgrade".</param>
    public static Widget? FindUsable(string place)
    {
        string[] names = place.Split('/');
        var view = Scene.FindAll<View>().LastOrDefault(open => open.ResourcePath == names[0] && open.Object.ActiveInHierarchy);
        IEnumerable<Widget> parts = view == null ? [] : [view];
        foreach (string name in names[1..])
            parts = parts.SelectMany(part => part.Object.GetAllInChildren<Widget>(alsoInactive: false))
                .Where(part => part.Object.Name == name);
        return parts.FirstOrDefault(part => part is { IsWithinTouch: true } and not Button { Interactable: false }
            // A tap on the open tab would close it.
            && !(part is MenuButtonUI tab && tab.IsButtonActive()));
    }

    /// <summary>Points at a widget until the time is over, the widget disappears or the hand is hidden.</summary>
    public static void PointAt(Widget target, float seconds = float.PositiveInfinity)
    {
        if (Hand is not { } hand || target is IPriced { IsPayable: false }) return;
        (hand._target, hand._reach, hand._secondsLeft) = (target, ReachTo(target), seconds);
        hand.Visible = true;
        hand.Follow();
    }

    public static void PointBrieflyAt(Widget target) => PointAt(target, Moment);

    /// <summary>Points at the next widget on the player's way. Call this regularly: the hand points at the same widget less and less often.</summary>
    public static void ShowWay(Widget? way)
    {
        if (Hand is not { } hand || way == null) return;
        if (way != hand._way) (hand._way, hand._returns, hand._rests) = (way, 0, Returns);
        if (Loop.RealTime < hand._returns || Target is { IsWithinTouch: true } other && other != way) return;
        PointBrieflyAt(way);
        if (Target == way) (hand._returns, hand._rests) = (Loop.RealTime + hand._rests, 2 * hand._rests);
    }

    /// <summary>Points at a widget of a view that has just opened, if that view covers the hand's target.</summary>
    public static void MoveToNext(Widget next)
    {
        if (Target is { IsWithinTouch: false }) PointBrieflyAt(next);
    }

    public static void Hide()
    {
        if (Hand is { } hand) hand.Visible = false;
    }

    public static void Hide(Widget? target)
    {
        if (target != null && Target == target) Hide();
    }

    static TutorialHand? Hand => Scene.Find<TutorialHand>(alsoInactive: true);

    protected override void OnUpdate(float seconds)
    {
        _secondsLeft -= Loop.RealStep;
        Follow();
    }

    void Follow()
    {
        if (_secondsLeft <= 0 || !_target.IsAlive() || !_target.Object.ActiveInHierarchy || _target is IPriced { IsPayable: false })
        {
            Visible = false;
            return;
        }
        // A view that opens over the target hides the hand, too.
        _picture.Visible = _ring.Visible = _target.IsWithinTouch;
        var tip = TipAt(_target, _reach);
        float time = (float)(Loop.RealTime % Beat), press = time < Down ? time / Down : Math.Max(0, 1 - (time - Down) / Back);
        float away = Way * (1 - press);
        (_picture.Object.Rotation, _picture.FlipX) = PoseOf(_reach);
        AnchoredPosition = tip + FromTip(_reach, s_middle + new Vector2(away / 2, away));
        float spread = Math.Clamp((time - Down) / RingFades, 0, 1);
        _ring.AnchoredPosition = tip - AnchoredPosition;
        _ring.Object.Scale = new Vector2((Ring + (WidestRing - Ring) * spread) / WidestRing);
        _ring.Alpha = time < Down ? 0 : 1 - spread;
    }

    static Rect PlaceAt(Widget target, Vector2 reach) => Rect.Around(TipAt(target, reach) + FromTip(reach, s_middle), Width, Width);

    /// <summary>In the picture, the finger points up and a little to the left.</summary>
    static (float Turn, bool IsFlipped) PoseOf(Vector2 reach) =>
        reach.Y == 0 ? (reach.X * Flat, reach.X > 0) : (reach.Y > 0 ? 180 : 0, reach.X == reach.Y);

    /// <summary>Turns an offset from the fingertip in the picture (to the right and down) into one on the canvas.</summary>
    static Vector2 FromTip(Vector2 reach, Vector2 way)
    {
        var (turn, isFlipped) = PoseOf(reach);
        return Vector2.Transform(new(isFlipped ? -way.X : way.X, -way.Y), Matrix3x2.CreateRotation(turn * MathF.PI / 180));
    }

    /// <summary>Point that the fingertip touches. In the middle of a button the hand would cover the price.</summary>
    static Vector2 TipAt(Widget target, Vector2 reach)
    {
        var place = target.CanvasRect;
        if (reach.Y == 0) return new(place.Center.X + reach.X * (place.Width / 2 - TipInside), place.Top - BelowTop);
        if (reach.Y > 0) return new(place.Center.X + reach.X * Aside, place.Top - TipInside);
        return place.Center with { Y = place.Height > Picture ? place.Center.Y : place.Bottom + TipInside };
    }

    /// <summary>
    /// Finds the side from which the hand reaches for the target, without leaving the window or covering a price, another button or a speech bubble.
    /// </summary>
    static Vector2 ReachTo(Widget target)
    {
        var middle = target.CanvasRect.Center;
        var (isLow, isHigh) = (middle.Y < RoomBelow, Boot.Application.Canvas.Size.Y - middle.Y < RoomBelow);
        int up = isLow || target is CostButton ? 1 : -1;
        int right = middle.X > (up > 0 ? Width * 0.7f : Canvas.Width * 0.75f) ? -1 : 1;
        Vector2[] sides = [new(right, up), new(-right, up)];
        if (target is not CostButton) sides = [.. sides, new(right, -up), new(-right, -up)];
        if (isLow || isHigh || target is IFeaturePlace or QuestLine) sides = [new(-1, 0), new(1, 0), .. sides];
        return sides.FirstOrDefault(reach => IsClear(target, reach), new(right, up));
    }

    static bool IsClear(Widget target, Vector2 reach)
    {
        var window = Boot.Application.Canvas;
        float upright = reach.Y == 0 ? 0 : Width / 2;
        var place = PlaceAt(target, reach);
        if (!window.Rect.Inflate(-Width / 2, -upright).Contains(place.Center)) return false;
        if (UIService.Words is { } words && !words.CanvasRect.Intersect(place).IsEmpty) return false;
        var covered = window.FindTouched(TipAt(target, reach) + FromTip(reach, s_wrist));
        while (covered is not (null or BaseButtonUI)) covered = covered.Parent;
        // A hand from the side may lie over the next tab, whose name stays readable.
        return covered == null || covered == target || covered is MenuButtonUI && reach.Y == 0;
    }
}
