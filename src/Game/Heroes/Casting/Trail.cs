/*
 * Counts time and spawns the effect at the object's seen place every 0.05 seconds, at most once
 * per frame.
 */
namespace Skills;

/// <summary>Leaves small effects behind while its object flies.</summary>
public sealed class Trail(string effectKey) : SceneComponent
{
    const float Interval = 0.05f;

    float _time;

    /// <summary>
    /// The timer starts full, so the first update already leaves an effect.
    /// </summary>
    protected override void OnEnabled() => _time = Interval;

    protected override void OnUpdate(float seconds)
    {
        _time += seconds;
        if (_time < Interval) return;
        _time = 0;
        GamePlayHelper.AsyncSpawn(effectKey, SeenPlace.Of(Object));
    }
}
