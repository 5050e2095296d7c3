/*
 * Plays the tower's page with taps and drags and checks what the service and the wallet hold
 * afterwards. The constructor fills the tools and opens the page, and Dispose fails a test during
 * which the room collected errors. Squares are found by names such as "2_3" for row and column,
 * tools by the name of their money type. Many tests clear a floor with wands along the diagonal
 * and then watch which modal is on top, since the rewards appear with a delay and mustn't get lost
 * or be closed by other taps.
 */
using MiniGame;
using Views;

namespace MiniGames;

[Collection("Game")]
public sealed class TowerScreenTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    static MiniGameService Tower => PlayerService.MiniGameService;
    static Modal View => Scene.Find<ModalMiniGame>()!;

    public TowerScreenTests()
    {
        // Nine of each tool is the starting point for the counts in the tests, such as 8 torches
        // after one tap.
        foreach (var tool in TowerLight.Tools) PlayerService.MoneyService.SetMoney(tool, BigNumber.Normal(9));
        PlayerService.DirectionService.GotoFeature(DirectionType.tower);
        Room.Run(1);
    }

    public void Dispose()
    {
        Assert.Empty(_room.Errors);
        _room.Dispose();
    }

    /// <summary>
    /// Asks the service and not the picture, so it tells whether the tap or drag reached the rules
    /// of the game.
    /// </summary>
    static bool IsLit(int row, int col) => Tower.GetMiniGameWebs()[new(row, col)].IsOpened;

    static int Count(MoneyType money) => PlayerService.MoneyService.GetMoney(money).GetValueInInteger();

    /// <summary>
    /// Takes the finger from one named object to another. A short move of 30 comes before the jump
    /// to the target, so the drag begins while the finger is still near its start.
    /// </summary>
    void Drag(string from, string to)
    {
        _room.Finger.Press(Place(from));
        _room.Finger.Move(Place(from) + new Vector2(0, 30));
        _room.Finger.Move(Place(to));
        _room.Finger.Lift(Place(to));

        static Vector2 Place(string name) => Room.Named(View, name).CanvasRect.Center;
    }

    [Fact]
    public void Tools_are_tapped_and_dragged()
    {
        _room.Tap(Room.Named(View, "2_2"));
        // No tool was chosen before the tap, so a torch is used: 9 - 1 = 8.
        Assert.Equal((true, 8), (IsLit(2, 2), Count(MoneyType.mini_game_torch)));
        Drag($"{MoneyType.mini_game_light_sphere}", "4_4");
        // A sphere lights the squares around its target too, so two opposite corners of the block
        // around 4_4 show its reach.
        Assert.True(IsLit(3, 3) && IsLit(5, 5));
        // The dragged tool stays chosen.
        Drag("0_5", "0_1");
        // This drag started on a square and not on a tool, yet it used a second sphere: 9 - 2 = 7.
        // Square 1_0 is a corner of the block around 0_1.
        Assert.Equal((true, 7), (IsLit(1, 0), Count(MoneyType.mini_game_light_sphere)));
        // The close button isn't a square, so a wand dropped there must not be spent.
        Drag($"{MoneyType.mini_game_magic_wand}", "close");
        Assert.Equal(9, Count(MoneyType.mini_game_magic_wand));
    }

    [Fact]
    public void A_finished_floor_shows_its_rewards_and_leads_to_the_next()
    {
        for (int floor = 1; floor <= 2; floor++)
        {
            _room.Tap(Room.Named(View, $"{MoneyType.mini_game_magic_wand}"));
            PlayerService.MoneyService.SetMoney(MoneyType.mini_game_magic_wand, BigNumber.Normal(9));
            // A wand lights a whole row and column, so the six squares of the diagonal cover the
            // board of 6 by 6. The floor may be finished before the last tap, and the taps that
            // are left over must not touch the next one.
            for (int i = 0; i < 6; i++) _room.Tap(Room.Named(View, $"{i}_{i}"));
            // Nothing of the next floor is lit by mistake.
            Assert.Equal((floor + 1, false), (Tower.GetFloor(), Tower.GetMiniGameWebs().Values.Any(web => web.IsOpened)));
            // The rewards appear only after a delay, so time has to pass before "next" can be
            // found.
            Room.Run(2);
            _room.Tap(Room.Named(Room.Modals.Current!, "next"));
            Room.Run(2);
            Assert.Equal(View, Room.Modals.Current);
        }
    }

    [Fact]
    public void Repeated_taps_do_not_close_the_rewards_of_a_floor()
    {
        _room.Tap(Room.Named(View, $"{MoneyType.mini_game_magic_wand}"));
        for (int i = 0; i < 6; i++) _room.Tap(Room.Named(View, $"{i}_{i}"));
        // The rewards must still be on top after this, so taps that go on while they appear may
        // not count as "next".
        _room.TapInto<ModalMinigameClearFloor>("next");
        Assert.IsType<ModalMinigameClearFloor>(Room.Modals.Current);
    }

    [Fact]
    public void A_finished_floor_leads_to_the_next_even_if_the_help_is_opened_meanwhile()
    {
        // The four rounds differ in when the help opens: 1.05, 1.10, 1.15 and 1.20 seconds after
        // the last tap.
        for (int floor = 1; floor <= 4; floor++)
        {
            Tower.SetLevelMiniGame(floor);
            PlayerService.MoneyService.SetMoney(MoneyType.mini_game_magic_wand, BigNumber.Normal(9));
            _room.Tap(Room.Named(View, $"{MoneyType.mini_game_magic_wand}"));
            for (int i = 0; i < 6; i++) _room.Tap(Room.Named(View, $"{i}_{i}"));
            // The service has moved on to the next floor already, although the page has yet to
            // show the result.
            Assert.Equal(floor + 1, Tower.GetFloor());
            // The help opens just when the result is due.
            Room.Run(1 + 0.05 * floor);
            _room.Tap(Room.Named(View, "help"));
            Room.Run(1);
            Assert.IsType<ModalMinigameClearFloor>(Room.Modals.Current);
            _room.Tap(Room.Named(Room.Modals.Current!, "next"));
            Room.Run(0.5);
            // The help still lies under the rewards, so it has to be closed before the tower is on
            // top again.
            UIService.CloseModal();
            Room.Run(2);
            Assert.Equal(View, Room.Modals.Current);
        }
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("close")]
    public void Automatic_play_can_be_stopped_and_shows_its_rewards(string button)
    {
        // Membership is granted through the link, since the test needs automatic play to be
        // available.
        FeatureLinks.IsMember = () => true;
        Tower.SetLevelMiniGame(5);
        // The page is closed and entered again, so that it opens with the floor and the membership
        // that were just set.
        UIService.CloseAllModals();
        Room.Run(0.5);
        PlayerService.DirectionService.GotoFeature(DirectionType.tower);
        Room.Run(1);
        // A wand is chosen before automatic play starts, so that the drag below would spend one if
        // the page let it.
        _room.Tap(Room.Named(View, $"{MoneyType.mini_game_magic_wand}"));
        _room.Tap(Room.Named(View, "auto"));
        Room.Run(0.5);
        _room.Tap(Room.Named(Room.Modals.Current!, "sweep"));
        Room.Run(1);
        // During automatic play, the chosen wand can't be used.
        Drag("1_1", "4_4");
        // None of the nine wands may be missing. The range allows for some more, as play can bring
        // in rewards.
        Assert.InRange(Count(MoneyType.mini_game_magic_wand), 9, 12);
        // Both buttons have to end in the list of rewards; "close" may not leave the tower without
        // showing it.
        _room.Tap(Room.Named(View, button));
        Room.Run(1);
        Assert.IsType<ModalMiniGameAutoRewards>(Room.Modals.Current);
        Assert.InRange(Count(MoneyType.mini_game_torch), 4, 12);
    }

    [Fact]
    public void Advertisements_bring_new_torches_three_times_a_day()
    {
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        for (int film = 1; film <= 4; film++)
        {
            // The torches are taken away in each round, so the count below is what this one
            // advertisement brought: 10 for the first three, nothing for the fourth.
            PlayerService.MoneyService.SetMoney(MoneyType.mini_game_torch, BigNumber.Zero);
            Shortages.Open(MoneyType.mini_game_torch);
            Room.Run(1);
            _room.Tap(Room.Named(Room.Modals.Current!, "film"));
            Room.Run(1);
            Assert.Equal(film <= 3 ? 10 : 0, Count(MoneyType.mini_game_torch));
        }
    }
}
