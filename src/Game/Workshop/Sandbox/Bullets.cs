namespace Sandbox;

/// <summary>A bullet that hits its target exactly once, even if it is removed on the way.</summary>
public abstract class CharacterBullet : BulletLinear
{
    bool _takeDamage;

    protected override void OnEnabled() => _takeDamage = false;

    protected override void OnDisabled() => Deliver();

    protected void Deliver()
    {
        if (_takeDamage || damageTransfer.specificTarget is not { } target) return;
        _takeDamage = true;
        ManagerModeBase.Instance?.OnAgentTakeDamage(target.InstanceId, damageTransfer);
    }
}

/// <summary>A bullet that flies straight on, and hits its target at any height.</summary>
/// <param name="isUpright">Whether the picture stays upright instead of pointing in the direction of flight.</param>
/// <param name="bullets">Pictures, of which each shot shows one.</param>
public class PlayerBullet(bool isUpright, params (string Sprite, float Size)[] bullets) : CharacterBullet
{
    const float Near = 0.2f;

    SceneObject[] _pictures = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        _pictures = [.. bullets.Select(bullet => Object.AddPicture(bullet.Sprite, bullet.Size))];
    }

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        int shown = (int)Chance.VisualRange(0, _pictures.Length);
        for (int i = 0; i < _pictures.Length; i++) _pictures[i].Active = i == shown;
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget && !isUpright);
        // Otherwise a picture that flies to the left would be upside down.
        Object.Scale = new Vector2(1, Math.Abs(Object.Rotation) > 90 ? -1 : 1);
    }

    protected override void CheckImpact()
    {
        if (damageTransfer.specificTarget is { } target && IsContacted(target)) OnContactTarget();
    }

    protected virtual bool IsContacted(IAgent target)
    {
        float past = Place.X - target.Position.X;
        return past * direction.X > 0 || Math.Abs(past) <= Near || Place.Y <= 0;
    }

    void OnContactTarget()
    {
        Deliver();
        ShowImpact(SeenTarget);
    }
}

/// <summary>A bullet that flies in an arc to where its target was when the hero threw it.</summary>
public sealed class Hero109Bullet : PlayerBullet
{
    Vector2 _targetPosition;

    public Hero109Bullet(params (string Sprite, float Size)[] bullets) : base(isUpright: false, bullets) => arcHeight = 2;

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        _targetPosition = targetPosition;
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
    }

    protected override bool IsContacted(IAgent target) => HasReached(_targetPosition);
}

/// <summary>A heavy bullet that is thrown high and falls onto its target.</summary>
public sealed class BulletCurve : CharacterBullet
{
    const float FlightTime = 0.7f, Radius = 0.3f;

    SceneObject _touch = null!;
    Vector2 _velocity;

    protected override void OnCreated()
    {
        base.OnCreated();
        // The collider has its own object, at the logical position of the bullet and not at the drawn one.
        _touch = new SceneObject("touch", Object);
        _touch.Add(new Collider { Radius = Radius, TriggerMask = layerTarget });
        _touch.Add(new DamageDetector()).OnEnterActionWithCharacterBridgeEvent += (_, character) =>
        {
            if (character == damageTransfer.specificTarget) Land();
        };
    }

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        _velocity = (targetPosition - Place) / FlightTime - new Vector2(0, Physics.Gravity * FlightTime / 2);
        _touch.WorldPosition = Place;
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
    }

    protected override void OnUpdate(float seconds)
    {
        _velocity.Y += Physics.Gravity * seconds;
        Fly(_velocity * seconds);
        _touch.WorldPosition = Place;
        if (Place.Y <= 0) Land();
    }

    void Land()
    {
        Deliver();
        ShowImpact(SeenPlace.Of(Object));
    }
}
