namespace Skills;

/// <summary>
/// A skill that hovers over the hero and follows the hero. The stage's sign hangs up there, so the skill is drawn elsewhere, as a rule behind
/// the hero's back, and the way in which it is seen to come and leave is independent of its logical position.
/// </summary>
public abstract class HoveringSkill : SkillBase
{
    /// <summary>Height of its sway in drawing units, and the rate in radians a second.</summary>
    const float Sway = 12, SwayRate = 3.4f;

    float _activeTime, _offsetY;

    /// <summary>Logical height over the road: at the cast, while it works, and when it leaves.</summary>
    public required float startHeight { get; init; }
    public required float height { get; init; }
    public required float exitHeight { get; init; }
    /// <summary>Distance by which its logical height bobs up and down, and seconds between two changes.</summary>
    public float offsetY { get; init; }
    public float bobPeriod { get; init; }
    /// <summary>Rate at which its logical position follows the hero, as a share of the remaining way a second.</summary>
    public float followSpeed { get; init; } = 5;

    /// <summary>Place at which it is drawn, in drawing units: distance behind or beside the hero, and height over the road.</summary>
    public required Vector2 seat { get; init; }
    /// <summary>Offset from the seat at which it appears, seconds until it reaches the seat, and offset to which it leaves.</summary>
    public required Vector2 arrival { get; init; }
    public float arrivalTime { get; init; } = 0.4f;
    public Vector2 departure { get; init; }

    /// <summary>Logical position, from which it shoots.</summary>
    protected Vector2 Place { get; private set; }

    protected override SeenPlace Seen =>
        PlaceAt(arrival * (1 - Ease.QuadOut.At(Age / arrivalTime)) + departure * Ease.QuadIn.At(ExitProgress))
        + new Vector2(0, Sway * MathF.Sin(Age * SwayRate)) * BattleScale.Unit;

    public override SeenPlace Entrance => PlaceAt(Vector2.Zero);

    /// <summary>Place at an offset from its seat, where it is drawn on its way there or away.</summary>
    protected virtual SeenPlace PlaceAt(Vector2 way) => player!.SkeletonAnim.Beside(seat.X + way.X, seat.Y + way.Y);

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
