using Campaign;

namespace Workshop;

/// <summary>
/// A boss fight in which each moment comes at a fixed second, so that pictures can be taken of it:
/// <c>./play --open boss_fight --stage 10103 --shot x.png --at 16,16.25,16.5</c>.
/// The boss is announced at second 5, gets angry at 10 and falls at 16. With boss_fight:1 the hero falls, too; with boss_fight:2 the boss survives,
/// and the time runs out at 50.
/// </summary>
static class BossFightByClock
{
    public const string Key = "boss_fight";
    const double LastWaveFalls = 4, Angry = 10, Falls = 16;
    const int HeroFallsToo = 1, TimeRunsOut = 2;

    static ManagerModeCampaign Battle => (ManagerModeCampaign)ManagerModeBase.Instance!;

    public static async Task Run(int end)
    {
        Battle.Player!.SetImmortal(true);
        await Wait.Until(() => Loop.GameTime >= LastWaveFalls && Battle.DictEnemies.Count > 0);
        PlayerService.CampaignService.CurrentWave = CampaignConstant.WAVE_MAX;
        foreach (var enemy in Battle.GetListEnemies()) Strike(enemy, 1);
        await Wait.Until(() => Battle.Boss != null);
        var (hero, boss) = (Battle.Player!, Battle.Boss!);
        boss.SetImmortal(true);
        await Until(Angry);
        Strike(boss, 0.8);
        if (end == TimeRunsOut) return;
        await Until(Falls);
        Strike(boss, 1);
        if (end == HeroFallsToo) Strike(hero, 1);
    }

    static Task Until(double time) => Wait.Until(() => Loop.GameTime >= time);

    /// <summary>Takes a share of a fighter's current health. Other blows can't kill the fighter.</summary>
    static void Strike(IAgent who, double share)
    {
        who.SetImmortal(false);
        var damage = who.AgentStats.GetCurrentHealth() * share;
        Battle.OnAgentTakeDamage(who.InstanceId, new DamageTransfer(damage, true, Battle.Player!, who));
        who.SetImmortal(true);
    }
}
