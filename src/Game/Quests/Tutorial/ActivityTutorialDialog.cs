namespace Tutorial;

/// <summary>
/// Maren looks in and says one thing. All else is dark but what she speaks of, which can be tapped as if she were not there, unless the
/// player cannot pay it; a tap anywhere else only ends it.
/// </summary>
public sealed class ActivityTutorialDialog : Activity
{
    /// <summary>Where she stands on the window's lower edge, and where she looks over the brass edge of the cloth.</summary>
    const float Feet = 2030, FeetAbove = 996, Edge = 886;
    const float BubbleTop = 1480, BubbleTopAbove = 150;
    /// <summary>How much the widest window shows on the left of a drawing.</summary>
    const float Beside = 2400;
    const float Rise = 200, Rising = 0.2f, Growing = 0.12f;
    /// <summary>Seconds in which a finger that was meant for the game does nothing.</summary>
    const float Calming = 0.35f;
    /// <summary>So many taps of a finger that is still busy with the game make it a little longer.</summary>
    const int HastyTaps = 3;
    /// <summary>What is smaller has no ground of its own, and gets a frame.</summary>
    const float Small = 260;

    readonly Widget _light, _stage;
    readonly Image _frame = new("ui/cell-select");
    readonly Button[] _around = [new(), new(), new(), new()];
    Widget? _target;
    Action<bool>? _closed;
    Rect _lit;
    (Rect, bool, float) _laid;
    bool _isCalm, _isUsable;
    double _endsFrom;
    int _hastyTaps;

    public ActivityTutorialDialog()
    {
        Add(new Image { Tint = Palette.Ink.Fade(0.72f) }.Fill(-10, -10, -10, -10));
        _light = Add(new Widget().Anchored(0, 0, 0, 0));
        _light.Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.5f) }.Sized(1040, 384));
        foreach (var part in _around) Add(part).OnClick += End;
        _stage = Add(new Widget { TakesTouches = false });
    }

    public override Task Initialize(object?[] args)
    {
        (_target, _closed) = (args.ElementAtOrDefault(1) as Widget, args.ElementAtOrDefault(2) as Action<bool>);
        // Where she leaves it to be seen.
        var window = Boot.Application.Canvas.Rect;
        bool isAbove = _target?.CanvasRect is { } there && there.Center.Y < window.Center.Y && there.Top < window.Top - Edge;
        _light.Visible = _target != null;
        if (_target != null)
        {
            Add(new Echo(_target)).Object.SiblingIndex = _stage.Object.SiblingIndex;
            Add(_frame.Anchored(0, 0, 0, 0)).TakesTouches = false;
            _frame.Object.SiblingIndex = _stage.Object.SiblingIndex;
        }
        LightUp();
        BuildStage(args.FirstOrDefault() as string ?? "", isAbove);
        return Task.CompletedTask;
    }

    void BuildStage(string content, bool isAbove)
    {
        // A column as wide as a drawing, on the edge of the window at which she is.
        _stage.Anchored(0.5f, isAbove ? 1 : 0, Canvas.Width, Canvas.Height, 0, Canvas.Height / 2 * (isAbove ? -1 : 1));
        var window = _stage.Add(new Widget { Clips = isAbove }.At(-400, 0, Canvas.Width + 800, isAbove ? Edge : Canvas.Height));
        var maren = window.Add(new Widget().Fill());
        maren.Add(Pieces.Glow(400 + 330, (isAbove ? FeetAbove : Feet) - 430, 620, Palette.Accent.Fade(0.45f)));
        maren.Add(new FigureImage("hero_102") { Zoom = 2.05f }.StandAt(400 + 186, isAbove ? FeetAbove : Feet));
        Tween.Run(maren, "rise", Rising, t => maren.AnchoredPosition = new Vector2(0, Rise * (t - 1)), realTime: true);

        if (isAbove && !HasCloth)
        {
            var counter = _stage.Add(new Plank().At(-Beside, Edge - 8, Beside + 560, 34));
            counter.Add(new Image { Tint = Palette.Ink }.Anchored(1, 0.5f, 5, 39, 2, 2));
        }

        var bubble = _stage.Add(new Image("ui/bubble") { Pivot = new(0, 0.1f) }.At(404, isAbove ? BubbleTopAbove : BubbleTop, 644, 290));
        var style = new TextStyle(40, Weight.SemiBold, Palette.OnGold);
        bubble.Add(new Label(style, content) { Wraps = true, Across = Across.Top }.Fill(74, 40, 40, 30));
        bubble.Add(new Image("icons/arrow").Anchored(1, 0, 56, 56, -36, 34));
        bubble.PopIn(Rising, Growing);
    }

    /// <summary>The battle is in sight above the brass edge. Elsewhere she leans on a counter.</summary>
    static bool HasCloth => !UIService.IsInRoom && UIService.GetModalCountActive() == 0
        && ManagerModeBase.Instance?.gameplayMode == GameplayMode.campaign;

    protected override void OnCreated()
    {
        _endsFrom = Loop.RealTime + Calming;
        Touch.Down += OnDown;
        Touch.Back += End;
    }

    protected override void OnDestroyed()
    {
        Touch.Down -= OnDown;
        Touch.Back -= End;
        Tell(isHeard: false);
    }

    /// <summary>Whoever taps what is in the light uses it, and has understood.</summary>
    void OnDown(Vector2 point)
    {
        if (!_isCalm && ++_hastyTaps <= HastyTaps) _endsFrom = Loop.RealTime + Calming;
        else if (_isUsable && _lit.Contains(point)) Close(isHeard: true);
    }

    void End()
    {
        if (_isCalm) Close(isHeard: true);
    }

    public void Close(bool isHeard)
    {
        Tell(isHeard);
        TutorialHand.Hide();
        UIService.CloseActivityAsync(this).Forget();
    }

    void Tell(bool isHeard)
    {
        var closed = _closed;
        _closed = null;
        closed?.Invoke(isHeard);
    }

    bool IsTooDear => _target is IPriced { IsPayable: false };

    protected override void OnUpdate(float seconds)
    {
        if (IsFrozen) return;
        // What it is about has gone, or something has come over it. At first that is she herself.
        if (_target != null && !(_target.IsAlive() && (!_isUsable || _target.IsWithinTouch)))
        {
            Close(isHeard: false);
            return;
        }
        // Her pictures may still be in the making.
        if (!IsShown) _endsFrom = Loop.RealTime + Calming;
        // Behind her the fight goes on, and asks for the hand as well.
        else if (_target != null && TutorialHand.Target != _target) TutorialHand.PointAt(_target);
        _isCalm = Loop.RealTime >= _endsFrom;
        _isUsable = _isCalm && _target != null && !IsTooDear;
        LightUp();
    }

    /// <summary>Leaves free what it is about, wherever that has moved.</summary>
    void LightUp()
    {
        var all = Boot.Application.Canvas.Rect;
        _lit = _target?.CanvasRect ?? default;
        if (_laid == (_lit, _isUsable, all.Width)) return;
        _laid = (_lit, _isUsable, all.Width);
        _light.AnchoredPosition = _lit.Center;
        _frame.AnchoredPosition = _lit.Center;
        _frame.SizeDelta = _lit.Size + new Vector2(12);
        _frame.Visible = Math.Max(_lit.Width, _lit.Height) < Small;
        var hole = _isUsable ? _lit : default;
        Lay(_around[0], Rect.Between(0, hole.Top, all.Width, all.Height));
        Lay(_around[1], Rect.Between(0, 0, all.Width, hole.Bottom));
        Lay(_around[2], Rect.Between(0, hole.Bottom, hole.Left, hole.Top));
        Lay(_around[3], Rect.Between(hole.Right, hole.Bottom, all.Width, hole.Top));

        static void Lay(Widget part, Rect place) => part.Anchored(0, 0, place.Width, place.Height, place.Center.X, place.Center.Y);
    }
}
