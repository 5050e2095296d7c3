namespace WorldLand;

/// <summary>The lands as islands in the night water, the first at the lower end; paper lamps lead from each to the next.</summary>
public sealed class LandMap : Widget, IFindable
{
    const float Pitch = 216, LowestY = 408, Above = 262, Left = 262, Right = 818;
    /// <summary>Share of the islands' movement by which the water, far below them, scrolls.</summary>
    const float Far = 0.15f;
    const float Gliding = 0.5f, NearZoom = 900 / LandElement.Width, NearMiddle = 150 + LandElement.Height * NearZoom / 2;
    /// <summary>Width beside the map in which islands are still drawn, enough for any window.</summary>
    const float AtSides = 10_000;
    const int LampsBetween = 5;
    const float LampStep = 0.12f;

    readonly ScrollView _scroll;
    readonly Panorama _water;
    readonly Widget _isles;
    readonly Dictionary<int, LandElement> _lands = [];
    readonly Dictionary<int, Image[]> _lamps = [];

    /// <param name="water">The picture behind the islands.</param>
    public LandMap(WorldLandConfigData config, Panorama water)
    {
        _water = water;
        _scroll = Add(new ScrollView { ClipPadding = new Insets(AtSides, 0, AtSides, 0) }.Fill());
        float height = LowestY + Pitch * config.landDataMap.Count + Above;
        _isles = _scroll.SetContent(new Stack()).Add(new Widget().Sized(Canvas.Width, height)).Add(new Widget().Fill());
        // The farthest land is added first, to lie behind the others.
        foreach (int land in config.landDataMap.Keys.Reverse())
        {
            var place = PlaceOf(land, height);
            if (land > WorldLandConstant.LAND_ID_UNLOCK_DEFAULT)
                _lamps[land] = [.. Enumerable.Range(1, LampsBetween).Select(lamp => _isles.Add(LampTo(land, lamp, height)))];
            var element = new LandElement(land, config.GetLandUnlockLevelRequired(land), isAtLeft: place.X < Canvas.Width / 2);
            element.At(place.X - LandElement.Width / 2, place.Y - LandElement.Height / 2, LandElement.Width, LandElement.Height);
            _lands[land] = _isles.Add(element.Named($"land_{land}"));
        }
        _scroll.Scrolled += () => _water.AnchoredPosition = new Vector2(0, _scroll.Offset * Far);
    }

    static Vector2 PlaceOf(int land, float height) => new(land % 2 == 1 ? Left : Right, height - LowestY - Pitch * (land - 1));

    static Image LampTo(int land, int lamp, float height)
    {
        const float Size = 58;
        var (from, to) = (PlaceOf(land - 1, height), PlaceOf(land, height));
        var place = new Vector2(from.X + (to.X - from.X) * (0.315f + 0.092f * lamp), from.Y + 13 - 21 * lamp);
        return new Image { TakesTouches = false }.At(place.X - Size / 2, place.Y - Size / 2, Size, Size);
    }

    protected override void OnCreated() => this.Sub<int>(MessageId.land_unlocked_success, land => LightWay(land).Forget());

    /// <summary>Shows the lands, and scrolls to the newest one with something to do.</summary>
    public void Initialize()
    {
        foreach (var (land, lamps) in _lamps)
            foreach (var lamp in lamps) lamp.Sprite = LampSprite(PlayerService.WorldLandService.IsHaveLand(land));
        foreach (var land in _lands.Values) land.Initialize();
        _scroll.NormalizedPosition = 0;
        if (_lands.TryGetValue(PlayerService.WorldLandService.GetLandToVisit(), out var home)) _scroll.ScrollToCenter(home, 0);
    }

    public static Sprite LampSprite(bool isLit) => Art.Sprite(isLit ? "lit_lands/lamp-on" : "lit_lands/lamp-off");

    /// <summary>Lights the lamps on the way to a new land, and then the land, as soon as the player sees the map.</summary>
    async Task LightWay(int land)
    {
        if (!_lamps.TryGetValue(land, out var lamps)) return;
        var isle = _lands[land];
        isle.KeepDark();
        // The reward that has unlocked the land is shown first.
        await Wait.NextFrame(Lifetime);
        await Wait.Until(() => UIService.IsInSight(this), Lifetime);
        _scroll.ScrollToCenter(isle);
        foreach (var lamp in lamps)
        {
            await Wait.RealSeconds(LampStep, Lifetime);
            lamp.Sprite = LampSprite(isLit: true);
            lamp.Punch();
        }
        isle.LightUp();
    }

    /// <summary>Zooms in until this island fills the upper part of the window.</summary>
    public void ZoomIn(int landId)
    {
        if (!_lands.TryGetValue(landId, out var near)) return;
        foreach (var land in _lands.Values) land.IsNear = land == near;
        _scroll.CanScroll = false;
        _scroll.ScrollTo(_scroll.Offset, 0);
        var from = SceneObject.ToLocal(_isles.Object.World, near.CanvasRect.Center);
        var to = SceneObject.ToLocal(_isles.Parent!.Object.World, new Vector2(CanvasRect.Center.X, CanvasRect.Top - NearMiddle));
        Glide(NearZoom, to - from * NearZoom);
    }

    public void ZoomOut()
    {
        foreach (var land in _lands.Values) land.IsNear = null;
        _scroll.CanScroll = true;
        Glide(1, Vector2.Zero);
    }

    void Glide(float zoom, Vector2 place)
    {
        var (fromZoom, fromPlace) = (_isles.Object.Scale.X, _isles.AnchoredPosition);
        Tween.Run(this, "glide", Gliding, t =>
        {
            _isles.Object.Scale = new Vector2(fromZoom + (zoom - fromZoom) * t);
            _isles.AnchoredPosition = Vector2.Lerp(fromPlace, place, t);
        }, Ease.QuadInOut, realTime: true);
    }

    public void Open(int landId) => _lands.GetValueOrDefault(landId)?.Open();

    public void FlySoulTo(Widget purse)
    {
        const float Step = 0.05f;
        int count = 0;
        foreach (var land in _lands.Values)
            if (land.HasSoul) land.Gathered.FlyTo(purse, count++ * Step);
    }
}
