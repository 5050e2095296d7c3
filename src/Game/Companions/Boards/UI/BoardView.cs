/*
 * Lays out the nodes of a board as lines of globes and joins them with pipes that light up as
 * requirements are met. The constructor works in a fixed order: it places all nodes, lays the
 * pipes, hangs the globes over them, and only then paints the state. Levels are read from the
 * board and not stored here, so after a change Reload has to run, or AnimateReset, which ends with
 * it. The view owns the selection and reports it through SelectedChanged.
 */
namespace Boards;

/// <summary>A board on its wall: a globe for each node, and the pipes between them.</summary>
public sealed class BoardView : ScrollView
{
    /// <summary>
    /// Widest limits the distance between neighbours, and AllAcross is the width that a line's
    /// nodes share. Two nodes stand 444 apart, since 972 / 2 = 486 is too wide; three stand 324
    /// apart.
    /// </summary>
    const float Widest = 444, AllAcross = 972;

    readonly Board _board;
    readonly List<BoardLine> _lines = [];
    /// <summary>
    /// Filled for the whole board before any pipe is laid, because pipes look up the places of
    /// required nodes on other lines.
    /// </summary>
    readonly Dictionary<int, (int Line, float X)> _places = [];
    readonly Dictionary<int, (Globe Globe, Image Glow)> _globes = [];

    public BoardView(Board board)
    {
        _board = board;
        Selected = board.Nodes[0];
        // The glow of the globes may reach beyond the board.
        ClipPadding = new Insets(AllAcross, 0, AllAcross, 0);
        // Groups come in the order in which their first node appears, so the order of Nodes
        // decides which line is on top; horizontalLine only tells which nodes belong together.
        var lines = board.Nodes.GroupBy(node => node.horizontalLine).Select(line => line.ToArray()).ToArray();
        for (int line = 0; line < lines.Length; line++)
        {
            _lines.Add(Content.Add(new BoardLine()));
            float step = Math.Min(Widest, AllAcross / lines[line].Length), first = (Canvas.Width - step * (lines[line].Length - 1)) / 2;
            for (int i = 0; i < lines[line].Length; i++) _places[lines[line][i].id] = (line, first + i * step);
        }
        // If any line needs a rail, the top line gets one too, although nothing leads into it.
        bool hasRails = lines.Any(BranchesOut);
        for (int line = 0; line < lines.Length; line++) LayPipes(line, lines[line], hasRails && line == 0 || BranchesOut(lines[line]));
        foreach (var node in board.Nodes) HangUp(node);
        Reload();
    }

    public event Action? SelectedChanged;

    public BoardNode Selected { get; private set; }

    public void Reload()
    {
        foreach (var line in _lines) line.Reload();
        foreach (var node in _board.Nodes) Show(node);
    }

    /// <summary>Lets the node's globe jump, and sends a spark to each node that the new level has unlocked.</summary>
    public void Celebrate(BoardNode learnt)
    {
        _globes[learnt.id].Globe.Punch(0.25f);
        // Built from the present level, so the level must have risen before this call. A node that
        // asks for level 3 gets its spark when level 3 is reached, not again at level 4, and only
        // if its other needs are met as well.
        var opened = new BuffIdRequire(learnt.id, _board.GetLevel(learnt));
        foreach (var node in _board.Nodes)
            if (node.buffIdRequires.Contains(opened) && _board.IsUnlocked(node)) SendSpark(_places[learnt.id], _places[node.id]);
    }

    /// <summary>Puts out the lights, from the bottom up.</summary>
    public void AnimateReset()
    {
        const float Step = 0.03f;
        int dark = 0;
        // The visible glows still show the state before the reset, while Show reads the new one.
        // The board must therefore be reset first, without a Reload in between. Three lit globes
        // go out after 0.03, 0.06 and 0.09 seconds, and the Reload at 0.12 darkens the pipes.
        foreach (var node in _board.Nodes.Reverse().Where(node => _globes[node.id].Glow.Visible))
            _globes[node.id].Glow.After("out", ++dark * Step, () => Show(node));
        this.After("out", (dark + 1) * Step, Reload);
    }

    public void Select(BoardNode node)
    {
        // The old globe is cleared before the new one is marked, so choosing the same node again
        // leaves it marked. The event is raised in that case too.
        _globes[Selected.id].Globe.IsChosen = false;
        _globes[node.id].Globe.IsChosen = true;
        Selected = node;
        SelectedChanged?.Invoke();
    }

    /// <summary>Selects a node, and scrolls the board to it.</summary>
    public void GoTo(BoardNode node)
    {
        Select(node);
        LayoutNow();
        Offset = Math.Clamp((_places[node.id].Line - 1) * BoardLine.Height, 0, Range);
    }

    /// <summary>Goes to the first node that can gain a level, or else to the top.</summary>
    public void GoToOpen() => GoTo(_board.Nodes.FirstOrDefault(_board.IsOpen) ?? _board.Nodes[0]);

    public Globe this[BoardNode node] => _globes[node.id].Globe;

    /// <summary>
    /// A level above 0 counts first, so a learnt node is lit whatever its requirements say.
    /// </summary>
    public static GlobeState StateOf(Board board, BoardNode node) =>
        board.GetLevel(node) > 0 ? GlobeState.Lit : board.IsUnlocked(node) ? GlobeState.Open : GlobeState.Dark;

    void Show(BoardNode node)
    {
        var (globe, glow) = _globes[node.id];
        var state = StateOf(_board, node);
        globe.Show(state, state == GlobeState.Dark ? "" : _board.IsMaxLevel(node) ? GetLocalizedString("max") : LevelOf(node));
        glow.Visible = state == GlobeState.Lit;
        globe.IsChosen = node == Selected;
    }

    /// <summary>Sends a spark along the pipes from one globe to another.</summary>
    void SendSpark((int Line, float X) from, (int Line, float X) to)
    {
        const float Seconds = 0.4f, Size = 70;
        float start = from.Line * BoardLine.Height + BoardLine.GlobeMiddle, rail = to.Line * BoardLine.Height + BoardLine.Rail;
        float end = to.Line * BoardLine.Height + BoardLine.GlobeMiddle, across = Math.Abs(to.X - from.X);
        var spark = Content.Add(new Image("fx/spark") { IgnoresLayout = true, TakesTouches = false });
        Tween.Run(spark, "run", Seconds, t =>
        {
            float way = t * (end - start + across), x = from.X, y = start + way;
            if (way > rail - start)
            {
                float along = Math.Min(way - (rail - start), across);
                (x, y) = (from.X + Math.Sign(to.X - from.X) * along, start + way - along);
            }
            spark.At(x - Size / 2, y - Size / 2, Size, Size);
        }, realTime: true).Then(spark.Object.Destroy);
    }

    string LevelOf(BoardNode node) => $"{_board.GetLevel(node)}/{(node.levelMax < 0 ? "∞" : node.levelMax)}";

    /// <summary>Whether a node of the line needs a node from another column.</summary>
    bool BranchesOut(BoardNode[] line) =>
        line.Any(node => node.buffIdRequires.Any(need => _places[need.requireBuffId].X != _places[node.id].X));

    /// <summary>
    /// Each need is drawn once, even if several nodes share it. Its pipe is cut into one piece for
    /// each line it leaves, from the globe's middle at first and from the rail's height later. The
    /// last piece ends at the rail if there is one, otherwise in the globe.
    /// </summary>
    void LayPipes(int line, BoardNode[] nodes, bool hasRail)
    {
        var needs = nodes.SelectMany(node => node.buffIdRequires).Distinct().ToArray();
        foreach (var need in needs)
        {
            var (from, x) = _places[need.requireBuffId];
            for (int passed = from; passed < line; passed++)
                _lines[passed].AddPipe(x, passed == from ? BoardLine.GlobeMiddle : BoardLine.Rail,
                    BoardLine.Height + (hasRail || passed < line - 1 ? BoardLine.Rail : BoardLine.IntoGlobe), () => _board.IsMet(need));
        }
        if (!hasRail) return;
        // With a rail, a short pipe drops from it into each globe and lights up for that node
        // alone, whereas the rail lights up as soon as one node of the line is unlocked.
        foreach (var node in nodes)
            _lines[line].AddPipe(_places[node.id].X, BoardLine.Rail, BoardLine.IntoGlobe, () => _board.IsUnlocked(node));
        _lines[line].AddRail([.. nodes.Select(node => node.id).Concat(needs.Select(need => need.requireBuffId)).Select(id => _places[id].X).Distinct()],
            () => nodes.Any(_board.IsUnlocked));
    }

    void HangUp(BoardNode node)
    {
        var (line, x) = _places[node.id];
        // The glow is added before the globe so that it lies behind it.
        var glow = _lines[line].AddGlow(x);
        var globe = _lines[line].AddGlobe(x, new Globe(node.Icon).Named($"node_{node.id}"));
        globe.OnClick += () => Select(node);
        _globes[node.id] = (globe, glow);
    }
}
