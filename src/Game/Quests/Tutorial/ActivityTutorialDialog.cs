namespace Tutorial;

/// <summary>
/// Maren looks in and says one thing. All else is dark but what she speaks of, which can be tapped as if she were not there, unless the
/// player cannot pay it; a tap anywhere else only ends it.
/// </summary>
public sealed class ActivityTutorialDialog : Activity
{
    /// <summary>She stands on the window's lower edge, or looks over the brass edge of the cloth.</summary>
    const float Standing = Canvas.Height, Edge = 886;
    /// <summary>Other counters where she may be.</summary>
    static readonly float[] s_edges = [786, 986, 1086, 1236, 1336, 1436, 1536];
    /// <summary>What is seen of her, and of her words beside her.</summary>
    const float Wide = 404, High = 600, FeetBelow = 110, WordsWide = 644, WordsHigh = 290;
    /// <summary>How much the widest window shows on the left of a drawing.</summary>
    const float Beside = 2400;
    const float Rise = 200, Rising = 0.2f, Growing = 0.12f;
    /// <summary>Seconds in which it is meant for her or her words once they have gone, so many more if it taps on, and how near that is.</summary>
    const float Parting = 1, TappingOn = 1.5f, SamePlace = 60;
    /// <summary>Seconds in which a calm tap elsewhere was not meant to end her: its finger was on the way before she was noticed.</summary>
    const float Noticed = 1.6f;
    /// <summary>Seconds between two looks whether a press that was on was only a tap.</summary>
    const float LooksEvery = 0.05f;
    /// <summary>What is smaller has no ground of its own, and gets a frame.</summary>
    const float Small = 260;

    readonly Widget _light, _stage;
    readonly Image _words = new Image("ui/bubble") { Pivot = new(0, 0.1f) }.Named("words");
    readonly Image _frame = new("ui/cell-select");
    readonly Button[] _around = [new(), new(), new(), new()];
    Widget? _target;
    Action<bool>? _closed;
    Rect _lit;
    (Rect, bool, bool, float) _laid;
    /// <summary>What she and her words cover.</summary>
    Rect[] _places = [];
    /// <summary>She is seen, and can have been read.</summary>
    bool _isSeen, _isRead;
    bool _isUsable;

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
        float edge = FindEdge();
        _places = PlacesAt(edge);
        _light.Visible = _target != null;
        if (_target != null)
        {
            Add(new Echo(_target)).Object.SiblingIndex = _stage.Object.SiblingIndex;
            Add(_frame.Anchored(0, 0, 0, 0)).TakesTouches = false;
            _frame.Object.SiblingIndex = _stage.Object.SiblingIndex;
        }
        LightUp();
        BuildStage(args.FirstOrDefault() as string ?? "", edge);
        return Task.CompletedTask;
    }

    /// <summary>
    /// Where she covers neither what she speaks of nor what costs something: so far below the window's upper edge is her counter, or else
    /// she stands on the lower one.
    /// </summary>
    float FindEdge()
    {
        var window = Boot.Application.Canvas.Rect;
        float[] edges = [Standing, Edge, .. s_edges];
        if (_target?.CanvasRect.Center.Y < window.Center.Y) Array.Reverse(edges, 0, 2);
        Rect[] target = _target != null ? [_target.CanvasRect, TutorialHand.PlaceAt(_target)] : [];
        Rect[] prices = [.. Boot.Application.Canvas.Object.GetAllInChildren<Widget>(alsoInactive: false)
            .FindAll(widget => widget is IPriced { IsInCoins: false } && widget.IsWithinTouch).Select(price => price.CanvasRect)];
        return FirstFree([.. target, .. prices]) ?? FirstFree(target) ?? Standing;

        float? FirstFree(Rect[] kept)
        {
            foreach (float edge in edges)
                if (!Array.Exists(PlacesAt(edge), hers => Array.Exists(kept, place => !place.Intersect(hers).IsEmpty))) return edge;
            return null;
        }
    }

    /// <summary>What she and her words cover at that edge.</summary>
    static Rect[] PlacesAt(float edge)
    {
        var window = Boot.Application.Canvas.Rect;
        var corner = new Vector2(window.Center.X - Canvas.Width / 2, edge == Standing ? 0 : window.Top - edge);
        return [new(corner.X, corner.Y, Wide, High), new(corner.X + Wide, corner.Y + WordsAbove(edge) - WordsHigh, WordsWide, WordsHigh)];
    }

    static float WordsAbove(float edge) => edge == Standing ? 440 : 736;

    void BuildStage(string content, float edge)
    {
        bool isAbove = edge != Standing;
        float feet = edge + FeetBelow;
        // A column as wide as a drawing, on the edge of the window at which she is.
        _stage.Anchored(0.5f, isAbove ? 1 : 0, Canvas.Width, Canvas.Height, 0, Canvas.Height / 2 * (isAbove ? -1 : 1));
        var window = _stage.Add(new Widget { Clips = isAbove }.At(-400, 0, Canvas.Width + 800, edge));
        var maren = window.Add(new Widget().Fill());
        maren.Add(Pieces.Glow(400 + 330, feet - 430, 620, Palette.Accent.Fade(0.45f)));
        maren.Add(new FigureImage("hero_102") { Zoom = 2.05f }.StandAt(400 + 186, feet));
        Tween.Run(maren, "rise", Rising, t => maren.AnchoredPosition = new Vector2(0, Rise * (t - 1)), realTime: true);

        if (isAbove && !(edge == Edge && HasCloth))
        {
            var plank = _stage.Add(new Plank().At(-Beside, edge - 8, Beside + 560, 34));
            plank.Add(new Image { Tint = Palette.Ink }.Anchored(1, 0.5f, 5, 39, 2, 2));
        }

        _stage.Add(_words.At(Wide, edge - WordsAbove(edge), WordsWide, WordsHigh));
        var style = new TextStyle(40, Weight.SemiBold, Palette.OnGold);
        _words.Add(new Label(style, content) { Wraps = true, Across = Across.Top }.Fill(74, 40, 40, 30));
        var arrow = _words.Add(new Image("icons/arrow").Anchored(1, 0, 56, 56, -36, 34));
        // They grow out of nothing, and would be drawn for that size first.
        foreach (var picture in new[] { _words, arrow }) picture.Sprite?.Prepare();
        _words.PopIn(Rising, Growing);
    }

    /// <summary>The battle is in sight above the brass edge. Elsewhere she leans on a counter.</summary>
    static bool HasCloth => !UIService.IsInRoom && UIService.GetModalCountActive() == 0
        && ManagerModeBase.Instance?.gameplayMode == GameplayMode.campaign;

    protected override void OnCreated()
    {
        Touch.Down += OnDown;
        Touch.Back += Leave;
    }

    protected override void OnDestroyed()
    {
        Touch.Down -= OnDown;
        Touch.Back -= Leave;
        Tell(isHeard: false);
    }

    /// <summary>Whoever taps what is in the light uses it, and has understood.</summary>
    void OnDown(Vector2 point)
    {
        if (!Touch.IsStray && UsesLit(point)) Close(isHeard: true);
    }

    /// <summary>Until then a finger was still meant for the game: it trains on below her. Whoever does so for longer hears her later.</summary>
    void BeRead()
    {
        if (!Touch.IsHeld || Touch.IsStray) _isRead = true;
        else if (Touch.IsHeldOn) Close(isHeard: _lit.Contains(Touch.Start));
        // A mere tap is over at once, and no reason to begin anew.
        else this.After("read", LooksEvery, BeRead);
    }

    void End()
    {
        if (!_isSeen) return;
        var touched = Touch.Start;
        // Who has tapped her words away did not see what costs something below them.
        Touch.Overlook(Parting, (_, point) => IsHers(point) || (point - touched).Length() < SamePlace, longer: TappingOn, calmly: Parting,
            evenCoins: true);
        Leave();
    }

    /// <summary>By a key no finger is on its way.</summary>
    void Leave()
    {
        if (_isSeen) Close(isHeard: true);
    }

    bool IsHers(Vector2 point) => Array.Exists(_places, hers => hers.Contains(point));
    bool UsesLit(Vector2 point) => _isUsable && _lit.Contains(point);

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
        if (!IsShown) return;
        if (!_isSeen)
        {
            _isSeen = true;
            Touch.OverlookUnread(this, UsesLit);
            var before = Touch.Start;
            Touch.Overlook(Noticed, (_, point) => this.IsAlive() && !IsHers(point) && !UsesLit(point) && (point - before).Length() >= SamePlace);
            this.After("read", Touch.Unread, BeRead);
        }
        if (_isRead && Touch.IsHeldOn)
        {
            End();
            return;
        }
        // Behind her the fight goes on, and asks for the hand as well.
        if (_target != null && TutorialHand.Target != _target) TutorialHand.PointAt(_target);
        // What has no price is so at once: it was there before she came.
        _isUsable = _target != null && !IsTooDear && (_isRead || _target is not ICostly);
        LightUp();
    }

    /// <summary>Leaves free what it is about, wherever that has moved.</summary>
    void LightUp()
    {
        var all = Boot.Application.Canvas.Rect;
        _lit = _target?.CanvasRect ?? default;
        if (_laid == (_lit, _isUsable, _isRead, all.Width)) return;
        _laid = (_lit, _isUsable, _isRead, all.Width);
        _light.AnchoredPosition = _lit.Center;
        _frame.AnchoredPosition = _lit.Center;
        _frame.SizeDelta = _lit.Size + new Vector2(12);
        _frame.Visible = Math.Max(_lit.Width, _lit.Height) < Small;
        var hole = !_isRead ? all : _isUsable ? _lit : default;
        Lay(_around[0], Rect.Between(0, hole.Top, all.Width, all.Height));
        Lay(_around[1], Rect.Between(0, 0, all.Width, hole.Bottom));
        Lay(_around[2], Rect.Between(0, hole.Bottom, hole.Left, hole.Top));
        Lay(_around[3], Rect.Between(hole.Right, hole.Bottom, all.Width, hole.Top));

        static void Lay(Widget part, Rect place) => part.Anchored(0, 0, place.Width, place.Height, place.Center.X, place.Center.Y);
    }
}
