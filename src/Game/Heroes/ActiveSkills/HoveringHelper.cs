namespace Skills;

/// <summary>
/// A skill shown as a helper, which hovers in a free seat (a place near the hero). Helpers don't change sides when the hero turns, or they would fly
/// through each other.
/// </summary>
public abstract class HoveringHelper : HoveringSkill
{
    /// <summary>Least distances of a seat from the picture's edge and from the hero, in drawing units.</summary>
    const float Rim = 90, Nearest = 230;
    /// <summary>
    /// Side of each seat (-1 left of the hero, 1 right, 0 overhead), its offset from <see cref="HoveringSkill.seat"/> in drawing units, and the scale
    /// of a helper there. In these seats, helpers of usual size never touch the pet.
    /// </summary>
    static readonly (int Side, Vector2 Way, float Size)[] s_seats =
        [(-1, Vector2.Zero, 0.8f), (-1, new(0, -240), 0.72f), (1, Vector2.Zero, 0.8f), (1, new(0, -240), 0.72f), (0, new(0, 60), 0.55f)];
    static readonly HoveringHelper?[] s_seated = new HoveringHelper?[s_seats.Length];

    int _seat;

    /// <summary>Number of seats to skip: 1 for a large helper, which would touch the pet in the first seat.</summary>
    public int firstSeat { get; init; }

    protected FigureView Figure { get; private set; } = null!;

    public override SeenPlace Entrance => On(FreeSeat, Vector2.Zero);

    /// <summary>A free seat, if possible behind the hero: in front, a giant may hide the helper.</summary>
    int FreeSeat
    {
        get
        {
            int last = s_seats.Length - 1, behind = player!.SkeletonAnim.FacesLeft ? last / 2 : 0;
            for (int i = firstSeat; i < last; i++)
                if (s_seated[(i + behind) % last] == null) return (i + behind) % last;
            return last;
        }
    }

    protected override SeenPlace PlaceAt(Vector2 way) => On(_seat, way);

    SeenPlace On(int number, Vector2 way)
    {
        var (side, aside, _) = s_seats[number];
        var (place, ground, seen) = (seat + aside, player!.SkeletonAnim.Ground, ManagerModeBase.Camera2D.Seen);
        // The helper overhead comes and leaves vertically, and those in the lower seats horizontally, so that no helper crosses another.
        if (side == 0) way = new Vector2(0, way.X + way.Y);
        else if (aside.Y < 0) way = new Vector2(way.X + way.Y, 0);
        if (!seen.IsEmpty)
        {
            float room = (side < 0 ? ground.Point.X - seen.Left : seen.Right - ground.Point.X) / BattleScale.Unit - Rim;
            place.X = Math.Min(place.X, Math.Max(room, Nearest));
        }
        return ground + new Vector2(side * (place.X + way.X), place.Y + way.Y) * BattleScale.Unit;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Figure = Object.AddFigure($"skill_{skillId}");
    }

    public override void OnEnter()
    {
        _seat = FreeSeat;
        s_seated[_seat] = this;
        (Figure.Order, Object.Scale) = (_seat, new Vector2(s_seats[_seat].Size));
        base.OnEnter();
    }

    protected override void OnDisabled()
    {
        if (s_seated[_seat] == this) s_seated[_seat] = null;
    }

    protected override void Show() => Figure.FacesLeft = (SeenPlace.Of(Object) - player!.SkeletonAnim.Feet).X > 0;
}
