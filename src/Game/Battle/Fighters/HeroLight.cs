namespace Battle;

/// <summary>The circle of light in which a hero stands. Training makes it wider, up to a limit.</summary>
public sealed class HeroLight : Drawable
{
    /// <summary>First and largest usual width, and number of trained levels for the largest.</summary>
    const float First = 360, Wide = 560, WideAt = 1000;
    const float Swelling = 180, SwollenFor = 0.3f, Rise = 0.05f, Fall = 0.2f;
    const float Alpha = 0.8f, Height = 120 * BattleScale.Unit;
    static readonly Sprite s_glow = Art.Sprite("fx/glow");
    static readonly Color s_warm = Color.Parse("#FFC860");

    float _usual, _width, _swollen;

    /// <summary>Width of the light, in drawing units; 0 for the usual one.</summary>
    public float Pool { get; set; }

    protected override void OnCreated()
    {
        Layer = DrawOrder.Land + 2;
        this.Sub(MessageId.player_stat_enhance_success, Measure);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Measure();
        (_width, _swollen) = (_usual, 0);
    }

    void Measure()
    {
        int levels = 0;
        foreach (int level in PlayerService.PlayerStatsService.GetStatLevel().Values) levels += level;
        _usual = First + (Wide - First) * Math.Min(1, levels / WideAt);
    }

    /// <summary>Makes the light wider for a moment.</summary>
    public void Swell() => _swollen = SwollenFor;

    protected override void OnUpdate(float seconds)
    {
        _swollen -= seconds;
        float wanted = Pool > 0 ? Pool : _swollen > 0 ? _usual + Swelling : _usual;
        _width += (wanted - _width) * (1 - MathF.Exp(-seconds / (wanted > _width && Pool <= 0 ? Rise : Fall)));
    }

    protected override void OnDraw(Painter painter) =>
        painter.Draw(s_glow, Object.WorldPosition + new Vector2(0, Height), _width * BattleScale.Unit, s_warm.Fade(Alpha));
}
