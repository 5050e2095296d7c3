namespace Skills;

/// <summary>
/// Somebody who hovers beside the hero and looks at him. Whoever comes while others hover is seen on the next free seat. There each stays
/// while he turns to and fro, and only his pet changes sides: nobody flies through another.
/// </summary>
public abstract class HoveringHelper : HoveringSkill
{
    /// <summary>In a narrow picture the seats move in, so far from its rim, but no nearer to the hero than this. In drawing units.</summary>
    const float Rim = 90, Nearest = 230;
    /// <summary>
    /// To the left (-1) or right of the hero or over his head (0), how far from its own seat each is, in drawing units, and how large one is
    /// seen there. All are clear of the pet, whichever shoulder that hovers over. Whoever finds none free shares the last.
    /// </summary>
    static readonly (int Side, Vector2 Way, float Size)[] s_seats =
        [(-1, Vector2.Zero, 0.8f), (-1, new(0, -240), 0.72f), (1, Vector2.Zero, 0.8f), (1, new(0, -240), 0.72f), (0, new(0, 60), 0.55f)];
    static readonly HoveringHelper?[] s_seated = new HoveringHelper?[s_seats.Length];

    int _seat;

    /// <summary>Whoever would reach to the pet from the first seat begins with the second.</summary>
    public int firstSeat { get; init; }

    protected FigureView Figure { get; private set; } = null!;

    public override SeenPlace Entrance => On(FreeSeat, Vector2.Zero);

    /// <summary>Behind the hero's back, if there is one: before him a giant may hide it.</summary>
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

    protected override SeenPlace On(Vector2 way) => On(_seat, way);

    SeenPlace On(int number, Vector2 way)
    {
        var (side, aside, _) = s_seats[number];
        var (place, ground, seen) = (seat + aside, player!.SkeletonAnim.Ground, ManagerModeBase.Camera2D.Seen);
        // A helper with others above or beside it comes and leaves on a side where nobody is.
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
