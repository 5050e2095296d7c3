using Campaign;

namespace Tutorial;

/// <summary>Maren, who gives the lessons, says one text while the game goes on. A tap on her or her speech bubble sends her away.</summary>
public sealed class ActivityTutorialDialog : Activity
{
    /// <summary>Seconds that her words stay: to notice them, for each letter, at least, and at most.</summary>
    const float Noticed = 2, Letter = 0.08f, Shortest = 5, Longest = 9;
    /// <summary>Seconds for her to rise, until her light and her words appear, and for these to grow.</summary>
    const float Rising = 0.35f, LightComes = 0.18f, WordsCome = 0.25f, Growing = 0.15f;
    const float Sinking = 0.2f, Fading = 0.1f;
    const float Light = 620;
    /// <summary>Offset from her feet to her lantern.</summary>
    static readonly Vector2 s_lantern = new(165, 390);

    readonly TaskCompletionSource<bool> _end = new();
    readonly Button _words = new() { Stake = Stake.Words }, _maren = new() { Stake = Stake.Words };
    readonly Image _light = new("fx/glow") { Tint = Palette.Accent.Fade(0.55f), Alpha = 0 };
    readonly Image _frame = new("ui/cell-select") { Visible = false };
    /// <summary>Clips her to the road, or to the area above the edge that she looks over.</summary>
    readonly Widget _sight = new() { Clips = true, IsShown = false };
    /// <summary>Hides the page's heading while her words lie over it.</summary>
    readonly Image _cloth = new() { Tint = Palette.Panel, Alpha = 0 };
    Widget? _target;
    Vector2 _window, _corner;
    float _seconds, _spoken, _risen;
    bool _isHeard, _isOver;

    public Standing Place { get; private set; } = null!;
    /// <summary>In pixels, since the letters depend on them.</summary>
    static Vector2 WindowSize => Boot.Application.Canvas.Size * Boot.Application.Canvas.PixelsPerUnit;

    /// <summary>Completes when she has gone, and returns whether she was heard.</summary>
    public Task<bool> Gone => _end.Task;

    protected internal override ViewAnimation Animation => ViewAnimation.None;

    public override Task Initialize(object?[] args)
    {
        string text = args.FirstOrDefault() as string ?? "";
        var about = args.OfType<Widget>().ToList();
        (_target, _window) = (about.FirstOrDefault(), WindowSize);
        Follow(isOn: true);
        _seconds = Math.Clamp(Noticed + Letter * text.Length, Shortest, Longest);
        var bubble = new Bubble(text, 36, align: Align.Left);
        Place = Standing.Find(bubble, about);

        var (figure, words, isMirrored, road) = Place;
        if (road == null) Add(_sight.Fill(bottom: figure.Bottom));
        else
        {
            road.Add(_sight.Fill()).Object.SiblingIndex = 1;
            // A boss fight needs the road for itself.
            this.Sub<FightBossMessage>(MessageId.campaign_fight_boss, _ => End());
        }
        var feet = new Vector2(isMirrored ? figure.Width - Standing.Feet : Standing.Feet, figure.Height - Standing.Height);
        _corner = new Vector2(figure.Left, figure.Bottom) - new Vector2(_sight.CanvasRect.Left, _sight.CanvasRect.Bottom);
        var lantern = _corner + feet + (isMirrored ? s_lantern with { X = -s_lantern.X } : s_lantern);
        _sight.Add(_light.Anchored(0, 0, Light, Light, lantern.X, lantern.Y));
        _maren.Pivot = default;
        _sight.Add(_maren.Anchored(0, 0, figure.Width, figure.Height));
        _maren.Add(new FigureImage("hero_102") { Zoom = Standing.Zoom, FacesLeft = isMirrored }.Anchored(0, 0, 0, 0, feet.X, feet.Y));

        if (Place.HidesHeading) Add(_cloth.Across(904, 82, 8, 8));
        (bubble.IsFromRight, bubble.IsFromAbove) = (isMirrored, Place.IsAbove);
        _words.Pivot = new Vector2(isMirrored ? 1 : 0, Place.IsAbove ? 0.9f : 0.1f);
        var tip = new Vector2(words.Left, words.Bottom) + words.Size * _words.Pivot;
        Add(_words.Anchored(0, 0, words.Width, words.Height, tip.X, tip.Y).Named("words")).Add(bubble.Fill());
        Add(_frame.Anchored(0, 0, 0, 0)).TakesTouches = false;
        return Task.CompletedTask;
    }

    public override Task WillShow(object?[] args) => Painter.Ready(_sight);

    public override void DidShow(object?[] args)
    {
        _sight.IsShown = true;
        UIService.Words = _words;
        Touch.Back += EndHeard;
        Tween.Run(_maren, "rise", Rising, Rise);
        Tween.Run(_light, "fade", Growing, t => _light.Alpha = _cloth.Alpha = t, delay: LightComes);
        _words.PopIn(WordsCome, Growing);
        if (_target == null) return;
        this.After("points", Rising, () =>
        {
            _frame.Visible = true;
            TutorialHand.PointBrieflyAt(_target);
        });
    }

    /// <param name="part">Share of her way up from below the edge.</param>
    void Rise(float part)
    {
        _risen = part;
        _maren.AnchoredPosition = _corner - new Vector2(0, (_corner.Y + Place.Figure.Height) * (1 - part));
    }

    public override async Task WillHide(object?[] args)
    {
        TakesTouches = _sight.TakesTouches = false;
        Attention.RememberGone(_words);
        // On the road she stands behind all buttons, so none can appear in her place.
        if (Place.Road == null) Attention.RememberGone(_maren);
        TutorialHand.Hide(_target);
        Tween.Run(this, "fade", Fading, t => Alpha = _light.Alpha = 1 - t);
        float risen = _risen;
        await Tween.Run(_maren, "rise", Sinking, t => Rise(risen * (1 - t))).Done();
    }

    protected override void OnCreated()
    {
        _maren.OnClick += EndHeard;
        _words.OnClick += EndHeard;
        this.Sub<bool>(MessageId.on_in_main_menu, _ => End());
        this.Sub<TutorialMessageId, SheetType>(TutorialMessageId.sheet_opened, _ => End());
        this.Sub<TutorialMessageId, string>(TutorialMessageId.view_opened, _ => End());
    }

    protected override void OnDestroyed()
    {
        Touch.Back -= EndHeard;
        Follow(isOn: false);
        _sight.Object.Destroy();
        _end.TrySetResult(_isHeard);
    }

    /// <summary>Counts her words as heard once the player uses the widget that they are about.</summary>
    void Follow(bool isOn)
    {
        foreach (var part in _target?.Object.GetAllInChildren<Widget>() ?? [])
            switch (part)
            {
                case Button button when isOn: button.OnClick += Understand; break;
                case Button button: button.OnClick -= Understand; break;
                case ButtonHold button when isOn: button.OnClick += Understand; break;
                case ButtonHold button: button.OnClick -= Understand; break;
            }
    }

    void Understand() => _isHeard = true;

    public void End() => _isOver = true;

    void EndHeard() => _isOver = _isHeard = true;

    protected override void OnUpdate(float seconds)
    {
        if (!IsShown || !TakesTouches) return;
        // Her time stands still while the player is away.
        if (!TutorialHelper.IsAway) _spoken += Loop.RealStep;
        bool isLost = _target != null && !(_target.IsAlive() && _target.IsWithinTouch) || _window != WindowSize;
        if (_isOver || isLost || _spoken >= _seconds)
        {
            _isHeard |= _spoken >= _seconds / 2;
            UIService.CloseActivityAsync(this).Forget();
        }
        else if (_target != null)
        {
            var place = _target.CanvasRect;
            (_frame.AnchoredPosition, _frame.SizeDelta) = (place.Center, place.Size + new Vector2(12));
        }
    }
}
