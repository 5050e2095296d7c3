/*
 * Plays the summoning hall with simulated taps and checks what a summon costs, what it brings and
 * which taps count. xUnit builds a new instance for each test case, so each begins in a fresh Room
 * with 2900 gems and the shop sheet open. TapHall presses buttons of the sheet and TapResults
 * those of the results modal, while Room.Run lets the game go on for some seconds. The expected
 * numbers follow from two prices: a premium summon takes 900 gems for 35 things, a normal one 300
 * gems for 11.
 */
using Collectibles;
using Gacha;
using Views;

namespace Shop;

/// <summary>The hall of the market, and the window that shows the summoned things.</summary>
[Collection("Game")]
public sealed class SummonTests : IDisposable
{
    const double Reveal = 30;   // seconds until all summoned things are shown, even if many are rare

    readonly Room _room = new(prepare: Gates.OpenAll);

    public SummonTests()
    {
        PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(2900));
        Open();
    }

    public void Dispose() => _room.Dispose();

    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
    /// <summary>
    /// Counts what was summoned, whereas Owned counts the copies that reached the collections.
    /// Comparing both shows whether a thing was lost or given twice.
    /// </summary>
    static int Came => GachaKind.All.Sum(kind => PlayerService.GachaService.GetNumberOfGacha(kind.Type));
    static IEnumerable<CollectibleKind> Things => GachaKind.Offered.SelectMany(kind => kind.Things).Select(CollectibleWiring.KindOf);
    static int Owned => Things.Sum(kind => kind.OwnedIds.Sum(kind.GetCopies));
    /// <summary>
    /// Looked up anew on each read, and null while the modal is closed, so it also tells whether
    /// the results are still there.
    /// </summary>
    static ModalGachaShowReward? Results => Scene.Find<ModalGachaShowReward>();

    void Open()
    {
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_shop));
        Room.Run(1);
    }

    void TapHall(string button) => _room.Tap(Room.Named(Scene.Find<SheetSummon>()!, button));
    void TapResults(string button) => _room.Tap(Room.Named(Results!, button));

    [Fact]
    public void Quick_taps_summon_once_and_the_next_taps_equip_the_best_items()
    {
        // No time passes between these taps. Only one may pay: 2900 - 900 = 2000 gems and 35
        // things.
        for (int i = 0; i < 3; i++) TapHall("premium");
        Room.Run(1);
        _room.Tap(Results!);
        Room.Run(Reveal);
        Assert.Equal((2000, 35, 35), (Gems, Came, Owned));
        // One tap for a weapon, one for armour.
        for (int i = 0; i < 2; i++, Room.Run(1)) TapResults("take_along");
        Assert.DoesNotContain(Things, kind => kind.Places.BestUnequipped.Any());
        Assert.False(Room.Named(Results!, "take_along").IsWithinTouch);
        TapResults("normal");
        Room.Run(Reveal);
        _room.Tap(Results!);
        Room.Run(0.4);
        Assert.Null(Results);
        TapHall("premium");
        // Read straight after the tap, without a Run, so gems and things must be booked before
        // anything is revealed. The sum is 2000 - 300 - 900 = 800 gems and 35 + 11 + 35 = 81
        // things.
        Assert.Equal((800, 81, 81), (Gems, Came, Owned));
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData(0.15)]
    [InlineData(0.3)]
    [InlineData(0.45)]
    public void Quick_taps_on_a_lantern_choose_only_that_lantern(double rhythm)
    {
        var lanterns = Scene.Find<SheetSummon>()!.Object.GetAllInChildren<SummonLantern>();
        var wanted = At(1);
        // The point is kept, since the chosen lantern moves to place 0 and another one may then
        // lie under the finger.
        var place = wanted.CanvasRect.Center;
        for (int tap = 0; tap < 3; tap++)
        {
            Loop.AttachThread();
            _room.Finger.Tap(place);
            Room.Run(rhythm);
        }
        // At the slowest rhythm the third tap comes 0.9 seconds after the first and must still not
        // choose the neighbour.
        Assert.Equal(wanted, At(0));
        // After a pause, a tap in the same place counts.
        Room.Run(1);
        var next = At(1);
        _room.Finger.Tap(place);
        Assert.Equal(next, At(0));

        // Here place is a lantern's position, with 0 for the chosen one. It hides the outer
        // variable of that name, which is a point on the canvas.
        SummonLantern At(int place) => lanterns.Find(lantern => lantern.Place == place)!;
    }

    [Fact]
    public void A_summoned_skill_takes_a_free_place_or_names_the_skill_that_makes_room()
    {
        var skills = PlayerService.SkillService.Skills;
        // Five skills leave one of the six places free, so the first skill taken along needs no
        // room and the second one does.
        foreach (int id in new[] { 101, 102, 103, 104, 105 }) skills.Earn(id, 1);
        skills.Places.QuickEquip();
        ShowSummoned(120, 121);
        Assert.False(IsThere("makes_room"));
        TapResults("take_along");
        // Must be read after the first skill has been equipped, because that skill may itself be
        // the weakest of the six. The last equipped one in best-first order is the one to leave.
        int least = skills.GetBestFirst().Last(skills.Places.Has);
        Assert.Equal($"{GetLocalizedString(skills.Table.NameKey(least))} makes room", ((Label)Room.Named(Results!, "makes_room")).Text);
        // The second of two quick taps does not replace this skill.
        TapResults("take_along");
        Assert.True(skills.Places.Has(least));
        Room.Run(2);
        TapResults("take_along");
        // The weakest skill has left, yet six places are still taken: this was an exchange, not a
        // removal.
        Assert.Equal((false, 6), (skills.Places.Has(least), skills.Places.Taken));
    }

    [Fact]
    public void An_owned_skill_that_is_better_than_the_summoned_one_is_offered_first()
    {
        var skills = PlayerService.SkillService.Skills;
        skills.Earn(121, 1);
        ShowSummoned(120);
        TapResults("take_along");
        // Skill 121 was owned beforehand and was not among the summoned ones, but the button
        // equips it instead of 120.
        Assert.Equal((true, false), (skills.Places.Has(121), skills.Places.Has(120)));
    }

    static void ShowSummoned(params int[] skills)
    {
        // The hall is bypassed and no price is paid. The skills are therefore earned here, and the
        // modal is only told what to show.
        foreach (int id in skills) PlayerService.SkillService.Skills.Earn(id, 1);
        Loop.AttachThread();
        UIService.OpenModalAsync(ModalType.modal_gacha_show_rewards, args: new GachaDataReward(GachaKind.All.First(kind => kind.Type == GachaType.skill),
            [.. skills.Select(id => new GachaResourceData(new ResourceItem(ResourceType.skill, id, 1), true))])).Forget();
        Room.Run(Reveal);
    }

    static bool IsThere(string name) => Results!.Object.GetAllInChildren<Widget>().Exists(widget => widget.Object.Name == name);

    [Fact]
    public void Three_taps_that_begin_when_the_buttons_have_just_appeared_buy_nothing()
    {
        TapHall("premium");
        while (Results == null || !Room.Named(Results, "normal").Object.ActiveInHierarchy) Room.Run(0.05);
        Room.Run(0.7);
        // The taps fall about 0.7, 0.95 and 1.2 seconds after the button appeared. A player who
        // was still tapping to hurry the reveal must not pay by accident.
        for (int tap = 0; tap < 3; tap++, Room.Run(0.25)) TapResults("normal");
        Assert.Equal((2000, 35), (Gems, Came));

        // The button looks not ready exactly until a tap counts.
        Assert.True(LooksNotReady());
        while (LooksNotReady()) Room.Run(0.05);
        TapResults("normal");
        Assert.Equal((1700, 46), (Gems, Came));

        // The faded look is what the test waits on, so the moment of full opacity and the first
        // tap that pays must coincide.
        static bool LooksNotReady() => Room.Named(Results!, "normal").Alpha < 1;
    }

    [Theory]
    [InlineData(0.85)]
    [InlineData(0.93)]
    [InlineData(1)]
    public void Taps_about_once_a_second_keep_buying_but_only_at_a_visible_price(double rhythm)
    {
        // Enough for ten premium summons, one more than the upper limit checked below, so a lack
        // of gems cannot be what stops the buying.
        PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(9000));
        TapHall("premium");
        while (Results == null) Room.Run(0.05);
        Room.Run(0.5);
        var price = Room.Named(Results, "premium");
        for (int tap = 0; tap < 12; tap++, Room.Run(rhythm))
        {
            // Read before the tap, because a purchase may itself hide the price.
            bool isSeen = price.Parent!.Alpha > 0;
            int before = Gems;
            _room.Finger.Tap(price.CanvasRect.Center);
            Assert.True(isSeen || Gems == before, $"Tap {tap} paid at a price that was not visible.");
        }
        // The count includes the summon from the hall, so between 4 and 8 of the 12 taps must have
        // bought.
        Assert.InRange(Came, 5 * 35, 9 * 35);
    }

    [Fact]
    public void Further_taps_in_one_place_pay_again_only_two_seconds_after_the_results_have_closed()
    {
        var price = Room.Named(Scene.Find<SheetSummon>()!, "normal").CanvasRect.Center;
        // Infinity makes a second purchase fail as long as no closing has been seen; the first one
        // passes through before == 0.
        double left = double.PositiveInfinity;
        for (int tap = 0, before = Came; tap < 40; tap++, before = Came)
        {
            Loop.AttachThread();
            _room.Finger.Tap(price);
            if (Came > before) Assert.True(Loop.RealTime >= left + 2 || before == 0);
            bool wasSeen = Results != null;
            Room.Run(0.5);
            // The closing is noticed only after the run of 0.5 seconds, so the earliest possible
            // moment is noted.
            if (wasSeen && Results == null) left = Loop.RealTime - 0.5;
        }
        // Forty taps take 20 seconds. The gems would pay for nine normal summons, so the limit of
        // six comes from the pauses and not from the money.
        Assert.InRange(Came, 4 * 11, 6 * 11);
    }

    [Fact]
    public void Closing_the_game_during_a_summon_loses_nothing_and_pays_once()
    {
        TapHall("premium");
        Room.Run(0.8);
        // Closes the game 0.8 seconds after the tap, while the things are still being revealed.
        _room.Reopen();
        Assert.Equal((2000, 35, 35), (Gems, Came, Owned));
    }

    [Theory]
    [InlineData("the last gem", 200, 105)]
    [InlineData("stop", 1100, 70)]
    [InlineData("the back key", 1100, 70)]
    public void Automatic_summons_go_on_until_the_player_or_the_last_gem_ends_them(string end, int gems, int came)
    {
        TapHall("premium");
        Room.Run(Reveal);
        // Quick taps only open the question whether to start automatic summons.
        for (int tap = 0; tap < 4; tap++, Room.Run(0.3)) TapResults("auto");
        Assert.Equal(2000, Gems);
        _room.Tap(Room.Named(Room.Modals.Current!, "yes"));
        Room.Run(0.5);
        // One automatic summon is already paid by now, so stopping leaves 2000 - 900 = 1100 gems
        // and 70 things.
        if (end == "stop") TapResults("stop");
        // This tap must neither buy nor stop anything. Two automatic summons follow, 2000 - 2 *
        // 900 = 200 gems, and the rest is too little for a third.
        if (end == "the last gem") TapResults("normal");
        if (end == "the back key") Touch.GoBack();
        Room.Run(3 * Reveal);
        Assert.Equal((gems, came, came), (Gems, Came, Owned));
        Assert.NotNull(Results);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_film_pays_for_a_summon_once_it_has_been_seen()
    {
        // Stands for a film that was not seen to its end, which must bring nothing.
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(false);
        Watch();
        Assert.Equal(0, Came);
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        Room.Run(3);
        Watch();
        Assert.Equal((2900, 10, 10), (Gems, Came, Owned));
        Assert.NotNull(Results);

        // The next film is offered as soon as its wait is over.
        Room.Run(Reveal);
        _room.Tap(Results!);
        Room.Run(1);
        // Moves the clock instead of running ten minutes of the game. The second film then brings
        // 11 things, which makes 10 + 11 = 21.
        _room.Clock.Shift += TimeSpan.FromMinutes(10);
        Room.Run(2);
        Assert.Contains("11", Room.Named(Scene.Find<SheetSummon>()!, "ad").Object.GetInChildren<Label>()!.Text);
        Watch();
        Assert.Equal(21, Came);
        Assert.Empty(_room.Errors);

        void Watch()
        {
            TapHall("ad");
            Room.Run(0.5);
            _room.Tap(Room.Named(Room.Modals.Current!, "watch"));
            Room.Run(1);
        }
    }
}
