namespace Modes;

/// <summary>The living enemies of a battle. A limited number of them chase the hero, and the others wait for their turn.</summary>
public sealed class EnemyManager
{
    const int maxChase = 10;

    readonly List<int> _streamMob = [];
    readonly List<int> _chaseMob = [];
    readonly List<IAgent> _turns = [];

    /// <summary>The living enemies by the ids of their colliders.</summary>
    public Dictionary<int, IAgent> Living { get; } = [];

    public void Add(IAgent enemy)
    {
        _streamMob.Add(enemy.InstanceId);
        Living[enemy.InstanceId] = enemy;
    }

    public void Remove(int id)
    {
        _streamMob.Remove(id);
        _chaseMob.Remove(id);
        Living.Remove(id);
    }

    public void Clear()
    {
        _streamMob.Clear();
        _chaseMob.Clear();
        Living.Clear();
    }

    public void OnUpdate(Vector2 playerPosition)
    {
        ReleaseToChase();
        // The enemies are copied, since one may die in its own update, and its death may start the next wave.
        _turns.Clear();
        _turns.AddRange(Living.Values);
        foreach (var enemy in _turns)
        {
            if (Living.ContainsKey(enemy.InstanceId)) enemy.OnUpdate(playerPosition);
        }
    }

    void ReleaseToChase()
    {
        if (_chaseMob.Count >= maxChase || _streamMob.Count == 0) return;
        int place = Chance.Next(1, 3) == 1 ? 0 : _streamMob.Count - 1;
        int id = _streamMob[place];
        _streamMob.RemoveAt(place);
        if (!Living.TryGetValue(id, out var enemy)) return;
        enemy.SetForce(GamePlayHelper.PlayerRangeForceX * Chance.Range(1, 1.2f), GamePlayHelper.MobRangeForceY);
        _chaseMob.Add(id);
        enemy.IsPositiveAttack = true;
    }
}
