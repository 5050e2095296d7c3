namespace Battle;

/// <summary>Leaves small effects behind while its object flies.</summary>
/// <param name="interval">Seconds from one effect to the next.</param>
public sealed class Trail(string effectKey, float interval = 0.05f) : SceneComponent
{
    float _time;

    protected override void OnEnabled() => _time = interval;

    protected override void OnUpdate(float seconds)
    {
        _time += seconds;
        if (_time < interval) return;
        _time = 0;
        GamePlayHelper.AsyncSpawn(effectKey, SeenPlace.Of(Object));
    }
}
