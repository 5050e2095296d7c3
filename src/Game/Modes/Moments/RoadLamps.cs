using Campaign;

namespace Modes;

/// <summary>
/// The lamp posts along the road, and their light on the land. All stand for the stage's one lamp, which is dark until the stage's boss falls.
/// </summary>
public sealed class RoadLamps : Drawable
{
    /// <summary>World units from one lamp to the next.</summary>
    const float Distance = 1080 * BattleScale.Unit;
    /// <summary>Drawing units: width of a lamp, heights of its foot and its flame, and width of its shadow.</summary>
    const float Width = 252, Up = 28, Flame = 302, Shadow = 130;
    /// <summary>Share of the drawing's height below the lamp's foot.</summary>
    const float Foot = 24 / 480f;
    /// <summary>Width of the spreading light's soft edge, in drawing units.</summary>
    const float Edge = 430;
    /// <summary>First width, last width and opacity of the glow round a lamp.</summary>
    const float GlowFrom = 260, GlowTo = 1250, GlowAlpha = 0.55f;
    /// <summary>Seconds until a lamp's light has spread over the land.</summary>
    const float RunTime = 0.54f;
    const float Swell = 0.07f, SwellTime = 0.5f;

    static readonly Color s_dark = Color.Parse("#C4C1EA"), s_glow = Color.Parse("#FFC860");
    static readonly Sprite s_glowing = Art.Sprite("fx/glow"), s_shadow = Art.Sprite("fx/shadow");

    readonly LandLight _light = ManagerModeBase.Light;
    ManagerModeCampaign _road = null!;
    Sprite _off = null!, _on = null!;
    /// <summary>Seconds since a lamp flared up, and that lamp's place.</summary>
    float _sinceFlare = float.MaxValue, _flared;
    /// <summary>How far the light has spread, from 0 to 1.</summary>
    float _run = 1;

    /// <summary>Whether the lamp of this stage burns.</summary>
    public bool IsBurning { get; private set; }

    protected override void OnCreated()
    {
        Layer = DrawOrder.Land + 1;
        _road = Get<ManagerModeCampaign>()!;
        _light.Edge = Edge * BattleScale.Unit;
        this.Sub(MessageId.campaign_wave_change, Show);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _light.Far = _light.Near = _light.Usual = Color.White;
        _light.Reach = 0;
        _light.Shade(null, 0);
    }

    /// <summary>Shows the stage's lamp, lit or dark, and the land in its light.</summary>
    void Show()
    {
        var campaign = PlayerService.CampaignService;
        int stage = campaign.GetCurrentStage();
        IsBurning = stage < campaign.GetMaxStage();
        (_off, _on) = (Art.Sprite($"lamps/{_road.Land}"), Art.Sprite($"lamps/{_road.Land}-lit"));
        Singleton.Of<LoadResourceService>().LoadCsv<HourConfigData>().LightUp(_light, stage);
        _sinceFlare = float.MaxValue;
        Tween.Kill(this);
        ShowLight();
    }

    void ShowLight()
    {
        (_run, _light.Reach, _light.Usual) = (1, 0, IsBurning ? Color.White : s_dark);
        _light.Shade(null, 0);
    }

    /// <summary>The flame of the lamp that stands nearest to a place.</summary>
    public static SeenPlace FlameNear(float x) =>
        new(new Vector2(MathF.Round(x / Distance) * Distance, Flame * BattleScale.Unit));

    /// <summary>Lets a lamp flare up. If it was dark, its light spreads over the land.</summary>
    public void Flare(SeenPlace flame)
    {
        (_sinceFlare, _flared) = (0, flame.Point.X);
        if (IsBurning) return;
        IsBurning = true;
        Spread(_flared, RunTime, Ease.QuadIn);
    }

    /// <summary>Spreads light over the land from a place to both sides, dimmer while the stage's lamp is dark.</summary>
    public void Spread(float from, float seconds, Ease ease)
    {
        (_light.Bright, _light.Middle) = (IsBurning ? Color.White : s_dark, from);
        var seen = ManagerModeBase.Camera2D.Seen;
        float farthest = Math.Max(seen.Right - from, from - seen.Left) + _light.Edge;
        Tween.Run(this, "light", seconds, t =>
        {
            _run = t;
            _light.Reach = 0.01f + farthest * t;
        }, ease).Then(ShowLight);
    }

    protected override void OnUpdate(float seconds) => _sinceFlare += seconds;

    protected override void OnDraw(Painter painter)
    {
        var seen = ManagerModeBase.Camera2D.Seen;
        const float glow = GlowTo / 2 * BattleScale.Unit;
        var (first, last) = (MathF.Ceiling((seen.Left - glow) / Distance), (seen.Right + glow) / Distance);
        for (float i = first; i <= last; i++)
            if (Burns(i * Distance)) DrawGlow(painter, i * Distance);
        for (float i = first; i <= last; i++) DrawLamp(painter, i * Distance);
    }

    bool Burns(float x) => IsBurning && (_run >= 1 || _light.At(x) > 0);

    void DrawGlow(Painter painter, float x)
    {
        float size = (GlowFrom + (GlowTo - GlowFrom) * _run) * BattleScale.Unit;
        var place = new Rect(x - size / 2, Flame * BattleScale.Unit - size / 2, size, size);
        painter.Draw(s_glowing, Matrix3x2.Identity, place, s_glow.Fade(GlowAlpha));
    }

    void DrawLamp(Painter painter, float x)
    {
        const float shadow = Shadow * BattleScale.Unit, up = Up * BattleScale.Unit;
        painter.Draw(s_shadow, Matrix3x2.Identity, new Rect(x - shadow / 2, up - shadow * 0.11f, shadow, shadow * 0.22f), Color.White);
        float swell = x == _flared && _sinceFlare < SwellTime ? 1 + Swell * MathF.Sin(_sinceFlare / SwellTime * MathF.PI) : 1;
        bool isBurning = Burns(x);
        var lamp = isBurning ? _on : _off;
        var size = lamp.Size * (Width / lamp.Size.X * swell * BattleScale.Unit);
        var place = new Rect(x - size.X / 2, up - size.Y * Foot, size.X, size.Y);
        painter.Draw(lamp, Matrix3x2.Identity, place, isBurning ? Color.White : _light.Tint(x, speed: 1));
    }
}
