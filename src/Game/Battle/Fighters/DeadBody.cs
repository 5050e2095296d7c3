namespace Battle;

/// <summary>The body of a beaten enemy: it is thrown back, falls, and disappears.</summary>
public sealed class DeadBody : SceneComponent
{
    static readonly Vector2 s_throw = new(3, 5);

    FigureView _figure = null!;
    Vector2 _velocity;
    float _time;

    /// <summary>Seconds until the body disappears.</summary>
    public float Rest { get; init; } = 0.6f;
    /// <summary>Factor of the speed at which the body is thrown back. Below 1, the body also shakes the ground.</summary>
    public float Lightness { get; init; } = 1;
    public string Animation { get; init; } = AnimName.Fall;
    /// <summary>Key of the effect that bursts out of the body.</summary>
    public required string Burst { get; init; }

    protected override void OnCreated() => _figure = Get<FigureView>()!;

    public void Fall()
    {
        _velocity = s_throw * new Vector2(_figure.FacesLeft ? 1 : -1, 1) * Lightness;
        _time = 0;
        Object.Active = true;
        _figure.Puppet.Play(Animation);
        // Skips the transition from the pose in which the pooled body's last fall ended.
        _figure.Puppet.Advance(0.07f);
        _figure.Puppet.Flash = Lightness < 1 || Effect.MayShine() ? 1 : FighterLook.Glimmer;
    }

    protected override void OnUpdate(float seconds)
    {
        _time += seconds;
        _velocity.Y += Physics.Gravity * seconds;
        var place = Object.Position + _velocity * seconds;
        if (place.Y < _figure.Ground) (place.Y, _velocity) = (_figure.Ground, Vector2.Zero);
        Object.Position = place;
        if (_time < Rest) return;
        if (Lightness < 1) CamShakeUtil.ShakeBy(9, 0.12f);
        GamePlayHelper.AsyncSpawn(Burst, SeenPlace.Of(Object) + new Vector2(0, 0.3f * Object.Scale.Y));
        PoolUtil.ReturnGO(Object);
    }
}
