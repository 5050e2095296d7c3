namespace Battle;

/// <summary>What is left of a fighter: it is thrown over, falls, and is gone.</summary>
public sealed class DeadBody : SceneComponent
{
    static readonly Vector2 s_throw = new(3, 5);

    FigureView _figure = null!;
    Vector2 _velocity;
    float _time;

    /// <summary>Seconds until it goes.</summary>
    public float Rest { get; init; } = 0.6f;
    /// <summary>How far it flies; heavy ones shake the ground instead.</summary>
    public float Lightness { get; init; } = 1;
    /// <summary>Key of what bursts out of it. Without one it only lies there.</summary>
    public string Burst { get; init; } = "";

    /// <summary>
    /// Takes the place of a fighter that has just died: as large, dressed alike, facing the same way, with the same thing in its hand.
    /// </summary>
    public static void Spawn(string key, Agent agent)
    {
        if (PoolUtil.Rent(key) is not { } body) return;
        body.Position = agent.SkeletonAnim.Feet.Point;
        body.Scale = agent.Trans.Scale * agent.SkeletonAnim.Growth;
        var puppet = body.Get<FigureView>()!.Puppet;
        (puppet.Look, puppet.Held) = (agent.SkeletonAnim.Look, agent.SkeletonAnim.Held);
        body.Get<DeadBody>()!.Fall(agent.SkeletonAnim.Facing, agent.SkeletonAnim.Ground.Point.Y);
    }

    protected override void OnCreated() => _figure = Get<FigureView>()!;

    void Fall(int direction, float ground)
    {
        _figure.Ground = ground;
        _velocity = s_throw * new Vector2(-direction, 1) * Lightness;
        _time = 0;
        _figure.FacesLeft = direction < 0;
        Object.Active = true;
        _figure.Puppet.Play(AnimName.Fall);
        // Past the blend, which would begin with the end of its last fall.
        _figure.Puppet.Advance(0.07f);
        _figure.Puppet.Flash = 1;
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
