namespace Battle;

/// <summary>A pooled effect of effects.json. It begins when it is switched on, and returns to its pool by itself.</summary>
public sealed class FxAttack(string recipe) : SceneComponent
{
    EffectView _view = null!;

    protected override void OnCreated() => _view = Get<EffectView>()!;

    /// <summary>Plays the effect as large as in its file.</summary>
    public static void Show(string key, SeenPlace place, int direction = 1) => PoolUtil.Rent(key)?.Get<FxAttack>()?.Play(place, direction);

    /// <param name="direction">1 as drawn, -1 mirrored.</param>
    public void Play(SeenPlace place, int direction, float size = 1, float speed = 1)
    {
        _view.Speed = speed;
        Object.Position = place.Point;
        Object.Scale = BattleScale.Figure * size * new Vector2(direction, 1);
        Object.Active = true;
    }

    protected override void OnEnabled() => _view.Effect.Start(recipe);

    protected override void OnDisabled() => (Object.Scale, _view.Speed) = (new Vector2(BattleScale.Figure), 1);

    protected override void OnUpdate(float seconds)
    {
        if (_view.Effect.IsOver) PoolUtil.ReturnGO(Object);
    }
}
