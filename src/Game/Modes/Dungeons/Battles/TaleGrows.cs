namespace Dungeons;

/// <summary>Shows the foe of the trait dungeon, a tall tale that grows with its level.</summary>
public sealed class TaleGrows : SceneComponent
{
    /// <summary>Seconds that the tale takes to show a new level, and share of them in which it swells before it settles.</summary>
    const float Longest = 0.35f, Swelling = 0.6f;
    /// <summary>Scale of the tale at first and at its largest, and factors between which it springs when it grows.</summary>
    const float Smallest = 1.1f, Largest = 1.42f, SpringsFrom = 0.6f, SpringsTo = 1.1f;
    /// <summary>World units by which the sea jumps when the tale grows.</summary>
    const float Waves = 20 * BattleScale.Unit;

    /// <summary>Figures of the tale, each with the last level at which it is shown.</summary>
    static readonly (int Level, string Look)[] s_looks =
    [
        (9, "Enemye_trait_dungeon_1"), (49, "Enemye_trait_dungeon_2"), (149, "Enemye_trait_dungeon_3"),
        (int.MaxValue, "Enemye_trait_dungeon"),
    ];

    IAgent? _tale;
    LandView? _sea;
    int _level = DungeonConstant.DEFAULT_LEVEL, _shown;
    float _sinceTold = Longest;

    protected override void OnCreated()
    {
        foreach (var (_, look) in s_looks) Art.Figure(look);
        this.Sub<DungeonTraitBossLevelChangeMessage>(MessageId.dungeon_trait_level_change, told => _level = told.level);
        this.Sub<BossInstanceIdMessage>(MessageId.boss_instance_id, boss =>
        {
            _tale = ManagerModeBase.Instance?.GetEnemyById(boss.bossInstanceId);
            _sea = Scene.Find<LandView>();
            ShowLevel();
        });
    }

    protected override void OnDisabled() => _tale = null;

    protected override void OnUpdate(float seconds)
    {
        if (_tale is not { SkeletonAnim: var look }) return;
        _sinceTold += seconds;
        if (_level != _shown && _sinceTold >= Longest)
        {
            ShowLevel();
            _sinceTold = 0;
            FxAttack.Show("fx_tale-grows", look.Ground);
        }
        float part = Math.Min(1, _sinceTold / Longest);
        float spring = part < Swelling ? SpringsFrom + (SpringsTo - SpringsFrom) * part / Swelling
            : SpringsTo + (1 - SpringsTo) * (part - Swelling) / (1 - Swelling);
        _sea?.Hop = Waves * MathF.Sin(part * MathF.PI);
        look.Growth = spring * (Smallest + (Largest - Smallest) * Math.Min(1, _shown / (float)s_looks[^2].Level));
    }

    void ShowLevel()
    {
        _shown = _level;
        _tale!.SkeletonAnim.Look = Array.Find(s_looks, look => _level <= look.Level).Look;
    }
}
