/*
 * Buys levels of the hero's stats with a simulated finger on the upgrade buttons and compares
 * levels and gold before and after. Holding a button goes on buying as long as the game runs, so
 * each test presses, lets time pass and then releases in one way or another. The constructor
 * provides plenty of gold; tests about a lack of it set their own amount. The last test follows
 * the displayed power when heroes are swapped.
 */
using Views;

namespace MainMenu;

[Collection("Game")]
public sealed class TrainingTests : IDisposable
{
    readonly Room _room = new();

    public TrainingTests() => Gold(new BigNumber(UnitType.Z, 1));

    static PlayerStatsService Stats => PlayerService.PlayerStatsService;

    public void Dispose() => _room.Dispose();

    [Fact]
    public void The_longer_the_button_is_held_the_more_a_press_buys()
    {
        // Collects the size of each purchase. The loop ends with the 260th, or after 30 seconds of
        // game time if the purchases stop coming.
        var steps = new List<int>();
        int level = Stats.GetStatLevel(StatType.attack);
        _room.Finger.Press(Button(StatType.attack).CanvasRect.Center);
        for (double end = Loop.GameTime + 30; steps.Count < 260 && Loop.GameTime < end;) Note();
        _room.Finger.Lift(default);
        // Note adds only gains, so a zero can stand for the release between the two holds.
        steps.AddRange([0]);
        _room.Tap(Button(StatType.attack));
        Note();

        // A hold buys single levels up to 100, tens up to 1000, then twenties. The next hold begins with single levels.
        Assert.Equal([.. Enumerable.Repeat(1, 100), .. Enumerable.Repeat(10, 90), .. Enumerable.Repeat(20, 70), 0, 1], steps);

        // Looks at the level before it lets a frame pass, so a purchase is noted by the following
        // call. That is why one call after the tap is enough.
        void Note()
        {
            int now = Stats.GetStatLevel(StatType.attack);
            if (now > level) steps.Add(now - level);
            level = now;
            Loop.Tick(1 / 60.0);
        }
    }

    [Fact]
    public void A_hold_ends_with_the_highest_level_and_buys_nothing_else()
    {
        // Five levels below the highest. Reaching it makes the button of another stat appear while
        // the finger is still down, and that one must not be bought.
        Stats.CheatStatLevel(StatType.attack_speed, 195);
        Assert.False(Button(StatType.double_shot).Visible);
        int[] others = Others();
        _room.Finger.Press(Button(StatType.attack_speed).CanvasRect.Center);
        Room.Run(3);
        _room.Finger.Lift(default);

        Assert.Equal(200, Stats.GetStatLevel(StatType.attack_speed));
        Assert.Equal(others, Others());
        Assert.True(Button(StatType.double_shot).Visible);

        static int[] Others() => [.. Enum.GetValues<StatType>().Where(stat => stat is not (StatType.none or StatType.attack_speed)).Select(Stats.GetStatLevel)];
    }

    [Fact]
    public void The_last_gold_buys_exactly_one_level()
    {
        // The gold covers one level exactly, so the second and third tap must neither buy nor make
        // a debt.
        Gold(Stats.GetCostEnhance(StatType.health).Amount);
        int level = Stats.GetStatLevel(StatType.health);
        for (int i = 0; i < 3; i++) _room.Tap(Button(StatType.health));
        Assert.Equal(level + 1, Stats.GetStatLevel(StatType.health));
        Assert.Equal("0", PlayerService.MoneyService.GetMoney(MoneyType.gold).GetValueTextInNormal(false));
    }

    [Fact]
    public void A_held_button_buys_again_once_there_is_gold()
    {
        Gold(BigNumber.Zero);
        int level = Stats.GetStatLevel(StatType.health);
        var middle = Button(StatType.health).CanvasRect.Center;
        Loop.AttachThread();
        _room.Finger.Press(middle);
        // The first two seconds of the hold find no gold. It must go on nevertheless, since no
        // second press follows.
        Room.Run(2);
        Gold(BigNumber.Normal(1000));
        Room.Run(2);
        _room.Finger.Lift(middle);
        Assert.True(Stats.GetStatLevel(StatType.health) > level);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_hold_without_a_release_ends_when_the_window_loses_focus_or_with_the_next_press(bool isPressedAgain)
    {
        Loop.AttachThread();
        _room.Finger.Press(Button(StatType.health).CanvasRect.Center);
        Room.Run(1);
        // Neither way reports a release of the first press. The new one lands away from the
        // button.
        if (isPressedAgain) _room.Finger.Press(default);
        else _room.Finger.LetGo();
        int level = Stats.GetStatLevel(StatType.health);
        Room.Run(1);
        // A level above 2 proves that the hold had been buying; the equal level a second later
        // proves that it stopped.
        Assert.Equal((true, level), (level > 2, Stats.GetStatLevel(StatType.health)));
    }

    [Fact]
    public void The_main_screen_shows_the_power_of_the_hero_in_use_even_if_the_player_swaps_back_at_once()
    {
        var (heroes, views) = (PlayerService.HeroService, Boot.Application.Canvas.Object);
        var shown = views.GetInChildren<UI.Model.PowerUI>()!.Object.GetInChildren<Label>()!;
        var change = views.GetInChildren<ActivityToastPower>()!.Object.GetInChildren<Stack>()!;
        heroes.OnEarnNewHero(105);
        string before = shown.Text;

        heroes.OnEquipHero(105);
        Room.Run(0.5);
        Assert.Equal((PowerText(), 1), (shown.Text, change.Alpha));
        Assert.NotEqual(before, shown.Text);
        // Back to the first hero while the change is still displayed: the old power returns and
        // the display of the change disappears at once.
        heroes.OnEquipHero(101);
        Room.Run(0.5);
        Assert.Equal((before, 0), (shown.Text, change.Alpha));

        static string PowerText() => Stats.GetPower().GetValueTextInNormal(includeNormalType: false);
    }

    static void Gold(BigNumber amount) => PlayerService.MoneyService.SetMoney(MoneyType.gold, amount);

    /// <summary>
    /// The name "upgrade" occurs in each row, so the row of the stat is found first.
    /// </summary>
    static Widget Button(StatType stat) => Room.Named(Room.Named(Scene.Find<ScreenMainMenu>()!, $"{stat}"), "upgrade");
}
