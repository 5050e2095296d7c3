/*
 * Checks the rules of the tower on its service, without a page: what each tool lights and costs,
 * what the floors hide and pay, how torches grow back, and how automatic play ends. Some tests lay
 * out the board themselves with Hide, while others play the floors as they are drawn, letting
 * GetOpenIndex choose the squares. Time and restarts go through Game.Reopen, so the growth of
 * torches is checked together with saving. The services are static, so what one call spends or
 * lights is the starting point for the next.
 */
using Accounts;
using MiniGame;

namespace MiniGames;

[Collection("Game")]
public sealed class TowerTests : GameTest
{
    const MoneyType Torch = MoneyType.mini_game_torch, Sphere = MoneyType.mini_game_light_sphere, Wand = MoneyType.mini_game_magic_wand;

    static MiniGameService Tower => PlayerService.MiniGameService;
    static MoneyService Wallet => PlayerService.MoneyService;

    static int Count(MoneyType money) => Wallet.GetMoney(money).GetValueInInteger();

    /// <summary>Hides one gem at each of these places, and nothing else.</summary>
    static void Hide(params string[] places)
    {
        // All marks are reset, not just the rewards, so the outcome depends on the given places
        // alone and not on the floor that was drawn.
        foreach (var web in Tower.GetMiniGameWebs().Values)
        {
            (web.IsOpened, web.IsClaimedReward, web.HasReward) = (false, false, places.Contains($"{web.Index}"));
            web.Reward = web.HasReward ? new ResourceItem(ResourceType.money, (int)MoneyType.gem, 1) : new ResourceItem { ResourceId = -1 };
        }
    }

    /// <summary>
    /// Reads the single digits before and after the separator, so "2_3" becomes row 2, column 3.
    /// That is enough for a board with indexes 0 to 5.
    /// </summary>
    static Array2DIndex At(string place) => new(place[0] - '0', place[2] - '0');

    /// <summary>
    /// In the first case, 2_0 stops the torch on the left, while the other directions give 2 + 2 +
    /// 3 = 7 squares. A sphere lights the block of 3 by 3 around it, cut off at the edge: 4 squares
    /// in a corner, 6 at a side. A wand lights its row and column even where something is hidden: 6
    /// + 6 - 1 = 11. For both, their own square counts.
    /// </summary>
    [Theory]
    // In each direction, a torch lights all squares up to the wall, or none if something is hidden there. The torch's square isn't counted.
    [InlineData(Torch, "2_3", "2_0", "2_4 2_5 0_3 1_3 3_3 4_3 5_3 2_3", 7)]
    [InlineData(Torch, "0_0", "4_4", "0_1 0_2 0_3 0_4 0_5 1_0 2_0 3_0 4_0 5_0 0_0", 10)]
    [InlineData(Torch, "1_1", "1_0 1_5 0_1 5_1", "1_1", 0)]
    [InlineData(Sphere, "0_0", "4_4", "0_0 0_1 1_0 1_1", 4)]
    [InlineData(Sphere, "5_4", "4_4 0_0", "4_3 4_4 4_5 5_3 5_4 5_5", 6)]
    [InlineData(Wand, "1_2", "1_5 0_0", "1_0 1_1 1_2 1_3 1_4 1_5 0_2 2_2 3_2 4_2 5_2", 11)]
    public void Each_tool_lights_what_it_reaches(MoneyType tool, string at, string hidden, string lit, int counted)
    {
        Hide(hidden.Split(' '));
        Wallet.SetMoney(tool, BigNumber.One);
        var result = Tower.OnUseTool(tool, At(at));
        // The squares are joined in the order in which they were returned, so the order of
        // lighting is checked as well.
        Assert.Equal((LogicCode.SUCCESS, lit), (result.LogicCode, string.Join(' ', result.Opened)));
        Assert.Equal((0, counted), (Count(tool), Tower.GetNumberDestroyFog()));
        // Each hidden place that was lit pays its one gem. In the first case 2_0 stays dark, so
        // the expected number is 0.
        Assert.Equal(lit.Split(' ').Count(hidden.Split(' ').Contains), Count(MoneyType.gem));
    }

    [Fact]
    public void A_tool_that_lights_nothing_costs_nothing()
    {
        // The gem at 5_5 is out of reach of a wand at 1_1, so the floor stays unfinished and the
        // board isn't replaced between the calls.
        Hide("5_5");
        foreach (var tool in TowerLight.Tools) Wallet.SetMoney(tool, BigNumber.Normal(2));
        Tower.OnUseTool(Wand, new(1, 1));
        // The second wand finds its row and column lit already. It succeeds without lighting
        // anything, so only the first is paid for: 2 - 1 = 1.
        Assert.Equal(LogicCode.SUCCESS, Tower.OnUseTool(Wand, new(1, 1)).LogicCode);
        Assert.Equal(LogicCode.MINI_GAME_WEB_ALREADY_OPENED, Tower.OnUseTool(Torch, new(1, 1)).LogicCode);
        // Row 6 lies outside the board, whose rows run from 0 to 5.
        Assert.Equal(LogicCode.MINI_GAME_WEB_NOT_HAVE, Tower.OnUseTool(Torch, new(6, 1)).LogicCode);
        Assert.Equal((2, 1), (Count(Torch), Count(Wand)));
        foreach (var tool in TowerLight.Tools) Wallet.SetMoney(tool, BigNumber.Zero);
        // The square 5_5 is still dark, so each refusal is due to the missing tool. The expected
        // codes stand in the order of TowerLight.Tools.
        Assert.Equal(
            [LogicCode.MINI_GAME_NOT_ENOUGH_TORCH, LogicCode.MINI_GAME_NOT_ENOUGH_LIGHT_SPHERE, LogicCode.MINI_GAME_NOT_ENOUGH_MAGIC_WAND],
            TowerLight.Tools.Select(tool => Tower.OnUseTool(tool, new(5, 5)).LogicCode));
    }

    [Fact]
    public void Every_floor_can_be_finished_and_pays_what_the_table_says()
    {
        const int Floors = 10_000;
        var table = Singleton.Of<LoadResourceService>().LoadCsv<MiniGameConfigData>();
        var found = new Dictionary<string, int>();
        // From the highest floor in the table onwards, one set of room rates applies. Only those
        // floors are counted, since earlier ones follow other rates.
        var (rooms, lastRates) = (new Dictionary<MiniGameRoomType, int>(), table.floorOpenRateMap.Keys.Max());
        for (int floor = 1; floor <= Floors; floor++)
        {
            Assert.Equal(floor, Tower.GetFloor());
            var room = Tower.GetCurrentRoomType();
            // Copied into a list before play begins, because the board is replaced once the floor
            // is done.
            var hidden = Tower.GetMiniGameWebs().Values.Where(web => web.HasReward).Select(web => web.Reward).ToList();
            Assert.Equal(table.miniGameRoomConfigMap[room].maxReward, hidden.Count);
            if (floor >= lastRates) rooms[room] = rooms.GetValueOrDefault(room) + 1;
            foreach (var item in hidden) found[item.GetKeyCheckSame()] = found.GetValueOrDefault(item.GetKeyCheckSame()) + 1;

            var paid = new List<ResourceItem>();
            // The pattern also accepts the null at the start. The rewards are added after each
            // step, the last one included, so nothing of the finishing step is missed.
            for (MiniGameResultCode? result = null; result is not { IsFloorDone: true }; paid.AddRange(result.Rewards))
            {
                Wallet.SetMoney(Torch, BigNumber.One);
                result = Tower.OnUseTool(Torch, Tower.GetOpenIndex());
                // Each torch must light something. Otherwise the loop might never reach the end of
                // the floor.
                Assert.NotEmpty(result.Opened);
            }
            // Hidden chests are converted into their contents first, since those are what gets
            // paid.
            Assert.Equal(Amounts(ResourceService.GetRewardConverted(hidden)), Amounts(paid));
            Assert.Equal(Amounts(paid), Amounts(Tower.ClaimedRewards));
        }

        double all = found.Values.Sum(), rates = table.webRewards.Sum(web => web.rate);
        // The table's rates are weights, so each is divided by their sum. With 10,000 finds and an
        // expected share of 0.1, the share may differ by about 0.016.
        foreach (var web in table.webRewards) AssertShare(web.rate / rates, found[web.reward.GetKeyCheckSame()] / all, all);
        double last = rooms.Values.Sum();
        // Room rates are percentages, hence the division by 100. A room that was never drawn
        // counts as zero.
        foreach (var (room, rate) in table.floorOpenRateMap[lastRates]) AssertShare(rate / 100, rooms.GetValueOrDefault(room) / last, last);

        // Equal items are added up and the list is sorted, so two lists match whatever the order
        // or split of their rewards.
        static List<(string, double)> Amounts(IEnumerable<ResourceItem> items) => [.. ResourceService.CombineResources(items)
            .Select(item => (item.GetKeyCheckSame(), item.ResourceBigNumber.GetValueInDouble())).Order()];

        // Allows five standard deviations from the expected share.
        static void AssertShare(double expected, double share, double of) =>
            Assert.InRange(share, expected - 5 * Math.Sqrt(expected / of), expected + 5 * Math.Sqrt(expected / of));
    }

    [Fact]
    public void Torches_grow_back_up_to_the_limit_even_while_the_game_is_closed()
    {
        Assert.Equal((20, ShowNotificationType.dot), (Count(Torch), Mark()));
        Wallet.SetMoney(Torch, BigNumber.Normal(2));
        Assert.Equal(ShowNotificationType.none, Mark());
        // One torch takes 900 seconds, so two and a half intervals give two: 2 + 2 = 4.
        Game.Reopen(TimeSpan.FromSeconds(900 * 2.5));
        Assert.Equal(4, Count(Torch));
        Game.Reopen(TimeSpan.FromSeconds(900));
        Assert.Equal(5, Count(Torch));
        // Thirty days would bring far more torches, but growth ends at 20.
        Game.Reopen(TimeSpan.FromDays(30));
        Assert.Equal(20, Count(Torch));
        // A stock above the limit neither grows nor is cut down to it.
        Wallet.SetMoney(Torch, BigNumber.Normal(70));
        Game.Reopen(TimeSpan.FromDays(30));
        Assert.Equal(70, Count(Torch));

        static ShowNotificationType Mark()
        {
            // The gates are opened first, so that a closed tower can't be the reason for a missing
            // mark.
            Gates.OpenAll();
            return PlayerService.NotificationService.CheckCanShowNotification(NotificationType.expedition_tower);
        }
    }

    [Fact]
    public void Torches_grow_on_after_the_clock_was_set_forward_and_back()
    {
        Wallet.SetMoney(Torch, BigNumber.Normal(2));
        Game.Reopen(TimeSpan.FromDays(10));
        // The ten days have filled the torches up, so they are set back to 2 to make later growth
        // visible.
        Wallet.SetMoney(Torch, BigNumber.Normal(2));
        Game.Reopen(TimeSpan.FromDays(-10));
        Assert.Equal(2, Count(Torch));
        // One interval after the clock went back, a torch has grown. It must not have to wait
        // until the clock has caught up with the ten days.
        Game.Reopen(TimeSpan.FromSeconds(900));
        Assert.Equal(3, Count(Torch));
    }

    [Theory]
    [InlineData(3, 20)]
    [InlineData(70, 70)]
    public void A_player_without_a_record_of_the_tower_gets_all_torches_and_keeps_extra_ones(int owned, int expected)
    {
        // Floor 7 makes the loss of the record visible: after the restart the tower has to begin
        // at floor 1.
        Tower.SetLevelMiniGame(7);
        Wallet.SetMoney(Torch, BigNumber.Normal(owned));
        // The game is ended before the files are deleted, so that it can't write the record again.
        // The wallet isn't among the deleted files and keeps its torches.
        Installation.Quit();
        foreach (string tower in Directory.GetFiles(Game.Saves, $"{PlayerCollectionName.PLAYER_MINI_GAME}*")) File.Delete(tower);
        Game.Start();
        Assert.Equal((1, expected), (Tower.GetFloor(), Count(Torch)));
    }

    [Fact]
    public async Task Automatic_play_stops_on_request_or_without_torches_and_returns_its_rewards()
    {
        int steps = 0, told = 0;
        this.Sub(MessageId.mini_game_destroy_fog, () => told++);
        Wallet.SetMoney(Torch, BigNumber.Normal(50));
        double ore = Wallet.GetMoney(MoneyType.ore).GetValueInDouble();
        // The callback is asked after each step whether to go on, and says no at the thirtieth,
        // well before the 50 torches could run out.
        var found = await Tower.AutoOpen(50, _ => Task.FromResult(++steps < 30));
        // The message about lit squares came once for the whole run and not once for each of the
        // 30 steps.
        Assert.Equal((30, 1), (steps, told));
        // The returned list has to report the same amount of ore as the wallet has gained, so
        // rewards are neither lost nor paid twice.
        Assert.Equal(found.Find(item => item.ResourceId == (int)MoneyType.ore)!.ResourceBigNumber.GetValueInDouble(),
            Wallet.GetMoney(MoneyType.ore).GetValueInDouble() - ore);

        steps = 0;
        Wallet.SetMoney(Torch, BigNumber.Zero);
        Assert.Empty(await Tower.AutoOpen(5, _ => Task.FromResult(++steps > 0)));
        // Without a torch no step is made, so the callback isn't asked even once.
        Assert.Equal(0, steps);
    }

    [Fact]
    public void Several_chests_from_the_tower_pay_their_contents_several_times()
    {
        var chests = new ResourceItem(ResourceType.mini_game_chest, (int)MiniGameChestType.silver, 3);
        var contents = ResourceService.GetRewardConverted([chests]);
        // Each amount is three times the content of one chest: 3 * 60, 3 * 10 and 3 * 120.
        Assert.Equal([("money_1", 180), ("money_3", 30), ("money_10", 360)],
            ResourceService.CombineResources(contents).Select(item => (item.GetKeyCheckSame(), item.Count)));
    }

    [Fact]
    public void A_floor_without_hidden_rewards_is_replaced()
    {
        // The squares are marked directly and not lit with a tool, so the floor isn't finished and
        // paid in the usual way and nothing is left to find on it.
        foreach (var web in Tower.GetMiniGameWebs().Values) web.IsOpened = true;
        Tower.SetLevelMiniGame(7);
        Game.Reopen();
        Assert.Equal((7, true), (Tower.GetFloor(), Tower.GetMiniGameWebs().Values.Any(web => web.HidesReward)));
    }

    [Fact]
    public void The_tower_opens_with_the_task_that_asks_for_it()
    {
        const int Task = 41;
        // One task earlier the tower is still closed, which shows that it opens with this very
        // task.
        PlayerService.QuestService.GoTo(Task - 1);
        Assert.False(PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.mini_game));
        PlayerService.QuestService.GoTo(Task);
        Assert.True(PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.mini_game));
        var task = PlayerService.QuestService.GetCurrentMainQuest();
        // A large stock keeps the loop below from running out of torches before the task is done.
        Wallet.SetMoney(Torch, BigNumber.Normal(99));
        while (Tower.GetNumberDestroyFog() < task.BaseQuest!.QuestData.requireNumber)
        {
            // Checked before each torch: the task may not be claimable while fewer squares are lit
            // than it asks for.
            Assert.Equal((Task, false), (task.QuestId, task.IsClaimable));
            Tower.OnUseTool(Torch, Tower.GetOpenIndex());
        }
        Assert.True(task.IsClaimable);
    }
}
