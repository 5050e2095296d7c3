namespace Calendars;

/// <summary>
/// A street with a lamp for each evening, and Wick in front of one. The window shows seven lamps; a longer street goes on to the right.
/// </summary>
abstract class StreetPage : GiftPage
{
    protected const int Week = CalendarConfigData.Week;
    const float LandZoom = 1.08f, Walking = 0.3f, LampHeight = 480, WickZoom = 0.62f, Lighting = 0.5f, Step = 0.15f;

    static readonly Color s_sky = Color.Parse("#23235E");

    /// <summary>Positions of a week's lamps. The last lamp is larger.</summary>
    static readonly (float X, float Foot)[] s_places = [(150, 714), (410, 714), (670, 714), (930, 714), (150, 1322), (410, 1322), (800, 1290)];

    readonly Widget _street;
    readonly float _lower;
    readonly List<EveningLamp> _lamps = [];
    readonly BaseButtonUI _leave;

    /// <param name="lower">Distance by which the whole street is moved down.</param>
    protected StreetPage(string title, float clothTop, Action close, float lower = 0)
        : base(title, "street", clothTop, GetLocalizedString("light_the_lamp"))
    {
        _lower = lower;
        _street = Picture.Add(new Widget().Fill());
        Wick = new Passer(new FigureImage("hero_101") { Zoom = WickZoom }, shadowWidth: 140);
        _leave = AddLeaveButton(GetLocalizedString("back_to_the_road"));
        _leave.OnClick += close;
        TakeButton.OnClick += LightLamps;
        Land.Zoom = LandZoom;
        Land.Add(new Image { Tint = s_sky }.Across(-lower, lower + 1));
        PlaceStreet(0);
    }

    protected IReadOnlyList<EveningLamp> Lamps => _lamps;
    protected Widget Street => _street;
    protected Passer Wick { get; }

    Panorama Land => Scenery.Land!;

    /// <summary>Claims and shows the due gifts, and lights their lamps.</summary>
    protected abstract void LightLamps();

    protected void AddLamp(string kind)
    {
        var place = PlaceOf(_lamps.Count);
        var lamp = _street.Add(new EveningLamp(kind).At(place.X - 120, place.Y - LampHeight, 240, LampHeight).Named($"evening_{_lamps.Count + 1}"));
        if (_lamps.Count % Week == Week - 1) lamp.Object.Scale = new Vector2(1.2f);
        _lamps.Add(lamp);
    }

    /// <summary>Shows the lamp and the gift of an evening, counted from 0.</summary>
    protected void ShowLamp(int place, ResourceItem gift, Evening evening)
    {
        var lamp = _lamps[place];
        lamp.Gift.InitData(gift, isShowPreview: evening != Evening.Today);
        lamp.Gift.SetOnClick(() =>
        {
            if (evening == Evening.Today) LightLamps();
        });
        lamp.Show(GetLocalizedString("day_x", place + 1), evening);
    }

    /// <param name="aside">Horizontal distance of Wick from the lamp.</param>
    protected void PutWick(int evening, float aside = 0)
    {
        var place = PlaceOf(evening);
        _street.Add(Wick.At(place.X + aside, place.Y + 38, 0, 0));
    }

    /// <summary>Lights lamps one after the other, and then shows their gifts.</summary>
    protected void Light(IReadOnlyList<int> places, List<ResourceItem> paid)
    {
        TakeButton.IsBusy = true;
        for (int i = 0; i < places.Count; i++) _lamps[places[i]].Light(i * Step);
        Tween.Run(this, "tell", Lighting + places.Count * Step, _ => { }, realTime: true).Then(() =>
        {
            // If the leave button came earlier, the player could close the page before the gifts are shown.
            ShowButton(isDue: false);
            UIService.ShowRewards(paid, checkCondition: true, useActivity: true);
        });
    }

    /// <summary>Shows the button that lights lamps, or else the one that leaves the page.</summary>
    protected void ShowButton(bool isDue)
    {
        (TakeButton.Visible, _leave.Visible) = (isDue, !isDue);
        TakeButton.IsBusy = false;
    }

    /// <summary>Moves the street to a week's lamps.</summary>
    protected void WalkTo(int week)
    {
        float from = -_street.AnchoredPosition.X / Canvas.Width;
        Tween.Run(this, "walk", Walking, t => PlaceStreet(from + (week - from) * t), realTime: true);
    }

    /// <param name="week">Index of the week in the window; a fraction while the street moves.</param>
    protected void PlaceStreet(float week)
    {
        float passed = week * Canvas.Width;
        _street.AnchoredPosition = new Vector2(-passed, 0);
        // The background reaches beyond the window by the length of the street, on both sides.
        const float Room = 3 * Canvas.Width;
        Land.Fill(-Room - passed, _lower - 12, -Room + passed);
    }

    Vector2 PlaceOf(int evening)
    {
        var (x, foot) = s_places[evening % Week];
        return new Vector2(x + evening / Week * Canvas.Width, foot + _lower);
    }
}

/// <summary>A figure on the street, with a shadow.</summary>
sealed class Passer : Widget
{
    static readonly Color s_light = Palette.Lamplight.Fade(0.45f);

    readonly FigureImage _figure;

    /// <param name="light">Size of the light around the figure.</param>
    public Passer(FigureImage figure, float shadowWidth, float light = 0)
    {
        if (light > 0) Add(Pieces.Glow(0, -light / 4, light, s_light));
        Add(new Image("fx/shadow").At(-shadowWidth / 2, -shadowWidth * 0.11f, shadowWidth, shadowWidth * 0.22f));
        _figure = Add(figure.StandAt(0, 0));
    }

    public void Cheer() => _figure.Puppet.Cheer();

    public void WalkOff()
    {
        const float Seconds = 2.5f, Wide = 300;
        var from = AnchoredPosition;
        float way = from.X + (Boot.Application.Canvas.Size.X - Canvas.Width) / 2 + Wide;
        _figure.FacesLeft = true;
        _figure.Puppet.Play("run", loop: true);
        Tween.Run(this, "walk", Seconds, t => AnchoredPosition = from - new Vector2(way * t, 0), Ease.QuadIn, realTime: true).Then(() => Visible = false);
    }
}
