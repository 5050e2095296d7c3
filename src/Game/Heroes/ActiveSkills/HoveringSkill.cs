namespace Skills;

/// <summary>
/// A skill that follows the hero in the air. Its logical position is above the hero, where it would hide the sign that shows the stage. So the
/// skill is drawn elsewhere, usually behind the hero. The drawn position doesn't depend on the logical one.
/// </summary>
public abstract class HoveringSkill : SkillBase
{
    /// <summary>Height by which the drawn skill sways, in drawing units, and rate of the sway in radians a second.</summary>
    const float Sway = 12, SwayRate = 3.4f;

    float _activeTime, _offsetY;

    /// <summary>Logical heights over the road: at the cast, while the skill works, and when it leaves.</summary>
    public required float startHeight { get; init; }
    public required float height { get; init; }
    public required float exitHeight { get; init; }
    /// <summary>Distance by which the logical height bobs up and down, and seconds from up to down.</summary>
    public float offsetY { get; init; }
    public float bobPeriod { get; init; }
    /// <summary>Speed at which the logical position follows the hero, for each unit of the remaining distance.</summary>
    public float followSpeed { get; init; } = 5;

    /// <summary>
    /// Position at which the skill is drawn, in drawing units: distance behind the hero, or in front if below 0, and height over the road. A
    /// <see cref="HoveringHelper"/> chooses the side by itself.
    /// </summary>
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

    /// <summary>Returns the drawn position at an offset from the seat. The skill passes such positions when it comes and leaves.</summary>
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
