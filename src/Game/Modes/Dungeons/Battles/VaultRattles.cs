/*
 * Waits for the message that names the boss, then listens to that fighter's damage event. Each
 * blow restarts the shaking clock and throws coins, and OnUpdate turns the clock into a hop with a
 * fading sideways swing. The killing blow changes the figure, starts the pouring and lets go of
 * the vault, after which only the pouring goes on.
 */
namespace Dungeons;

/// <summary>
/// Animates the vault, the foe of the gold dungeon: it hops at each blow, bulges, and springs open. The coins that it loses are only for show.
/// </summary>
public sealed class VaultRattles : SceneComponent
{
    const string Open = "Enemye_gold_dungeon_open";
    const float Hop = 26 * BattleScale.Unit, Swing = 7 * BattleScale.Unit, Swings = 4, Shaking = 0.5f;
    const float LastPart = 0.25f, Bulge = 1.12f, Pouring = 0.4f;
    static readonly Vector2 s_slot = new(0.1f, -0.1f), s_door = new(0, 0.1f);

    IAgent? _vault;
    SeenPlace _opened;
    float _shaken = Shaking, _pours = float.MaxValue;

    protected override void OnCreated()
    {
        Art.Figure(Open);
        this.Sub<BossInstanceIdMessage>(MessageId.boss_instance_id, boss =>
        {
            _vault = ManagerModeBase.Instance?.GetEnemyById(boss.bossInstanceId);
            _vault?.AgentDamages!.OnTakenDamageAction += Rattle;
        });
    }

    protected override void OnDisabled() => Forget();

    /// <summary>
    /// Runs on death and on disabling; a second call does nothing, since the vault is already null.
    /// </summary>
    void Forget()
    {
        _vault?.AgentDamages!.OnTakenDamageAction -= Rattle;
        _vault = null;
    }

    void Rattle(DamageTransfer blow)
    {
        var look = _vault!.SkeletonAnim;
        _shaken = 0;
        for (int handful = blow.isCritical ? 2 : 1; handful > 0; handful--) FxAttack.Show("fx_rattle-coins", look.Head + s_slot);
        if (_vault.AgentStats.GetCurrentHealthPercent() < LastPart) look.Growth = Bulge;
        if (!_vault.AgentStats.IsDead()) return;
        look.Look = Open;
        (_opened, _pours) = (look.Chest + s_door, 0);
        Forget();
    }

    protected override void OnUpdate(float seconds)
    {
        // Frame times are too small to lessen float.MaxValue, so nothing pours until the killing
        // blow sets the countdown to 0.
        if ((_pours -= seconds) <= 0)
        {
            _pours = Pouring;
            FxAttack.Show("fx_gold-rush", _opened);
        }
        if (_vault == null || _shaken >= Shaking) return;
        // The cap makes the last step end at part 1, where swing and hop are practically zero and
        // the vault is back in place.
        _shaken = Math.Min(_shaken + seconds, Shaking);
        float part = _shaken / Shaking;
        float swing = MathF.Sin(part * Swings * MathF.Tau) * (1 - part);
        _vault.SkeletonAnim.Nudge = new Vector2(Swing * swing, Hop * MathF.Sin(part * MathF.PI));
    }
}
