namespace Skills;

/// <summary>
/// A skill that hovers over the hero and goes with him. Up there hangs the sign of the stage, so it is seen behind his back instead, and
/// comes and leaves by ways of its own.
/// </summary>
public abstract class HoveringSkill : SkillBase
{
    /// <summary>How it sways, in drawing units, and how often.</summary>
    const float Sway = 12, SwayRate = 3.4f;

    float _activeTime, _offsetY;

    /// <summary>How high the rules have it over the road: when it is cast, while it works, and when it leaves.</summary>
    public required float startHeight { get; init; }
    public required float height { get; init; }
    public required float exitHeight { get; init; }
    /// <summary>It bobs so far up and down, and changes every so many seconds.</summary>
    public float offsetY { get; init; }
    public float bobPeriod { get; init; }
    /// <summary>The share of the way to the hero that it goes in a second.</summary>
    public float followSpeed { get; init; } = 5;

    /// <summary>Where it is seen, in drawing units: how far behind the hero's back or beside him, and how high over the road.</summary>
    public required Vector2 seat { get; init; }
    /// <summary>From there: where it comes from, in how many seconds, and where it leaves to.</summary>
    public required Vector2 arrival { get; init; }
    public float arrivalTime { get; init; } = 0.4f;
    public Vector2 departure { get; init; }

    /// <summary>Where the rules have it.</summary>
    protected Vector2 Place { get; private set; }

    protected override SeenPlace Seen =>
        On(arrival * (1 - Ease.QuadOut.At(Age / arrivalTime)) + departure * Ease.QuadIn.At(Leaving))
        + new Vector2(0, Sway * MathF.Sin(Age * SwayRate)) * BattleScale.Unit;

    public override SeenPlace Entrance => On(Vector2.Zero);

    /// <summary>So far from its seat, on its way there or away.</summary>
    protected virtual SeenPlace On(Vector2 way) => player!.SkeletonAnim.Beside(seat.X + way.X, seat.Y + way.Y);

    public override void OnEnter()
    {
        (Place, _activeTime, _offsetY) = (new Vector2(player!.Position.X, startHeight), 0, offsetY);
        base.OnEnter();
    }

    protected override void UpdateStatus(float dt)
    {
        _activeTime += dt;
        if (_activeTime > bobPeriod) (_activeTime, _offsetY) = (0, -_offsetY);
        float goal = skillState switch
        {
            SkillState.Enter => height,
            SkillState.Execute => height + _offsetY,
            _ => exitHeight,
        };
        Place += (new Vector2(player!.Position.X, goal) - Place) * Math.Clamp(followSpeed * dt, 0, 1);
    }
}
