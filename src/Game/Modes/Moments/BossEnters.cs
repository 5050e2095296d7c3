using Campaign;

namespace Modes;

/// <summary>
/// The entrance of a boss: only the hero's lantern shines in the dark, and the boss leaps out of the picture and lands in front of the hero.
/// </summary>
public sealed class BossEnters : Moment, IFindable
{
    /// <summary>
    /// Seconds from the announcement until the boss's name appears, and until the boss leaps out of the picture, begins to fall, and lands.
    /// </summary>
    public const float Named = 1.25f, Leaps = 1.62f, Falls = 2, Lands = 2.2f;

    const float Calls = 0.2f, Dark = 0.9f, Stands = 0.7f, Opens = 0.86f, Blinks = 1.08f, Crouches = 1.5f, Over = 2.6f;
    /// <summary>World units from the hero to the boss's landing place, from there to where the boss first stands, and height of its leap.</summary>
    const float Away = 3.15f, Further = 0.25f, Height = 9;
    /// <summary>Position of the picture's middle, as a share of the way from the hero to the landing place.</summary>
    const float BeforeHero = 0.55f;
    const float Larger = 1.12f, InkAlpha = 0.85f;
    public const float EyesWidth = 250;
    const float EyesUp = 350, GlowWidth = 620, GlowAlpha = 0.5f;
    const float RingFrom = 520, RingTo = 300, RingFlat = 0.3f, RingAlpha = 0.65f;
    /// <summary>Drawing units by which the hero steps back, and is thrown up when the boss lands; seconds that the hero is in the air.</summary>
    const float StepBack = 30, Lift = 34, LiftTime = 0.26f;

    static readonly Color
        s_dark = Color.Parse("#4A4690"), s_ink = Color.Parse("#1A1230"), s_cold = Color.Parse("#A6F0E6"), s_warm = Color.Parse("#FFC860");
    static readonly Sprite s_eyes = Art.Sprite("fx/cold-eyes"), s_ring = Art.Sprite("fx/ring"), s_glow = Art.Sprite("fx/glow");
    static readonly Vector2 s_name = new(-2.9f, 2.78f);

    Puppet _boss = null!;
    SeenPlace _landing;
    /// <summary>Side of the hero on which the boss lands: 1 right, -1 left.</summary>
    int _side;
    float _darkFrom;

    public SeenPlace Eyes => _landing + new Vector2(_side * Further, EyesUp * BattleScale.Unit);
    /// <summary>Place of the boss's name, beside its eyes.</summary>
    public SeenPlace NamePlace => _landing + s_name * new Vector2(_side, 1);
    /// <summary>Seconds since the boss was announced; 0 for listeners that receive the announcement before this component.</summary>
    public float Age => IsOn ? Time : 0;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub<FightBossMessage>(MessageId.campaign_fight_boss, Announce);
        this.Sub(MessageId.boss_instance_id, Fall);
        // If the boss dies right after landing, LampIsLit takes over the camera.
        this.Sub(MessageId.campaign_wave_win, End);
        this.Sub<int>(MessageId.campaign_wave_change, wave =>
        {
            if (wave != CampaignConstant.WAVE_BOSS) End();
        });
    }

    void Announce(FightBossMessage message)
    {
        if (Road.Player is not { } hero) return;
        Begin();
        float place = hero.SkeletonAnim.Feet.Point.X;
        // The boss lands on the side that the hero faces, or towards the middle of the road if the hero is far from it.
        _side = Math.Abs(place) > Away ? -Math.Sign(place) : hero.SkeletonAnim.Facing;
        _landing = hero.SkeletonAnim.Ground + new Vector2(_side * Away, 0);
        // After a challenge by the player the hero stands alone at the start, so it grows dark at once.
        _darkFrom = hero.Position == ManagerModeBase.GetPlayerSpawnPos() ? 0 : Calls;
        _boss = new Puppet(GameplayConstant.Enemy(message.EnemyType));
        _boss.Play(AnimName.Idle, loop: true);
        Road.Middle = place + _side * Away * BeforeHero;
    }

    protected override void Clean()
    {
        Road.Middle = null;
        if (Road.Player?.SkeletonAnim is not { } hero) return;
        (hero.IsStill, hero.Nudge) = (false, Vector2.Zero);
    }

    /// <summary>Lets the boss fall, now that the campaign has spawned it.</summary>
    void Fall()
    {
        if (IsOn && Road.Player is { } hero) Road.Boss?.SkeletonAnim.ComeDown(_landing, hero.SkeletonAnim);
    }

    protected override void Play()
    {
        _boss.Advance(Step);
        if (Road.Player?.SkeletonAnim is { } hero)
        {
            hero.IsStill = Time < Lands;
            if (Time is > Stands and < Lands) hero.LookAt(_landing);
            var (back, up) = (ProgressBetween(Stands, Stands + 0.15f) - ProgressBetween(Lands, Over), ProgressBetween(Lands, Lands + LiftTime));
            hero.Nudge = new Vector2(-_side * StepBack * back, Lift * 4 * up * (1 - up)) * BattleScale.Unit;
        }
        if (IsReached(Calls)) AudioUtil.PlaySfx("boss_enter");
        if (IsReached(_darkFrom)) Light.Shade(s_dark, Dark - Calls);
        if (IsReached(Crouches)) _boss.Play(AnimName.JumpUp);
        if (Time > Falls) Road.Boss?.SkeletonAnim.Tint = Color.Lerp(s_dark, Color.White, ProgressBetween(Falls, Lands));
        if (IsReached(Lands)) Land();
        if (Time >= Over) End();
    }

    void Land()
    {
        ShowEffect("slam", _landing);
        CamShakeUtil.ShakeBy(14, 0.16f);
        Light.Shade(null, 0.2f);
    }

    protected override void Show(Painter painter)
    {
        float light = 1 - ProgressBetween(Lands, Lands + 0.2f);
        if (Road.Player?.SkeletonAnim is { } hero)
            DrawSprite(painter, s_glow, hero.Lantern, GlowWidth, s_warm.Fade(GlowAlpha * ProgressBetween(_darkFrom, Dark) * light));
        DrawInk(painter, ProgressBetween(_darkFrom, Dark), light);
        DrawRing(painter);
        if (Time is >= Stands and < Falls) DrawBoss(painter);
    }

    /// <summary>Draws the darkness, which comes from the boss's side and stops in front of the hero.</summary>
    void DrawInk(Painter painter, float come, float alpha)
    {
        var seen = ManagerModeBase.Camera2D.Seen;
        var (ink, clear) = (s_ink.Fade(InkAlpha * alpha), s_ink.Fade(0));
        float far = _side > 0 ? seen.Right : seen.Left;
        var (from, to) = (_landing.Point.X - _side * Away * 0.6f, _landing.Point.X + _side);
        float away = (far - from) * (1 - come);
        (from, to) = (from + away, to + away);
        DrawWall(from, to, clear);
        if ((far - to) * _side > 0) DrawWall(to, far, ink);

        void DrawWall(float near, float away, Color first)
        {
            var (left, right) = _side > 0 ? (first, ink) : (ink, first);
            var place = new Rect(Math.Min(near, away), seen.Y, Math.Abs(away - near), seen.Height);
            painter.DrawQuad(Matrix3x2.Identity, place, left, right, left, right);
        }
    }

    /// <summary>Marks the place where the boss will land.</summary>
    void DrawRing(Painter painter)
    {
        if (Time is < Leaps or > Lands) return;
        float width = RingFrom + (RingTo - RingFrom) * ProgressBetween(Leaps, Lands);
        DrawSprite(painter, s_ring, _landing, width, s_cold.Fade(RingAlpha * ProgressBetween(Leaps, Leaps + 0.08f)), flat: RingFlat);
    }

    void DrawBoss(Painter painter)
    {
        const float unit = BattleScale.Unit * Larger;
        float leap = ProgressBetween(Leaps, Falls);
        var feet = _landing + new Vector2(_side * Further, Height * leap * leap);
        _boss.Draw(painter, new Matrix3x2(-_side * unit, 0, 0, unit, feet.Point.X, feet.Point.Y),
            s_ink.Fade(ProgressBetween(Stands, Stands + 0.14f)));
        if (Time is < Opens or > Leaps) return;
        float blink = ProgressBetween(Blinks, Blinks + 0.14f);
        float open = ProgressBetween(Opens, Opens + 0.08f) * Math.Abs(1 - 2 * blink);
        DrawSprite(painter, s_eyes, feet + new Vector2(0, EyesUp * BattleScale.Unit), EyesWidth, Color.White, flat: open);
    }
}
