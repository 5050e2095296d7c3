namespace Dungeons;

/// <summary>It began with a herring. With each level the tale is told anew, larger and with more on its back.</summary>
public sealed class TaleGrows : SceneComponent
{
    /// <summary>One blow may bring it several levels on: only the last is shown, and not more often than this.</summary>
    const float Longest = 0.35f, Swelling = 0.6f;
    /// <summary>How large it is at first and from the last look on, and from where to where it springs when it grows.</summary>
    const float Smallest = 1.1f, Largest = 1.42f, SpringsFrom = 0.6f, SpringsTo = 1.1f;
    /// <summary>The waves behind it jump along.</summary>
    const float Waves = 20 * BattleScale.Unit;

    /// <summary>What it is up to which level.</summary>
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
        this.Sub<Campaign.BossInstanceIdMessage>(MessageId.boss_instance_id, boss =>
        {
            _tale = ManagerModeBase.Instance?.GetEnemyById(boss.bossInstanceId);
            _sea = Scene.Find<LandView>();
            Tell();
        });
    }

    protected override void OnDisabled() => _tale = null;

    protected override void OnUpdate(float seconds)
    {
        if (_tale is not { SkeletonAnim: var look }) return;
        _sinceTold += seconds;
        if (_level != _shown && _sinceTold >= Longest)
        {
            Tell();
            _sinceTold = 0;
            FxAttack.Show("fx_tale-grows", look.Ground);
        }
        float part = Math.Min(1, _sinceTold / Longest);
        float spring = part < Swelling ? SpringsFrom + (SpringsTo - SpringsFrom) * part / Swelling
            : SpringsTo + (1 - SpringsTo) * (part - Swelling) / (1 - Swelling);
        _sea?.Hop = Waves * MathF.Sin(part * MathF.PI);
        look.Growth = spring * (Smallest + (Largest - Smallest) * Math.Min(1, _shown / (float)s_looks[^2].Level));
    }

    void Tell()
    {
        _shown = _level;
        _tale!.SkeletonAnim.Look = Array.Find(s_looks, look => _level <= look.Level).Look;
    }
}
