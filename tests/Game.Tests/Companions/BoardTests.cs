/*
 * Checks Board and BoardView against node tables built in the tests. Levels live in the _levels
 * dictionary, which the board reads through a delegate, so a test sets up progress by writing to
 * it. The Room runs the game around a test and is disposed after it.
 */
using Boards;
using Views;

namespace Companions;

/// <summary>A board unlike the game's: nodes need others several lines away, and have no highest level.</summary>
[Collection("Game")]
public sealed class BoardTests : IDisposable
{
    const int Lines = 200;

    readonly Room _room = new();
    readonly Dictionary<int, int> _levels = [];

    public void Dispose() => _room.Dispose();

    static BoardNode Node(int id, int line, params BuffIdRequire[] needs) =>
        new(id, -1, 1, line, needs, Curves.Effect("attack", 0.1f), 0.05f);

    [Fact]
    public void A_board_of_any_size_is_drawn_from_its_table()
    {
        var nodes = Enumerable.Range(0, Lines).SelectMany(line => Enumerable.Range(0, 1 + line % 5).Select(place =>
            Node(10 * line + place, line, line == 0 ? [] : [new(10 * (line - 1), 1), new(10 * Math.Max(0, line - 3), 2)]))).ToArray();
        var board = new Board(nodes, id => _levels.GetValueOrDefault(id));
        for (int line = 0; line < 150; line++) _levels[10 * line] = 3;
        var view = Boot.Application.Canvas.Add(new BoardView(board).Anchored(0.5f, 0.5f, 1080, 1000));

        var next = nodes.First(node => node.id == 1500);
        view.GoTo(next);
        Room.Run(0.1);
        // 1500 is open because 1490 and 1470 stand at level 3. 1510 is dark because 1500 is still
        // at 0.
        Assert.Equal((GlobeState.Open, GlobeState.Dark), (BoardView.StateOf(board, next), BoardView.StateOf(board, nodes.First(node => node.id == 1510))));
        Assert.True(view.CanvasRect.Contains(view[next].CanvasRect.Center));
        Assert.Contains("3/∞", view[nodes[0]].Object.GetAllInChildren<Label>().Select(label => label.Text));

        _room.Tap(view[nodes.First(node => node.id == 1501 - 10)]);
        Assert.Equal(1491, view.Selected.id);
        // The first level gives 0.1 and a further one 0.05, so level 3 gives 0.1 + 2 * 0.05 = 0.2.
        Assert.Equal(0.2f, nodes[0].GetEffectData(3).effectValue, 4);
        Assert.Equal(0, nodes[0].GetEffectData(0).effectValue);
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(1, 0, 2)]
    [InlineData(1, 1, 1)]
    public void A_board_opens_at_the_first_node_that_can_be_learnt_or_at_its_top(int first, int second, int selected)
    {
        (_levels[1], _levels[2]) = (first, second);
        BoardNode[] nodes = [Node(1, 0) with { levelMax = 1 }, Node(2, 1, new BuffIdRequire(1, 1)) with { levelMax = 1 }];
        var view = Boot.Application.Canvas.Add(new BoardView(new Board(nodes, id => _levels[id])));
        // With levels (1, 0) node 2 can be learnt. With (1, 1) both nodes are at their highest
        // level, so the selection falls back to node 1.
        view.GoToOpen();
        Assert.Equal(selected, view.Selected.id);
    }
}
