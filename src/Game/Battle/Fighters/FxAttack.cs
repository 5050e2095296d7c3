using System.Numerics;
using VelBase.Pools;

namespace Battle;

/// <summary>A pooled effect of effects.json. It begins when it is switched on, and returns to its pool by itself.</summary>
public sealed class FxAttack(string recipe) : SceneComponent
{
    private EffectView _view = null!;
    private int _direction = 1;

    protected override void OnCreated() => _view = Get<EffectView>()!;

    /// <param name="direction">-1 throws it to the left.</param>
    /// <param name="speed">That of the attack to which it belongs.</param>
    public void Play(Vector2 position, int direction, float speed)
    {
        Object.Position = position;
        _direction = direction;
        Object.Active = true;
    }

    protected override void OnEnabled()
    {
        _view.Effect.Start(recipe, _direction);
        _direction = 1;
    }

    protected override void OnUpdate(float seconds)
    {
        if (_view.Effect.IsOver) PoolUtil.ReturnGO(Object);
    }
}
