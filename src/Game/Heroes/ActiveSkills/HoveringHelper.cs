namespace Skills;

/// <summary>Somebody who hovers behind the hero's back and looks at him. Whoever comes while others hover is seen on the next free seat.</summary>
public abstract class HoveringHelper : HoveringSkill
{
    /// <summary>
    /// How far from its own seat each is, in drawing units, and how large one is seen there. The first are the farthest. A giant hides those
    /// before the hero, so they come last.
    /// </summary>
    static readonly (Vector2 Way, float Size)[] s_seats =
        [(Vector2.Zero, 1), (new(95, -175), 0.8f), (new(180, 50), 0.7f), (new(-590, 120), 0.75f), (new(-600, -110), 0.7f)];
    static readonly HoveringHelper?[] s_seated = new HoveringHelper?[s_seats.Length];

    int _seat;

    /// <summary>Whoever would hover behind the pet on the first seat begins with the second.</summary>
    public int firstSeat { get; init; }

    protected FigureView Figure { get; private set; } = null!;

    protected override Vector2 Seat => PlaceOf(_seat);

    public override SeenPlace Entrance => player!.SkeletonAnim.Beside(PlaceOf(FreeSeat).X, PlaceOf(FreeSeat).Y);

    /// <summary>Whoever finds none shares the last.</summary>
    int FreeSeat => Array.IndexOf(s_seated, null, firstSeat) is >= 0 and var free ? free : s_seats.Length - 1;

    Vector2 PlaceOf(int number) => seat + s_seats[number].Way;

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
