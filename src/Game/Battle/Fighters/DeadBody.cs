using System.Numerics;
using Modes;
using VelBase.Pools;

namespace Battle;

/// <summary>What is left of a fighter: it is thrown over, falls, and goes up in a puff.</summary>
/// <param name="isGiant">Too heavy to fly, and full of stolen light that bursts out of it.</param>
public sealed class DeadBody(bool isGiant) : SceneComponent
{
    private const float Rest = 0.6f, Blink = 0.36f, Beat = 0.08f;
    private static readonly Vector2 s_throw = new(3, 5);
    private static readonly Color s_pale = Color.White.Fade(0.25f);

    private FigureView _figure = null!;
    private Vector2 _velocity;
    private float _time;

    /// <summary>Takes the place of a fighter that has just died, in the same size and facing the same way.</summary>
    public static void Spawn(string key, Agent agent)
    {
        if (PoolUtil.Rent(key) is not { } body) return;
        body.Position = agent.Position + agent.SkeletonAnim.Shift;
        body.Scale = agent.Trans.Scale;
        body.Get<DeadBody>()!.Fall(agent.Direction, agent.SkeletonAnim.Ground);
    }

    protected override void OnCreated() => _figure = Get<FigureView>()!;

    private void Fall(int direction, float ground)
    {
        _figure.Ground = ground;
        _velocity = s_throw * new Vector2(-direction, 1) * (isGiant ? 0.3f : 1);
        _time = 0;
        _figure.FacesLeft = direction <= 0;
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
        _figure.Tint = _time > Blink && (_time - Blink) % Beat < Beat / 2 ? s_pale : Color.White;
        if (_time < Rest) return;
        if (isGiant) CamShakeUtil.ShakeCam(ShakeType.HitStrong);
        GamePlayHelper.AsyncSpawn(isGiant ? "fx_treasure" : "fx_vanish", place + new Vector2(0, 0.3f * Object.Scale.Y));
        PoolUtil.ReturnGO(Object);
    }
}
