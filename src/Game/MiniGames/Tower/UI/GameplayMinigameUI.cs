namespace MiniGame;

/// <summary>The squares of a floor. While a finger is on them, those within the tool's reach are framed. Lifting the finger uses the tool.</summary>
public sealed class GameplayMinigameUI : Widget
{
    public const float Width = 2 * Frame + MiniGameConstant.COLUMN * Pitch - Gap, Height = 2 * Frame + MiniGameConstant.ROW * Pitch - Gap;
    public const float Gap = 4;
    const float Frame = 34, Pitch = Array2DPoint.Side + Gap, Spreading = 0.045f;

    readonly Array2DPoint[] _matrix;
    readonly Grid _container;
    readonly List<Array2DPoint> _lastHighlight = [];
    readonly Widget _hand;
    readonly Image _tool;
    Array2DIndex? _under;

    public GameplayMinigameUI()
    {
        this.Sized(Width, Height);
        Add(new Image("ui/modal").Fill());
        _container = Add(new Grid { Columns = MiniGameConstant.COLUMN, Cell = new(Array2DPoint.Side), Gap = new(Gap) });
        _container.Fill(Frame, Frame, Frame, Frame);
        _matrix = [.. from row in Enumerable.Range(0, MiniGameConstant.ROW)
            from col in Enumerable.Range(0, MiniGameConstant.COLUMN)
            select _container.Add(new Array2DPoint(this, new(row, col)))];
        foreach (var square in _matrix)
        {
            square.OnClick += () => Choose(square.Index);
            square.Touched += isDown =>
            {
                if (isDown) CarryTo(square.Index);
                else PutAway();
            };
        }
        _hand = Add(new Widget { TakesTouches = false, Visible = false }.Anchored(0, 0, 0, 0));
        _hand.Add(Pieces.Glow(0, 0, 420, Palette.Accent.Fade(0.7f)));
        _tool = _hand.Add(new Image { KeepShape = true }.Anchored(0.5f, 0.5f, 150, 150, 10, 40));
    }

    /// <summary>Raised when the player uses the tool on a square.</summary>
    public event Action<Array2DIndex>? Chosen;

    public MoneyType Tool
    {
        get;
        set
        {
            field = value;
            _tool.Sprite = LoadSpriteService.LoadCurrencyIcon(value);
        }
    }

    public int Hidden => _matrix.Count(square => square.Reward != null);
    public int Found => _matrix.Count(square => square is { Reward: not null, IsOpened: true });

    public Array2DPoint this[Array2DIndex at] => _matrix[at.row * MiniGameConstant.COLUMN + at.col];

    public void ShowData(IReadOnlyDictionary<Array2DIndex, PlayerMiniGameWeb> floor, MiniGameRoomType room)
    {
        foreach (var square in _matrix) square.RefreshData(floor[square.Index], room);
    }

    /// <summary>Turns the squares over, diagonal by diagonal, to show another floor.</summary>
    public Tween ReloadData(IReadOnlyDictionary<Array2DIndex, PlayerMiniGameWeb> floor, MiniGameRoomType room)
    {
        const float Step = 0.05f;
        Tween last = null!;
        foreach (var square in _matrix) last = square.Turn((square.Index.row + square.Index.col) * Step, floor[square.Index], room);
        return last;
    }

    /// <summary>Lights these squares, beginning with those nearest to <paramref name="from"/>.</summary>
    /// <param name="lamps">The lamps to which the rewards fly.</param>
    public void OpenIndexes(List<Array2DIndex> opened, Array2DIndex from, Lamps? lamps = null)
    {
        int found = Found;
        foreach (var square in opened.Select(at => this[at]).Where(square => !square.IsOpened))
        {
            float delay = Math.Max(Math.Abs(square.Index.row - from.row), Math.Abs(square.Index.col - from.col)) * Spreading;
            square.Open(delay, square.Reward == null ? null : lamps?[found++]);
        }
    }

    /// <summary>Lights the rest of the floor when all rewards are found.</summary>
    public void OpenRest(Array2DIndex from) =>
        OpenIndexes([.. _matrix.Select(square => square.Index)], from);

    // --- The tool under the finger ---

    protected override bool TakesDrags => true;

    protected override void OnDragStart(Vector2 point) => Carry(point);

    protected override void OnDrag(Vector2 point, Vector2 step) => Carry(point);

    protected override void OnDragEnd(Vector2 point) => Drop(point);

    public void CarryTo(Array2DIndex at) => Carry(this[at].CanvasRect.Center);

    /// <summary>Shows the tool at this point, and frames the squares that it reaches.</summary>
    public void Carry(Vector2 point)
    {
        _hand.Visible = true;
        _hand.CanvasPosition = point;
        if (FindSquare(point) is var under && under == _under) return;
        _under = under;
        HideHighlight();
        if (under is not { } at) return;
        _lastHighlight.AddRange(TowerLight.ReachOf(Tool, at).Select(each => this[each]));
        foreach (var square in _lastHighlight) square.ShowHighlight(true);
    }

    public void Drop(Vector2 point)
    {
        PutAway();
        if (FindSquare(point) is { } at) Choose(at);
    }

    public void PutAway()
    {
        HideHighlight();
        (_hand.Visible, _under) = (false, null);
    }

    void HideHighlight()
    {
        foreach (var square in _lastHighlight) square.ShowHighlight(false);
        _lastHighlight.Clear();
    }

    void Choose(Array2DIndex at)
    {
        // A frozen widget gets no touches, but a tool can still be dragged here from outside.
        if (!IsFrozen) Chosen?.Invoke(at);
    }

    Array2DIndex? FindSquare(Vector2 point)
    {
        var floor = _container.CanvasRect;
        if (!floor.Contains(point)) return null;
        return new(Place(floor.Top - point.Y, floor.Height, MiniGameConstant.ROW),
            Place(point.X - floor.Left, floor.Width, MiniGameConstant.COLUMN));

        static int Place(float way, float whole, int count) => Math.Clamp((int)(way / whole * count), 0, count - 1);
    }
}
