namespace Skills;

/// <summary>
/// A skill that follows the hero in the air. Its logical position is above the hero. There it would hide the sign that shows the stage, so the skill
/// is drawn elsewhere.
/// </summary>
public abstract class HoveringSkill : SkillBase
{
    /// <summary>Height of the drawn skill's sway in drawing units, and its rate in radians a second.</summary>
    const float Sway = 12, SwayRate = 3.4f;

    float _activeTime, _offsetY;

    /// <summary>Logical heights over the road.</summary>
    public required float startHeight { get; init; }
    public required float height { get; init; }
    public required float exitHeight { get; init; }
    /// <summary>Distance by which the logical height bobs, and seconds from up to down.</summary>
    public float offsetY { get; init; }
    public float bobPeriod { get; init; }
    /// <summary>Speed at which the logical position follows the hero, for each unit of the remaining distance.</summary>
    public float followSpeed { get; init; } = 5;

    /// <summary>Drawn position in drawing units: distance behind the hero, and height over the road. Helpers choose the side themselves.</summary>
    public required Vector2 seat { get; init; }
    /// <summary>Offset from the seat at which the skill appears, seconds until it reaches the seat, and offset at which it disappears.</summary>
    public required Vector2 arrival { get; init; }
    public float arrivalTime { get; init; } = 0.4f;
    public Vector2 departure { get; init; }

    /// <summary>Logical position of the skill, from which it shoots.</summary>
    protected Vector2 Place { get; private set; }

    protected override SeenPlace Seen =>
        PlaceAt(arrival * (1 - Ease.QuadOut.At(Age / arrivalTime)) + departure * Ease.QuadIn.At(ExitProgress))
        + new Vector2(0, Sway * MathF.Sin(Age * SwayRate)) * BattleScale.Unit;

    public override SeenPlace Entrance => PlaceAt(Vector2.Zero);

    /// <summary>Returns the drawn position at an offset from the seat.</summary>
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
