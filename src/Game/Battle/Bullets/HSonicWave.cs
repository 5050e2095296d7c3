using Modes;
using VelBase.Pools;

namespace Battle;

/// <summary>A wave that flies straight on and hits each enemy on its way once.</summary>
public sealed class HSonicWave : SceneComponent
{
    readonly PassingHit _hit = new();
    float _speed, _duration, _direction;
    float? _mirror;

    protected override void OnCreated() => this.Sub(MessageId.skill_remove_all_active_object, ReturnPool);

    public void Init(float timeLife, float speed, in DamageTransfer transfer)
    {
        (_duration, _speed) = (timeLife, speed);
        _hit.Begin(transfer);
    }

    /// <param name="mirror">The wave is seen on the other side of this place: there stands, for the player, whom it meets.</param>
    public void Fire(Vector2 position, float direction, float? mirror = null)
    {
        (_direction, _mirror) = (direction, mirror);
        Object.Position = position;
        Object.Scale = new Vector2(mirror == null ? direction : -direction, 1);
        ShowPicture();
        Object.Active = true;
    }

    void ShowPicture()
    {
        if (Object.Children is [var picture])
            picture.Position = new Vector2(_mirror is { } place ? 2 * (place - Object.Position.X) * Object.Scale.X : 0, 0);
    }

    protected override void OnUpdate(float seconds)
    {
        Object.Position += new Vector2(_direction * _speed * seconds, 0);
        ShowPicture();
        _duration -= seconds;
        _hit.DamageAround(Object.Position);
        if (_duration < 0) ReturnPool();
    }

    void ReturnPool() => PoolUtil.ReturnGO(Object);
}

/// <summary>A hit that moves and reaches each enemy near it once.</summary>
sealed class PassingHit
{
    const float Radius = 0.75f;

    static readonly Collider[] s_found = new Collider[10];

    readonly HashSet<int> _damagedAgents = [];
    DamageTransfer _transfer;

    public void Begin(in DamageTransfer transfer)
    {
        _transfer = transfer;
        _damagedAgents.Clear();
    }

    public void DamageAround(Vector2 position)
    {
        var count = Physics.OverlapCircle(position, Radius, LayerConstant.MobLayer, s_found);
        for (var i = 0; i < count; i++)
            if (_damagedAgents.Add(s_found[i].InstanceId)) ManagerModeBase.Instance?.OnAgentTakeDamage(s_found[i].InstanceId, _transfer);
    }
}
