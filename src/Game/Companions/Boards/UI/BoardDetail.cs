namespace Boards;

/// <summary>Details of the chosen node: its level, what it gives now, and what the next level would give.</summary>
public sealed class BoardDetail : Widget
{
    const float TextLeft = 210;

    readonly Globe _globe;
    readonly Label _name, _level, _now, _next, _note;
    readonly Image _arrow;
    readonly Widget _timeHolder;
    readonly Label _time;

    public BoardDetail()
    {
        this.Sized(1032, 190);
        Add(Pieces.Row().Fill());
        _globe = Add(new Globe { TakesTouches = false }.At(24, 4, 160, 176));
        _name = Add(Pieces.Text(Styles.Heading with { Size = 40 }).At(TextLeft, 14, 590, 54));
        _level = Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, align: Align.Right).At(780, 16, 226, 50));
        var values = Add(new Stack { Horizontal = true, Gap = 18, FitWidth = true, Pivot = new(0, 0.5f) }.At(TextLeft, 72, 0, 50));
        _now = values.Add(new Label(Styles.Value with { Size = 38 }) { FitWidth = true }.Sized(0, 44));
        _arrow = values.Add(new Image("icons/arrow") { KeepShape = true }.Sized(50, 50));
        _next = values.Add(new Label(Styles.Value with { Size = 38, Color = Palette.Gain }) { FitWidth = true }.Sized(0, 44));
        _timeHolder = Add(new Stack { Horizontal = true, Gap = 10, FitWidth = true, Visible = false, Pivot = new(1, 0.5f) }.Anchored(1, 1, 0, 44, -26, -98));
        _timeHolder.Add(new Image("icons/hourglass") { KeepShape = true }.Sized(40, 44));
        _time = _timeHolder.Add(new Label(Styles.Body) { FitWidth = true }.Sized(0, 44));
        _note = Add(Pieces.Text(Styles.Small with { Size = 26 }).At(TextLeft, 130, 800, 40));
    }

    /// <summary>Time that the next level takes, if any.</summary>
    public TimeSpan? Time
    {
        set
        {
            _timeHolder.Visible = value != null;
            if (value is { } time) _time.Text = time.ToUnits(2);
        }
    }

    /// <param name="note">A line about the node. For a locked node, the nodes to learn first are shown instead.</param>
    /// <param name="gain">Name of what the node's effect changes, if the node's name doesn't say it.</param>
    public void Show(Board board, BoardNode node, Func<BoardNode, string> nameOf, string note, string gain = "")
    {
        int level = board.GetLevel(node);
        bool isOpen = board.IsOpen(node);
        _globe.Icon = node.Icon;
        _globe.Show(BoardView.StateOf(board, node));
        _name.Text = nameOf(node);
        _note.Text = board.IsUnlocked(node) ? note : GetLocalizedString("needs_x", string.Join(", ", board.GetMissing(node)
            .Select(need => $"{nameOf(need.Node)} {need.Level}")));
        _level.Text = node.levelMax < 0 ? GetLocalizedString("level_x", level) : GetLocalizedString("level_x_of_y", level, node.levelMax);
        _arrow.Visible = _next.Visible = isOpen;
        // A locked node shows what its next level would give.
        string now = node.GetEffectData(board.IsUnlocked(node) ? level : level + 1).GetShortValue();
        _now.Text = isOpen ? now : $"{now} {gain}";
        _now.Color = isOpen ? Palette.Quiet : Palette.Text;
        _next.Text = $"{node.GetEffectData(level + 1).GetShortValue()} {gain}";
    }
}
