using Campaign;

namespace Workshop;

/// <summary>
/// A boss fight of the campaign in which each great moment comes at a fixed second, so that it can be filmed:
/// <c>./play --open boss_fight --stage 10103 --shot x.png --at 16,16.25,16.5</c>. The boss is announced at 5, angry at 10, and falls at 16;
/// a new land or hour comes after the last lamp of one. boss_fight:1 lets the hero fall with the same blow, boss_fight:2 lets the time run
/// out, which it does at 53.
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

    /// <summary>Takes a share of its health. Nobody else hurts it.</summary>
    static void Strike(IAgent who, double share)
    {
        who.SetImmortal(false);
        var damage = who.AgentStats.GetCurrentHealth() * share;
        Battle.OnAgentTakeDamage(who.InstanceId, new DamageTransfer(damage, true, Battle.Player!, who));
        who.SetImmortal(true);
    }
}
