using Campaign;

namespace Modes;

/// <summary>
/// What follows the fall of a boss: the land darkens for a moment, the stolen lights gather in the hero's lantern, and the hero lights the stage's
/// lamp.
/// </summary>
public sealed class LampIsLit : Moment
{
    /// <summary>Seconds from the boss's fall until the lamp flares up.</summary>
    public const float Flares = 0.96f;

    /// <summary>The hero's leap: seconds at which it begins and ends, and its height in drawing units.</summary>
    const float Hops = 0.18f, HasHopped = 0.5f, HopHeight = 150;
    /// <summary>
    /// The hero lands on the side of the lamp away from the boss, unless the lamp is more than this behind the hero, in drawing units.
    /// </summary>
    const float Detour = 150;
    /// <summary>
    /// Drawing units from the lamp to the hero, whose lifted lantern then hangs beside the flame, and to the victory message on the other side.
    /// </summary>
    const float HeroAside = 340, WordsAside = 250;
    const float Breath = 0.06f, Ducks = 0.5f, Exhales = 0.7f, Leaps = 0.86f, Tells = 1;
    /// <summary>The three stolen lights: seconds until the first leaves the boss, of each flight, and between two lights.</summary>
    const float Gathers = 0.47f, Flight = 0.29f, Between = 0.04f;
    /// <summary>Drawing units: width of the first light, decrease to the next, and height of their arc.</summary>
    const float Widest = 120, Narrower = 16, Arc = 150;
    const float Leap = 140, LeapHeight = 90;

    static readonly Color s_breath = Color.Parse("#8E89C6");
    /// <summary>Place of the lights in the boss, and distance between them.</summary>
    static readonly Vector2 s_belly = new(0, 1.1f), s_apart = new(0.45f, 0);

    SeenPlace _fallen, _flame;
    IAgent? _hero;
    bool _isLastOfLand;
    /// <summary>Side of the lamp on which the hero will stand: -1 left, 1 right.</summary>
    int _side;
    /// <summary>World units by which the hero leaps to the right.</summary>
    float _hop;

    /// <summary>Whether the hero can still carry the lights.</summary>
    bool HasBearer => _hero is { } hero && hero == Road.Player && !hero.AgentStats.IsDead();

    protected override bool WantsQuiet => true;

    protected override void OnCreated()
    {
        base.OnCreated();
        // This message comes before the new stage unlocks a feature, so the feature's window waits for the lamp.
        this.Sub(MessageId.campaign_wave_win, Fall);
        this.Sub(MessageId.campaign_wave_change, End);
    }

    void Fall()
    {
        if (PlayerService.CampaignService.CurrentWave != CampaignConstant.WAVE_BOSS || Road.Boss is not { SkeletonAnim: var boss }) return;
        Begin();
        _hero = Road.Player;
        _isLastOfLand = CampaignHelper.GetMini(PlayerService.CampaignService.GetCurrentStage()) == CampaignConstant.LEVEL_MINI_MAX;
        _fallen = boss.Ground + s_belly;
        var hero = (_hero?.SkeletonAnim ?? boss).Feet;
        _flame = RoadLamps.FlameNear((boss.Feet.Point.X + hero.Point.X) / 2);
        float detour = Math.Sign((hero - boss.Feet).X) * Detour * BattleScale.Unit;
        _side = hero.Point.X + detour < _flame.Point.X ? -1 : 1;
        _hop = (_flame - hero).X + _side * HeroAside * BattleScale.Unit;
        ShowEffect("critical", boss.Chest);
        CamShakeUtil.ShakeBy(10, 0.12f);
        Road.Middle = _flame.Point.X;
    }

    protected override void Clean()
    {
        Road.Middle = null;
        if (Road.Player?.SkeletonAnim is { } hero) (hero.IsStill, hero.Nudge) = (false, Vector2.Zero);
        _hero = null;
    }

    protected override void Play()
    {
        Road.Player?.SkeletonAnim.IsStill = true;
        if (HasBearer) Hop(ProgressBetween(Hops, HasHopped));
        if (IsReached(Breath)) Light.Shade(s_breath, 0.12f);
        if (IsReached(Ducks) && HasBearer) Lift(_hero!.SkeletonAnim);
        if (IsReached(Exhales)) Light.Shade(null, 0.2f);
        if (IsReached(Flares)) Flare();
        if (IsReached(Tells)) UIService.OpenWinCampaignActivity(-_side * WordsAside).Forget();
    }

    void Hop(float part) =>
        _hero!.SkeletonAnim.Nudge = new Vector2(_hop * part, HopHeight * BattleScale.Unit * 4 * part * (1 - part));

    void Lift(FighterLook hero)
    {
        hero.LookAt(_flame);
        hero.Play("light", isLoop: false, 1);
    }

    void Flare()
    {
        Lamps.Flare(_flame);
        ShowEffect("lamp-flare", _flame);
        ShowEffect("lamp-glimmer", _flame);
        CamShakeUtil.ShakeBy(5, 0.1f);
        AudioUtil.PlaySfx(_isLastOfLand ? "stage_won" : "lamp_lit");
    }

    protected override void Show(Painter painter)
    {
        // Without the hero, the lights fly straight to the lamp, and arrive as it flares up.
        var (lantern, flight) = HasBearer ? (_hero!.SkeletonAnim.Lantern, Flight) : (_flame, Flares - Gathers - 2 * Between);
        for (int i = 0; i < 3; i++)
        {
            float start = Gathers + i * Between;
            float part = Ease.SineInOut.At(ProgressBetween(start, start + flight));
            DrawMote(painter, _fallen + s_apart * (i - 1), lantern, part, Widest - i * Narrower, Arc);
        }
        if (HasBearer) DrawMote(painter, lantern, _flame, ProgressBetween(Leaps, Flares), Leap, LeapHeight);
    }
}
