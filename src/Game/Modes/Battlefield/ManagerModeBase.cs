using System.Numerics;
using Battle;
using PlayerData;
using VelBase.Pools;

namespace Modes;

/// <summary>
/// Drives a battle: it owns the hero and the enemies, moves them every frame, brings each hit to whom it struck, and answers who is
/// near.
/// </summary>
public abstract class ManagerModeBase : SceneComponent, IFindable
{
    private const int MostFound = 10;
    private const float DefaultHitStop = 0.2f;

    private readonly Collider[] _found = new Collider[MostFound];
    private readonly List<IAgent> _moving = [];
    private float _hitStopTime;

    /// <summary>The manager of the open mode.</summary>
    public static ManagerModeBase? Instance { get; private set; }
    /// <summary>Half the width of the arena.</summary>
    public static float WallBound { get; private set; } = 8.64f;
    public static HitStop HitStop { get; private set; }

    public IAgent? Player { get; protected set; }
    /// <summary>The living enemies, by the id of their collider.</summary>
    public Dictionary<int, IAgent> DictEnemies { get; } = [];

    protected override void OnCreated()
    {
        Instance = this;
        HitStop = HitStop.None;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void OnUpdate(float seconds)
    {
        EndHitStop(seconds);
        if (Player is not { } hero) return;
        hero.OnUpdate(Vector2.Zero);
        // Enemies come and go while they move.
        _moving.AddRange(DictEnemies.Values);
        foreach (var enemy in _moving)
            if (DictEnemies.ContainsKey(enemy.InstanceId)) enemy.OnUpdate(hero.Position);
        _moving.Clear();
    }

    protected void SpawnInstanceHero(Vector2 position)
    {
        if (PoolUtil.Rent($"hero_{PlayerService.HeroService.GetHeroUsing()}")?.Get<HeroAgent>() is not { } hero) return;
        Player = hero;
        hero.OnSpawned(position, GamePlayHelper.StartForce);
        hero.SetForce(GamePlayHelper.PlayerRangeForceX, GamePlayHelper.MobRangeForceY);
    }

    /// <summary>The caller then gives it the stats of its stage.</summary>
    protected IAgent? SpawnInstanceEnemy(Vector2 position, string enemyType, bool isBoss)
    {
        if (PoolUtil.Rent($"Enemy{enemyType}")?.Get<EnemyAgent>() is not { } enemy) return null;
        var inwards = position.X > 0 ? -1 : 1;
        enemy.IsBoss = isBoss;
        enemy.SetDirection(inwards);
        enemy.SetForce(
            GamePlayHelper.PlayerRangeForceX * Chance.Range(1.2f, 1.5f), GamePlayHelper.MobRangeForceY * Chance.Range(0.33f, 0.66f));
        enemy.OnSpawned(position, GamePlayHelper.StartForce * new Vector2(inwards, 1));
        DictEnemies.Add(enemy.InstanceId, enemy);
        if (isBoss && Player is { } hero) hero.Target = enemy;
        return enemy;
    }

    public List<IAgent> GetListEnemies() => [.. DictEnemies.Values];

    public IAgent? GetAgentById(int id) =>
        Player is { } hero && hero.InstanceId == id && !hero.AgentStats.IsDead() ? hero : DictEnemies.GetValueOrDefault(id);

    /// <summary>The one way by which damage comes to a fighter. Whoever is dead or unknown takes none.</summary>
    public void OnAgentTakeDamage(int id, in DamageTransfer damageTransfer)
    {
        if (GetAgentById(id) is not { } agent || agent.AgentStats.IsDead()) return;
        agent.TakeDamage(damageTransfer);
        if (agent != Player && agent.AgentStats.IsDead()) DictEnemies.Remove(id);
    }

    public bool HasEnemyInRange(Vector2 fromPos, float range) => Physics.OverlapCircle(fromPos, range, LayerConstant.MobLayer, _found) > 0;

    public IAgent? FindNearestEnemyInRange(Vector2 fromPos, float range)
    {
        IAgent? nearest = null;
        var shortest = float.MaxValue;
        var count = Physics.OverlapCircle(fromPos, range, LayerConstant.MobLayer, _found);
        for (var i = 0; i < count; i++)
        {
            if (!DictEnemies.TryGetValue(_found[i].InstanceId, out var enemy)) continue;
            var distance = Vector2.DistanceSquared(enemy.Position, fromPos);
            if (distance < shortest) (nearest, shortest) = (enemy, distance);
        }
        return nearest;
    }

    public IAgent? FindRandomEnemyInRange(Vector2 fromPos, float range)
    {
        var count = Physics.OverlapCircle(fromPos, range, LayerConstant.MobLayer, _found);
        return count == 0 ? null : DictEnemies.GetValueOrDefault(_found[Chance.Next(count)].InstanceId);
    }

    /// <summary>Fighters stand still for a moment, while time goes on. A weaker stop does not end a stronger one.</summary>
    public void InvokeHitStopEffect(float time, HitStop hitStop)
    {
        if (hitStop < HitStop) return;
        _hitStopTime = time > 0 ? time : DefaultHitStop;
        SetHitStop(hitStop);
    }

    private void EndHitStop(float seconds)
    {
        if (HitStop == HitStop.None) return;
        _hitStopTime -= seconds;
        if (_hitStopTime <= 0) SetHitStop(HitStop.None);
    }

    private void SetHitStop(HitStop hitStop)
    {
        HitStop = hitStop;
        Player?.OnHitStopHandler(hitStop);
        foreach (var enemy in GetListEnemies()) enemy.OnHitStopHandler(hitStop);
    }
}
