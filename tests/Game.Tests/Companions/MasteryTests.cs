/*
 * Checks the mastery and ascension boards, first through their services and then through taps on
 * the screen. Hero levels supply the points, learning a node spends them, and a reset paid in gems
 * hands them back. Both boards share one set of node ids, so the helpers can take a node from the
 * mastery board and ask either board for its level. Stats are compared before and after learning,
 * which leaves out what other sources give.
 */
using Boards;
using Mastery;
using Views;

namespace Companions;

public sealed class MasteryTests : GameTest
{
    static MasteryService Service => PlayerService.MasteryService;
    static HeroService Heroes => PlayerService.HeroService;
    static double Stat(StatType stat) => PlayerService.PlayerStatsService.GetPlayerStat(stat).GetValueInDouble();

    static BoardNode Node(int id, PointBoard? board = null) => (board ?? Service.Mastery).Nodes.First(node => node.id == id);

    /// <summary>Learns a node and all that it needs.</summary>
    static void LearnUpTo(PointBoard board, int id, int level)
    {
        // Needs are learnt first, by recursion, and a node already at its level is left alone.
        // Level 0 thus learns just the needs. A refused Learn fails the assertion, which also
        // keeps the loop from running forever.
        foreach (var need in Node(id).buffIdRequires) LearnUpTo(board, need.requireBuffId, need.requireBuffIdLevel);
        while (board.GetLevel(Node(id)) < level) Assert.True(board.Learn(Node(id, board)).IsSuccess);
    }

    [Theory]
    [InlineData(1, StatType.attack, 0.01, 0.01)]
    [InlineData(2, StatType.health, 0.01, 0.01)]
    [InlineData(6, StatType.critical_damage, 0.0053, 0.0212)]
    [InlineData(7, StatType.attack, 0.01, 0.01)]
    [InlineData(14, StatType.health, 0.01, 0.01)]
    [InlineData(22, StatType.attack, 0.01, 0.01)]
    public void Each_level_of_a_node_gives_the_shown_gain_whatever_the_others_give(int id, StatType stat, double mastery, double ascension)
    {
        foreach (var (board, share) in new[] { (Service.Mastery, mastery), (Service.Ascension, ascension) })
        {
            double without = Stat(stat);
            board.Earn(1000);
            LearnUpTo(board, id, 0);
            // The needs may raise the same stat, so the measure starts after they are learnt. For
            // node 6 on the ascension board three levels then give 1 + 3 * 0.0212 = 1.0636.
            double before = Stat(stat);
            LearnUpTo(board, id, 3);
            Assert.Equal(1 + 3 * share, Stat(stat) / before, 4);
            PlayerService.MoneyService.SetMoney(MoneyType.gem, board.ResetPrice.Amount);
            // The reset also clears the way for the second board, whose gain would otherwise be
            // measured on top of this one.
            board.Reset();
            Assert.Equal(without, Stat(stat), 3);
        }
    }

    [Fact]
    public void A_node_needs_enough_levels_above_it_and_enough_points()
    {
        var board = Service.Mastery;
        Assert.Equal(Heroes.GetTotalHeroLevel(), board.Points);
        board.Earn(9);
        LearnUpTo(board, 1, 5);
        LearnUpTo(board, 2, 4);
        // Nine points went into 5 + 4 levels and one is left, so the refusal is due to node 2
        // being at 4, not to the points. The fifth level of node 2 unlocks node 4.
        Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, board.Learn(Node(4)).LogicCode);
        Assert.Equal((1, 0), (board.Points, board.GetLevel(Node(4))));
        board.Learn(Node(2));
        Assert.True(board.IsUnlocked(Node(4)));
        // The same code now has the other cause: node 4 is unlocked, but the last point went into
        // node 2.
        Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, board.Learn(Node(4)).LogicCode);
        Assert.Equal((0, 0), (board.Points, board.GetLevel(Node(4))));

        board.Earn(100);
        LearnUpTo(board, 1, 10);
        // Level 10 is the highest for node 1, and learning beyond it gives this code too, although
        // 95 points are left.
        Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, board.Learn(Node(1)).LogicCode);
    }

    [Fact]
    public void Following_the_suggested_node_opens_the_whole_board_before_any_special_node_is_learnt()
    {
        var board = Service.Mastery;
        board.Earn(1000);
        while (!board.IsUnlocked(board.Nodes[^1])) Assert.True(board.Learn(board.Suggested).IsSuccess);
        // Nodes whose id is a multiple of 3 are the special ones, and none may have a level when
        // the last node unlocks.
        Assert.All(board.Nodes, node => Assert.True(node.id % 3 != 0 || board.GetLevel(node) == 0));
        while (board.Nodes.Any(board.IsOpen)) Assert.True(board.Learn(board.Suggested).IsSuccess);
        // With nothing left to learn, the suggestion falls back to the first node.
        Assert.Equal(board.Nodes[0], board.Suggested);
    }

    [Fact]
    public void A_reset_gives_back_all_points_that_the_heroes_have_earned()
    {
        Heroes.CheatLevelHero(HeroConstant.HERO_DEFAULT, 130);
        Service.Mastery.Earn(1);
        Service.Mastery.Learn(Node(1));
        PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(49));
        // 49 gems do not pay for a reset, and a refused reset must leave the learnt level in
        // place.
        Assert.Equal(MoneyType.gem, Service.Mastery.Reset().Missing);
        Assert.Equal(1, Service.Mastery.GetLevel(Node(1)));

        PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(100));
        Assert.True(Service.Mastery.Reset().IsSuccess && Service.Ascension.Reset().IsSuccess);
        // The first 100 of the 130 hero levels count for mastery and the other 30 for ascension.
        // Points are counted anew from the heroes, so the one from Earn is not added. The two
        // resets together use up the 100 gems.
        Assert.Equal((100, 30, 0), (Service.Mastery.Points, Service.Ascension.Points, Service.Mastery.GetLevel(Node(1))));
        Assert.Equal(0, PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger());
    }
}

/// <summary>
/// Plays the mastery sheet by taps in one long run, where a step builds on the points and levels
/// the last one left.
/// </summary>
[Collection("Game")]
public sealed class MasteryScreenTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    static PointBoard Board => PlayerService.MasteryService.Mastery;
    static int LevelOf(int id) => Board.GetLevel(Board.Nodes.First(node => node.id == id));

    /// <summary>
    /// Half a second lets the sheet react before the next tap or check.
    /// </summary>
    void Tap(Widget view, string name)
    {
        _room.Tap(Room.Named(view, name));
        Room.Run(0.5);
    }

    [Fact]
    public void A_node_is_selected_learnt_and_reset_by_taps()
    {
        Gates.OpenAll();
        Board.Earn(5);
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_hero));
        Room.Run(1);
        _room.Tap(Scene.Find<SheetHeroUI>()!.Object.GetInChildren<Segments>()![2]);
        Room.Run(1);
        Assert.Empty(_room.Errors);
        var sheet = Scene.Find<SheetMasteryUI>()!;
        Tap(sheet, "reset");
        Assert.Contains(Scene.Find<ActivityToastNotification>()!.Object.GetAllInChildren<Label>(),
            label => label.Text == GetLocalizedString("nothing_begun"));
        // Node 1 is selected when the sheet opens, so this tap teaches it without a choice.
        Tap(sheet, "enhance");
        Tap(sheet, "node_2");
        Tap(sheet, "enhance");
        Tap(sheet, "enhance");
        // The hero's one level and the 5 earned make 6 points, of which three taps spent 3.
        Assert.Equal((1, 2, 3), (LevelOf(1), LevelOf(2), Board.Points));
        Tap(sheet, "node_4");
        // Node 2 is at level 2, too low to unlock node 4, so there is no button to press.
        Assert.False(Room.Named(sheet, "enhance").Visible);

        PlayerService.MoneyService.SetMoney(MoneyType.gem, Board.ResetPrice.Amount);
        Tap(sheet, "reset");
        Room.Run(1);
        Tap(Room.Modals.Current!, "yes");
        // The 5 points from Earn are gone after the reset; just the one from the hero's level
        // comes back.
        Assert.Equal((0, 0, 1), (LevelOf(1), LevelOf(2), Board.Points));

        // Holding the button spends all points, without a message that more are missing.
        Board.Earn(4);
        Tap(sheet, "node_1");
        var learn = Room.Named(sheet, "enhance").CanvasRect.Center;
        _room.Finger.Press(learn);
        Room.Run(2);
        _room.Finger.Lift(learn);
        Assert.Equal((5, 0), (LevelOf(1), Board.Points));
        // There may be no toast at all by now, which passes as an empty list.
        Assert.DoesNotContain(Scene.Find<ActivityToastNotification>()?.Object.GetAllInChildren<Label>() ?? [],
            label => label.Text == GetLocalizedString($"logic_code_{LogicCode.NOT_ENOUGH_RESOURCES}"));

        // The board of ascension opens when a hero passes level 100.
        Tap(sheet, "ascension_page");
        Assert.Equal(GetLocalizedString("mastery"), Title());
        PlayerService.HeroService.CheatLevelHero(HeroConstant.HERO_DEFAULT, 101);
        Tap(sheet, "ascension_page");
        Assert.Equal(GetLocalizedString("ascension"), Title());
        Assert.Empty(_room.Errors);

        string Title() => sheet.Object.GetInChildren<Sign>()!.Object.GetAllInChildren<Label>()[0].Text;
    }
}
