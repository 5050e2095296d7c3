namespace UI;

/// <summary>The road at dusk. Its lamps light up one after the other while the game gets ready.</summary>
public sealed class SplashArt : Widget
{
    const float Width = 2160, Height = 1920;
    const float LampWidth = 130, LampHeight = 420, LampFoot = 28 / LampWidth, LampLight = 88, LampLightHeight = 314;

    static readonly Color s_night = Color.Parse("#231A42");

    /// <summary>Position of each lamp, from the middle of the lower edge, and its size; the nearest lamp first.</summary>
    static readonly (float X, float Y, float Size)[] s_lamps =
        [(-262, 380, 1.02f), (300, 512, 0.76f), (-50, 622, 0.55f), (96, 704, 0.4f), (-104, 764, 0.28f), (24, 806, 0.2f), (-50, 834, 0.15f)];

    readonly LandArt _land = Art.Land("splash");
    readonly Widget _road;
    readonly Image _night;
    readonly Widget[] _lights = new Widget[s_lamps.Length];
    int _lit;

    public SplashArt()
    {
        Add(new Image { Tint = s_night, IsTouchTarget = true }.Fill());
        _road = Add(new Widget { Pivot = new Vector2(0.5f, 0) }.Anchored(0.5f, 0, Width, Height));
        foreach (var layer in _land.Layers) _road.Add(new Image(layer.Sprite).Fill());
        var front = _road.Object.Children[^1];
        _night = _road.Add(new Image { Tint = s_night }.Fill());
        for (int i = s_lamps.Length - 1; i >= 0; i--) _lights[i] = AddLamp(s_lamps[i]);
        _road.Add(new FigureImage("hero_101") { Zoom = 1.25f }.StandOnEdge(0.5f, -70, 295));
        front.SetAsLastSibling();
    }

    /// <summary>Whether the large pictures are loaded. Until then, the lamps stand in the dark.</summary>
    public bool IsSeen => _land.IsReady;

    /// <summary>Lights the lamps up to this progress, from 0 to 1.</summary>
    public void Show(float progress)
    {
        for (; _lit < progress * s_lamps.Length; _lit++)
        {
            var light = _lights[_lit];
            Tween.Run(light, "light", 0.35f, t => light.Alpha = t, Ease.QuadOut, realTime: true);
        }
    }

    protected override void OnUpdate(float seconds)
    {
        if (!_night.Visible || !IsSeen) return;
        float darkness = _night.Alpha - Loop.RealStep / 0.3f;
        (_night.Alpha, _night.Visible) = (Math.Max(0, darkness), darkness > 0);
    }

    Widget AddLamp((float X, float Y, float Size) place)
    {
        var lamp = _road.Add(new Widget { Pivot = new Vector2(LampFoot, 0) }.Anchored(0.5f, 0, LampWidth, LampHeight, place.X, place.Y));
        lamp.Object.Scale = new Vector2(place.Size);
        lamp.Add(new Image("ui/road-lamp-off").Fill());
        var light = lamp.Add(new Widget { Alpha = 0 }.Fill());
        light.Add(new Image("fx/glow") { Tint = Palette.Lamplight }.Anchored(0, 0, 620, 620, LampLight, LampLightHeight));
        light.Add(new Image("ui/road-lamp-on").Fill());
        return light;
    }

    // The picture covers the whole window.
    protected override void OnResized() => _road.Object.Scale = new Vector2(Math.Max(1, Math.Max(Size.X / Width, Size.Y / Height)));
}
