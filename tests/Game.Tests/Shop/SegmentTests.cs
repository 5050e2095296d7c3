/*
 * Checks the combined offers, first through SegmentService alone and then in the view that shows
 * them. An offer is there while its features are unlocked and the player has none of its parts, so
 * buying a part elsewhere removes it, and buying the offer takes its parts off the market. The
 * operator can name the offers of a player, and one offer contains a reward that the player
 * chooses before paying. The second class plays in a room where no other pop-up opens by itself.
 */
using Boot;
using IAP;
using Segment;
using Views;

namespace Shop;

[Collection("Game")]
public sealed class SegmentTests : GameTest
{
    const string OwnChoice = "own_choice", QuietRoad = "quiet_road", GreatPlans = "great_plans";

    static SegmentService Offers => PlayerService.SegmentService;
    /// <summary>
    /// Keeps only the three offers these tests know, in the order of the service, so the
    /// comparisons check the order too.
    /// </summary>
    static IEnumerable<string> Ids => Offers.GetPacks.Select(pack => pack.Id).Where(id => id is OwnChoice or QuietRoad or GreatPlans);
    static int Copies(int pet) => PlayerService.PetService.Pets.GetCopies(pet);
    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();

    [Fact]
    public void An_offer_is_there_while_its_feature_is_unlocked_and_the_player_has_none_of_its_parts()
    {
        Loop.AttachThread();
        // With the gates closed there is no offer. Opening them brings all three without a
        // restart.
        Assert.Empty(Ids);
        Gates.OpenAll();
        Assert.Equal([OwnChoice, QuietRoad, GreatPlans], Ids);
        // This special pack is a part of the quiet road, so only that offer disappears.
        PlayerService.IAPService.Deliver("lw_special_2");
        Assert.Equal([OwnChoice, GreatPlans], Ids);
        // The great plans contain the special packs 8 to 10, which the market must not sell a
        // second time.
        PlayerService.IAPService.PurchasePack(GreatPlans);
        Assert.Equal([OwnChoice], Ids);
        Assert.All(["lw_special_8", "lw_special_9", "lw_special_10"], product => Assert.False(PlayerService.ShopService.Find(product)!.CanPurchase));
        Game.Reopen();
        // The restart closes the gates. They are opened again so that a missing offer means a
        // bought one and not a locked one.
        Gates.OpenAll();
        Assert.Equal([OwnChoice], Ids);
    }

    [Fact]
    public void A_golden_page_that_the_player_has_is_not_offered()
    {
        // A combination made only for this test, with the golden page as its single part and no
        // feature that could lock it.
        var book = new ComboSegmentPackCsv("book", 1, 2, FeatureType.none, [SegmentChildPackType.PremiumPass]);
        Assert.True(Offers.CanStillBuy(book));
        PlayerService.IAPService.Deliver("lw_pass_plus");
        Assert.False(Offers.CanStillBuy(book));
    }

    [Fact]
    public void An_offer_with_unknown_items_is_reported()
    {
        // The check collects faults in the list instead of throwing. Exactly two are expected, in
        // this order: the unknown product and the unknown reward.
        var faults = new List<string>();
        new SegmentConfigData
        {
            Parts = new()
            {
                [SegmentChildPackType.Market] = new SegmentChildPackCsv("lw_moon"),
                [SegmentChildPackType.Customized] = new SegmentChildPackCsv(Rewards: [new(ResourceType.customize_reward, 99, 1)]),
            },
        }.Check(new TableCheck(typeof(SegmentConfigData), faults));
        Assert.Collection(faults, fault => Assert.Contains("lw_moon", fault), fault => Assert.Contains("99", fault));
    }

    /// <summary>
    /// Names are separated by a comma and a space, so the list without the space is one unknown
    /// name and gives nothing. The operator's order is kept, unknown and repeated names are
    /// dropped, and a value that is not text gives no offers.
    /// </summary>
    [Theory]
    [InlineData("quiet_road, own_choice", new[] { QuietRoad, OwnChoice })]
    [InlineData("quiet_road,own_choice", new string[0])]
    [InlineData("own_choice, nobody_knows, own_choice", new[] { OwnChoice })]
    [InlineData(7L, new string[0])]
    [InlineData(null, new string[0])]
    public void The_operator_names_the_offers_of_each_player(object? named, string[] offers)
    {
        Gates.OpenAll();
        // The dots and the slash in the player's name must lead to the same record when it is
        // written and when it is loaded.
        Host.Outside.Cloud.Set("recommend_system", "../somebody", new Dictionary<string, object?> { ["recommend_package"] = named });
        // The load is not awaited, so it has to be finished when the call returns for the next
        // check to hold.
        Offers.LoadPlayerSegment("../somebody").Forget();
        Assert.Equal(offers, Ids);
    }

    [Fact]
    public void The_chosen_reward_arrives_even_if_the_store_delivers_after_a_restart()
    {
        Loop.AttachThread();
        Gates.OpenAll();
        var chosen = Offers.GetChoice(OwnChoice, SegmentChildPackType.Customized, 0).Find(reward => reward.ResourceType == ResourceType.pet)!;
        // Stores a pet as the choice for place 0. The choice has to survive the kill, since the
        // delivery after the restart depends on it.
        Offers.ReplaceReward(OwnChoice, SegmentChildPackType.Customized, 0, chosen);
        // Buys directly at the store and kills the game next, so the purchase is paid but not
        // delivered when the game starts again.
        Host.Outside.Store.Buy(new Outside.Product(OwnChoice, "", ""));
        Game.Kill();
        Game.Start();
        // Counted after the restart, so the difference is what ProcessUnfinished delivers: the
        // chosen pets and 2500 gems.
        var (pets, gems) = (Copies(chosen.ResourceId), Gems);
        PlayerService.IAPService.ProcessUnfinished();
        Assert.Equal((pets + chosen.Count, gems + 2500), (Copies(chosen.ResourceId), Gems));
    }
}

[Collection("Game")]
public sealed class SegmentViewTests : IDisposable
{
    /// <summary>
    /// The other pop-ups are replaced by ones that report that they did not open, so they cannot
    /// get in front of the offers. The changed table is added before the game starts.
    /// </summary>
    readonly Room _room = new(prepare: () =>
    {
        Gates.OpenAll();
        Tables.Add(ReadWithTwins);
        foreach (var other in Enum.GetValues<EntryPopUp>().Where(place => place != EntryPopUp.segment))
            MainMenuEntries.AddPopUp(other, () => Task.FromResult(false));
    });

    /// <summary>Gives the offer "great_plans" a part that "quiet_road" has too.</summary>
    static SegmentConfigData ReadWithTwins()
    {
        var table = Curves.Read<SegmentConfigData>("segment");
        // Replaces the parts of the third combination and leaves the rest of it as read.
        table.Combos[2] = table.Combos[2] with { Parts = [SegmentChildPackType.AutoBlessing] };
        return table;
    }

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_purchase_also_removes_other_offers_with_the_same_part()
    {
        Loop.AttachThread();
        ActivitySegmentSuggest.Open();
        Room.Run(1);
        // Delivered while the view is open, so the view itself must take away both the bought
        // offer and its twin.
        PlayerService.IAPService.Deliver("quiet_road");
        Room.Run(1);
        var offers = Scene.Find<ActivitySegmentSuggest>()!;
        Assert.Equal([true, false, false], new[] { "own_choice", "quiet_road", "great_plans" }.Select(offer => Room.Named(offers, offer).Visible));

        // Only the second tap, beside the offers, closes them.
        var stall = Room.Named(offers, "own_choice").CanvasRect;
        // Heights grow upwards: the first tap lands 130 below the upper edge, inside the offer,
        // and the second 20 above it. The check at the start of the second round shows that the
        // first tap closed nothing.
        foreach (float y in new[] { stall.Top - 130, stall.Top + 20 })
        {
            Assert.NotNull(Scene.Find<ActivitySegmentSuggest>());
            _room.Finger.Tap(new(stall.Center.X, y));
            Room.Run(1);
        }
        Assert.Null(Scene.Find<ActivitySegmentSuggest>());
    }

    [Fact]
    public void The_player_chooses_the_reward_before_paying()
    {
        Loop.AttachThread();
        ActivitySegmentSuggest.Open();
        Room.Run(1);
        var offers = Scene.Find<ActivitySegmentSuggest>()!;
        // Without a choice the button leads to the selection of the reward and not to the store.
        // Only after the confirmation does the same button ask for the payment.
        Tap(Room.Named(offers, "own_choice"), "buy");
        Assert.Null(Scene.Find<ActivityPurchase>());
        var choice = Scene.Find<ModalSelectCustomizeReward>()!;
        Tap(choice, "skill_113");
        Tap(choice, "confirm");
        Tap(Room.Named(offers, "own_choice"), "buy");
        _room.Buy();
        Room.Run(1);
        // The view of the rewards must contain the skill that was chosen.
        Assert.Contains(Scene.Find<ModalShowRewardUI>()!.Object.GetAllInChildren<ModuleUiItemReward>(),
            cell => cell.ResourceItem.GetKeyCheckSame() == "skill_113");
        Assert.False(Room.Named(offers, "own_choice").Visible);
        Assert.Empty(_room.Errors);

        void Tap(Widget view, string name)
        {
            _room.Tap(Room.Named(view, name));
            Room.Run(1);
        }
    }

    [Fact]
    public void A_new_offer_opens_by_itself_with_the_first_return_after_a_minute()
    {
        // A return right after the start is too early. After 60 seconds the next one opens the
        // offers, and once they have been closed a further return leaves them closed.
        Return();
        Assert.Null(Scene.Find<ActivitySegmentSuggest>());
        Room.Run(60);
        Return();
        _room.Tap(Room.Named(Scene.Find<ActivitySegmentSuggest>()!, "close"));
        Room.Run(1);
        Return();
        Assert.Null(Scene.Find<ActivitySegmentSuggest>());
        Assert.Empty(_room.Errors);

        // Leaves the main menu and comes back, since the return is what may open the offers.
        void Return()
        {
            this.Pub(MessageId.on_in_main_menu, false);
            this.Pub(MessageId.on_in_main_menu, true);
            Room.Run(1);
        }
    }
}
