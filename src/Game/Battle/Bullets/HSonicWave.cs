namespace Battle;

/// <summary>A wave that flies straight on and hits each enemy on its way once.</summary>
public sealed class HSonicWave : SceneComponent
{
    readonly PassingHit _hit = new();
    Vector2 _place;
    float _speed, _duration, _direction;
    int _seenDirection;

    protected override void OnCreated() => this.Sub(MessageId.skill_remove_all_active_object, ReturnPool);

    public void Init(float timeLife, float speed, in DamageTransfer transfer)
    {
        (_duration, _speed) = (timeLife, speed);
        _hit.Begin(transfer);
    }

    /// <param name="seenDirection">Drawn direction. It can differ while a boss that has run past the hero is still drawn on its old side.</param>
    public void Fire(Vector2 position, float direction, SeenPlace seen, int seenDirection)
    {
        (_place, _direction, _seenDirection) = (position, direction, seenDirection);
        Object.Position = seen.Point;
        Object.Scale = new Vector2(seenDirection, 1);
        Object.Active = true;
    }

    protected override void OnUpdate(float seconds)
    {
        var step = new Vector2(_speed * seconds, 0);
        _place += _direction * step;
        Object.Position += _seenDirection * step;
        _duration -= seconds;
        _hit.DamageAround(_place);
        if (_duration < 0) ReturnPool();
    }

    void ReturnPool() => PoolUtil.ReturnGO(Object);
}
