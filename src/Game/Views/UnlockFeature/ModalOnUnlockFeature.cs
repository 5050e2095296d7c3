/*
 * Plays the announcement of a feature in a fixed order. Initialize fills in picture and texts and
 * looks for the feature's widget on the main screen; after entering, the locked picture shakes,
 * then Open reveals it, drops the lock and enables taps. If a widget was found, a trail of sparks
 * leads to it, and a button of the modal lies over it. Leaving by another tap lets the picture fly
 * there first. Without a widget, trail, button and flight are left out.
 */
namespace UnlockFeature;

/// <summary>
/// Announces a new feature, and points at its button on the main screen. A tap on that button opens the feature; any other tap closes the modal.
/// </summary>
public sealed class ModalOnUnlockFeature : StageFrame
{
    const float ThingY = 640, LockY = 1108, Halo = 280, Shaking = 0.3f, Dropping = 0.25f, Flight = 0.4f, Aside = 24;
    const int Sparks = 6;
    static readonly Color s_dark = Palette.Ink.Fade(0.75f);
    static readonly Sprite s_openLock = Art.Sprite("ui/lock-open");

    /// <summary>
    /// X and Y are a star's centre. Open subtracts half the size, so the first one is placed at
    /// 309, 279.
    /// </summary>
    static readonly (float X, float Y, float Size)[] s_stars =
        [(330, 300, 42), (740, 250, 42), (850, 360, 64), (210, 420, 76), (900, 760, 84), (180, 830, 50)];

    readonly Image _thing, _lock;
    /// <summary>Parts of the way to the feature's widget. 0 is the way's beginning, 1 its end.</summary>
    readonly List<(Widget Part, float Share)> _way = [];
    readonly Sign _sign = new("", 116, 500);
    readonly Label _line = Pieces.Text(Styles.OnBattle with { Size = 40 }, align: Align.Center);
    FeatureType _feature;
    /// <summary>
    /// Distance of the picture's middle from the top. MakeRoomFor may lower it, and HangUpLock
    /// starts from it, so both must use this field and not the constant.
    /// </summary>
    float _thingY = ThingY;

    public ModalOnUnlockFeature() : base(Palette.Accent, ThingY)
    {
        Light.Anchored(0.5f, 1, 1900, 1900, 0, -ThingY);
        Light.Visible = _line.Visible = _sign.Visible = false;
        _thing = Stage.Add(new Image { KeepShape = true, Tint = s_dark });
        Stage.Add(_sign.Tied(0.5f, 1, 0, -998));
        Stage.Add(_line.Anchored(0.5f, 1, 1000, 60, 0, -1222));
        _lock = Stage.Add(new Image("icons/lock") { KeepShape = true }.Anchored(0.5f, 1, 190, 190, 0, -ThingY));
        s_openLock.Prepare();
    }

    public override float? Darkness => 0.92f;

    /// <summary>Widget of the main screen that leads to the feature, if there is one.</summary>
    public Widget? Home { get; private set; }

    /// <summary>
    /// Expects the feature as the first argument. Its name selects the sprite, a wide one from
    /// "places" if there is one, or else a square one from "features".
    /// </summary>
    public override Task Initialize(object?[] args)
    {
        _feature = (FeatureType)args[0]!;
        string place = $"places/{_feature}";
        if (Art.Has(place)) _thing.Anchored(0.5f, 1, 780, 620, 0, -ThingY).Sprite = Art.Sprite(place).Fine;
        else _thing.Anchored(0.5f, 1, 472, 472, 0, -ThingY).Sprite = Art.Sprite($"features/{_feature}").Fine;
        _sign.Name = GetLocalizedString($"{_feature}");
        _line.Text = GetLocalizedString(UnlockFeatureService.LineKey(_feature));
        // The feature's widget may be new in this frame, and have no position yet.
        Boot.Application.Canvas.LayoutNow();
        var places = Boot.Application.Canvas.Object.GetAllInChildren<IFeaturePlace>(alsoInactive: false);
        // Takes the first visible widget that holds the feature; Home stays null if none does.
        Home = places.Find(each => each is Widget { IsShown: true } && each.Holds(_feature)) as Widget;
        if (Home != null) MakeRoomFor(Home.CanvasRect.Inflate(Aside, Aside));
        return Task.CompletedTask;
    }

    /// <summary>Moves the picture up if it would cover the feature's widget.</summary>
    void MakeRoomFor(Rect home)
    {
        if (home.Intersect(_thing.CanvasRect).IsEmpty) return;
        // Y grows upwards here. If the widget's top is at 500 and the picture's bottom at 460, the
        // distance shrinks by 40, so the picture's bottom ends at 500.
        _thingY -= home.Top - _thing.CanvasRect.Bottom;
        foreach (var part in new Widget[] { Light, _thing, _lock }) part.AnchoredPosition = new(0, -_thingY);
    }

    /// <summary>
    /// Five swings of up to 7 to either side, which die down to 0, so that picture and lock are
    /// upright again when Open runs.
    /// </summary>
    public override void DidPushEnter(object?[] args) => Tween.Run(this, "shake", Shaking, t =>
        _thing.Object.Rotation = _lock.Object.Rotation = 7 * MathF.Sin(t * 5 * MathF.Tau) * (1 - t), realTime: true).Then(Open);

    void Open()
    {
        AudioUtil.PlaySfx(AudioClipName.congratulation);
        _thing.Tint = Color.White;
        _thing.Punch(0.15f);
        foreach (var part in new Widget[] { Light, _sign, _line })
        {
            part.Visible = true;
            part.PopIn(0, Dropping);
        }
        HangUpLock();
        foreach (var (x, y, size) in s_stars)
            Stage.Add(Star().At(x - size / 2, y - size / 2, size, size)).PopIn(Chance.VisualRange(0, Dropping));
        if (Home != null) ShowWay(Home);
        // Only now is there something to read, so a tap may close the modal.
        Anywhere.Interactable = true;
    }

    void HangUpLock()
    {
        // The end is at way.Y - _thingY = -LockY, so the lock lands on the same height even if the
        // picture was moved up. Meanwhile it shrinks from 190 x 190 to 136 x 170.
        var way = new Vector2(_sign.SizeDelta.X / 2 - 24, _thingY - LockY);
        _lock.Sprite = s_openLock;
        Tween.Run(_lock, "drop", Dropping, t =>
        {
            _lock.Anchored(0.5f, 1, 190 - 54 * t, 190 - 20 * t, way.X * t, way.Y * t - _thingY);
            _lock.Object.Rotation = 8 * t;
        }, Ease.QuadIn, realTime: true);
    }

    void ShowWay(Widget home)
    {
        // Arrival is 0.25 + 6 * 0.07 = 0.67 s, just when the last spark pops in, so the frame
        // appears as the trail reaches the widget.
        const float Step = 0.07f, Arrival = Dropping + Sparks * Step;
        var place = home.CanvasRect;
        float size = Math.Max(place.Width, place.Height);
        Put(Glow(0.7f), 1, size * 3).PopIn(Arrival);
        for (int i = 1; i <= Sparks; i++)
        {
            // Dividing by Sparks + 1 keeps both ends free: the shares run from 1/7 to 6/7.
            float spark = (float)i / (Sparks + 1);
            Put(Glow(0.5f), spark, 130).PopIn(Dropping + i * Step);
            Put(Star(), spark, 46).PopIn(Dropping + i * Step);
        }

        var echo = Stage.Add(new Echo(home) { Alpha = 0 });
        Tween.Run(echo, "alpha", Dropping, t => echo.Alpha = t, realTime: true, delay: Arrival);
        var frame = Put(new Image("ui/cell-select"), 1, 0).Sized(place.Width + 12, place.Height + 12);
        frame.Add(new Badge(GetLocalizedString("new")));
        frame.PopIn(Arrival);
        // Added to the modal itself and not to Stage, so it can't go through Put and is entered in
        // the way by hand.
        var open = Add(new Button { Stake = Stake.Words }.Anchored(0.5f, 0.5f, place.Width, place.Height).Named("open"));
        _way.Add((open, 1));
        open.OnClick += () => OpenHome(home).Forget();
        // Put anchors the parts in the middle; only this call moves them to their places.
        PlaceWay();
    }

    protected override void OnResized() => PlaceWay();

    void PlaceWay()
    {
        // Also called on a resize, when there may be no widget, or one that has been destroyed
        // meanwhile.
        if (Home is not { IsDestroyed: false }) return;
        var (below, middle, to) = (_line.CanvasRect.Center - new Vector2(0, 10), _thing.CanvasRect.Center, Home.CanvasRect.Center);
        // A trail that leads down begins below the texts.
        var from = to.Y < below.Y ? below : middle + Halo * Vector2.Normalize(to - middle);
        // Positions are computed from the current rectangles each time, so the trail still meets
        // the widget after a resize.
        foreach (var (part, share) in _way) part.CanvasPosition = Vector2.Lerp(from, to, share);
    }

    async Task OpenHome(Widget home)
    {
        // The modal closes before the feature opens. The widget may be destroyed during that wait,
        // hence the check after it.
        await UIService.CloseModalAsync();
        if (!home.IsDestroyed) ((IFeaturePlace)home).Open(_feature);
    }

    static Image Star() => new("fx/spark") { Tint = Palette.Text };
    static Image Glow(float strength) => new("fx/glow") { Tint = Palette.Accent.Fade(strength) };

    /// <summary>
    /// Adds a part to the stage and records its share of the way, so that PlaceWay can position it.
    /// </summary>
    T Put<T>(T part, float share, float size) where T : Widget
    {
        _way.Add((part, share));
        return Stage.Add(part.Anchored(0.5f, 0.5f, size, size));
    }

    protected override void Leave()
    {
        // Keeps a second tap from starting the flight again while the first one is under way.
        Anywhere.Interactable = false;
        if (Home is not { IsDestroyed: false })
        {
            base.Leave();
            return;
        }
        // The flight adds the distance between the two centres to the anchored position, and
        // shrinks the picture to 0.18 of its size. The base class's Leave runs only after it.
        var (from, way) = (_thing.AnchoredPosition, Home.CanvasRect.Center - _thing.CanvasRect.Center);
        Tween.Run(_thing, "fly", Flight, t =>
        {
            _thing.AnchoredPosition = from + way * t;
            _thing.Object.Scale = new Vector2(1 - 0.82f * t);
        }, Ease.QuadIn, realTime: true).Then(base.Leave);
    }
}
