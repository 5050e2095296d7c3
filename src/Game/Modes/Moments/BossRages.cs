using Campaign;

namespace Modes;

/// <summary>
/// A boss that falls below a quarter of its health loses a stolen lantern, whose light flies to the hero's lantern. From then on, the boss looks
/// angry, but hits neither harder nor more often.
/// </summary>
public sealed class BossRages : Moment
{
    const float Quarter = 0.25f;
    const float Tears = 0.06f, Bursts = 0.55f, Home = 0.9f, Rages = 1, FlamesEvery = 0.5f;
    const float LanternWidth = 78, LanternTurn = 560, LanternArc = 170, MoteWidth = 130, MoteArc = 40, Larger = 1.06f;

    static readonly Color s_land = Color.Parse("#8FA6D8"), s_tint = Color.Parse("#D6F2FF");
    static readonly Sprite s_lantern = Art.Sprite("fx/lantern-loose");
    /// <summary>Places of the lantern on the boss, of its burst over the hero, and of the flames over the boss's head.</summary>
    static readonly Vector2 s_belt = new(0.5f, 0.9f), s_above = new(0.4f, 2.5f), s_overHead = new(0, 0.1f);

    IAgent? _boss;
    SeenPlace _torn, _burst;
    float _nextFlame;

    protected override void OnCreated()
    {
        base.OnCreated();
        // Loads the boss's angry look before it is needed.
        this.Sub<FightBossMessage>(MessageId.campaign_fight_boss, boss => Art.Figure(GameplayConstant.Angry(boss.EnemyType)));
        this.Sub<HealthBarChangeMessage>(MessageId.character_health_change, OnHealthChange);
        this.Sub(MessageId.campaign_boss_fight_win, End);
        this.Sub(MessageId.campaign_wave_change, End);
    }

    void OnHealthChange(HealthBarChangeMessage message)
    {
        if (Road.Boss is not { } boss || message.InstanceId != boss.InstanceId) return;
        // A boss that heals loses no second lantern.
        if (boss == _boss || message.CurrentHealthPercent is <= 0 or >= Quarter) return;
        _boss = boss;
        Begin();
    }

    protected override void Clean() => _boss = null;

    protected override void Play()
    {
        var boss = _boss!.SkeletonAnim;
        if (IsReached(Tears)) Tear(boss);
        if (IsReached(Bursts) && _boss.EnemyType != GameplayConstant.ANGLER) ShowEffect("lantern-bursts", _burst);
        if (_boss.EnemyType == GameplayConstant.HUSH || Time < Rages) return;
        if (IsReached(Rages)) Rage(boss);
        if (Time < _nextFlame) return;
        _nextFlame = Time + FlamesEvery;
        ShowEffect("cold-flame", boss.Head + s_overHead);
    }

    void Tear(FighterLook boss)
    {
        boss.Look = GameplayConstant.Angry(_boss!.EnemyType);
        (_torn, _burst) = (boss.Ahead(s_belt), Road.Player!.SkeletonAnim.Ahead(s_above));
        AudioUtil.PlaySfx("lantern_torn");
    }

    void Rage(FighterLook boss)
    {
        (boss.Growth, boss.Tint) = (Larger, s_tint);
        boss.Play("call", isLoop: false, 1);
        ShowEffect("cold-rage", boss.Ground);
        Light.Shade(s_land, 0.3f);
        _nextFlame = Time + FlamesEvery;
    }

    protected override void Show(Painter painter)
    {
        if (Time is < Tears or > Home || _boss!.EnemyType == GameplayConstant.ANGLER) return;
        float flown = ProgressBetween(Tears, Bursts);
        var lantern = PlaceOnArc(_torn, _burst, flown, LanternArc);
        if (flown < 1) DrawSprite(painter, s_lantern, lantern, LanternWidth, Color.White, LanternTurn * flown);
        if (Road.Player is { } hero) DrawMote(painter, _burst, hero.SkeletonAnim.Lantern, ProgressBetween(Bursts, Home), MoteWidth, MoteArc);
    }
}
