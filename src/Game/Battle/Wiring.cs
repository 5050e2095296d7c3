/*
 * Connects the battle side of the game to the shared registries: saved stats, services, computed
 * tables, templates and the helper that enriches a player. Battle() does this in one pass, mostly
 * handing over lambdas, so services and tables are looked up or computed when a registry calls
 * them. The properties above it give other code one way to reach those services and the saved
 * record.
 */
namespace PlayerData;

public static partial class PlayerService
{
    public static EffectService EffectService => Singleton.Of<EffectService>();
    public static PlayerStatsService PlayerStatsService => Singleton.Of<PlayerStatsService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerStatsCollection> StatCollection => Of<PlayerStatsCollection>();
}

public static partial class Wiring
{
    static partial void Battle()
    {
        PlayerSaveLoadService.AddCollection<PlayerStatsCollection>(PlayerCollectionName.PLAYER_STATS, "training");

        // The lambda delays reading the property, so registering the start step does not itself
        // ask for the service.
        PlayerService.AddToStart(StartOrder.effect, () => PlayerService.EffectService);
        PlayerService.AddToStart(StartOrder.player_stats, () => PlayerService.PlayerStatsService);

        Tables.Add(EnemyBaseStatData.Compute);
        // The type argument picks the configuration class and the argument names its stat, so the
        // two must be changed together.
        Tables.Add(() => HeroStatConfigData.Compute<HeroAttackStatConfigData>(StatType.attack));
        Tables.Add(() => HeroStatConfigData.Compute<HeroAttackSpeedStatConfigData>(StatType.attack_speed));
        Tables.Add(() => HeroStatConfigData.Compute<HeroHealthStatConfig>(StatType.health));
        Tables.Add(() => HeroStatConfigData.Compute<HeroHealthRegenStatConfigData>(StatType.health_regen));
        Tables.Add(() => HeroStatConfigData.Compute<HeroCritChanceStatConfigData>(StatType.critical_chance));
        Tables.Add(() => HeroStatConfigData.Compute<HeroCritDamageStatConfigData>(StatType.critical_damage));
        Tables.Add(() => HeroStatConfigData.Compute<HeroDoubleShotStatConfigData>(StatType.double_shot));
        Tables.Add(() => HeroStatConfigData.Compute<HeroTripleShotStatConfigData>(StatType.triple_shot));
        Tables.Add(() => HeroStatConfigData.Compute<HeroAdvAttackStatConfigData>(StatType.adv_atk));
        Tables.Add(() => HeroStatConfigData.Compute<HeroDamageBonusEnemyStatConfigData>(StatType.damage_bonus_enemy));

        RichPlayer.AddWealth(() =>
        {
            var stats = PlayerService.PlayerStatsService;
            // The lower of two limits wins: with a top level of 500 and a FarLevel of 300, the
            // stat is set to 300, and with 200 and 300 to 200.
            foreach (var stat in stats.GetSortedStatTypes()) stats.CheatStatLevel(stat, Math.Min(stats.TopLevelOf(stat), HeroStatConfigData.FarLevel));
        });

        Physics.Gravity = BattleScale.Gravity;
        FighterTemplates.Register();
        Sandbox.SandboxTemplates.Register();
        // Registered without its type, so that code that opens all views leaves out the arena, which ends the battle and unlocks all features.
        Templates.Add(ArenaScreen.Key, () => new ArenaScreen().Object);
    }
}
