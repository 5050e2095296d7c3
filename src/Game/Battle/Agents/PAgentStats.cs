/*
 * Holds the hero's own stats in constantStats, which two messages keep up to date during a battle,
 * each followed by ApplyBuffs.
 */
namespace Battle;

/// <summary>The stats of the hero, taken from <see cref="PlayerStatsService"/>. Every second the hero regains some health.</summary>
public sealed class PAgentStats : AgentStats
{
    const float RegenInterval = 1;

    double _regenAt;

    public override void Init(IAgent agent)
    {
        base.Init(agent);
        this.Sub<PlayerStatEnhanceMessage>(MessageId.player_stat_enhance_success, OnStatEnhanceSuccess);
        this.Sub(MessageId.player_stat_change, OnPlayerStatChange);
    }

    public override void InitStats()
    {
        Load(PlayerService.PlayerStatsService.GetPlayerStats());
        CurrentHealth = currentStats.GetStat(StatType.health);
        PublishHealth();
        // Starts a full interval, so a due time left from before cannot heal at once.
        _regenAt = Loop.GameTime + RegenInterval;
        base.InitStats();
    }

    protected override void OnUpdate(float seconds)
    {
        if (Loop.GameTime < _regenAt || IsDead()) return;
        // Counts from now, not from the old due time, so missed seconds are lost: due at 5 but run
        // at 7.3, it heals once and waits until 8.3.
        _regenAt = Loop.GameTime + RegenInterval;
        ChangeHealth(isAdd: true, currentStats.GetStat(StatType.health_regen), isCritical: false);
    }

    void OnPlayerStatChange()
    {
        constantStats.Copy(PlayerService.PlayerStatsService.GetPlayerStats());
        ApplyBuffs();
    }

    void OnStatEnhanceSuccess(PlayerStatEnhanceMessage message)
    {
        // Takes the new value from the message and leaves the other stats alone.
        constantStats.ReplaceStat(message.StatType, message.currentStat);
        ApplyBuffs();
    }
}
