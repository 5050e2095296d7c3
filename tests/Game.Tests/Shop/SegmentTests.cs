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
    static IEnumerable<string> Ids => Offers.GetPacks.Select(pack => pack.Id);
    static int Copies(int pet) => PlayerService.PetService.Pets.GetCopies(pet);
    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();

    [Fact]
    public void An_offer_is_there_while_the_player_knows_what_it_is_for_and_lacks_all_of_it()
    {
        Loop.Enter();
        Assert.Empty(Ids);
        Gates.OpenAll();
        Assert.Equal([OwnChoice, QuietRoad, GreatPlans], Ids);
        PlayerService.IAPService.Deliver("lw_special_2");
        Assert.Equal([OwnChoice, GreatPlans], Ids);
        PlayerService.IAPService.PurchasePack(GreatPlans);
        Assert.Equal([OwnChoice], Ids);
        Assert.All(["lw_special_8", "lw_special_9", "lw_special_10"], product => Assert.False(PlayerService.ShopService.Find(product)!.CanPurchase));
        Game.Reopen();
        Gates.OpenAll();
        Assert.Equal([OwnChoice], Ids);
    }

    [Theory]
    [InlineData("quiet_road, own_choice", new[] { QuietRoad, OwnChoice })]
    [InlineData("quiet_road,own_choice", new string[0])]
    [InlineData("own_choice, nobody_knows, own_choice", new[] { OwnChoice })]
    [InlineData(7L, new string[0])]
    [InlineData(null, new string[0])]
    public void The_operator_names_the_offers_of_each_player(object? named, string[] offers)
    {
        Gates.OpenAll();
        Host.Outside.Cloud.Set("recommend_system", "../somebody", new Dictionary<string, object?> { ["recommend_package"] = named });
        Offers.LoadPlayerSegment("../somebody").Forget();
        Assert.Equal(offers, Ids);
    }

    [Fact]
    public void What_was_chosen_arrives_also_when_the_store_delivers_after_a_restart()
    {
        Loop.Enter();
        Gates.OpenAll();
        var chosen = Offers.GetChoice(OwnChoice, SegmentChildPackType.Customized, 0).Find(reward => reward.ResourceType == ResourceType.pet)!;
        Offers.ReplaceReward(OwnChoice, SegmentChildPackType.Customized, 0, chosen);
        Host.Outside.Store.Buy(new Outside.Product(OwnChoice, "", ""));
        Game.Start();
        var (pets, gems) = (Copies(chosen.ResourceId), Gems);
        PlayerService.IAPService.ProcessUnfinished();
        Assert.Equal((pets + chosen.Count, gems + 2500), (Copies(chosen.ResourceId), Gems));
    }
}

[Collection("Game")]
public sealed class SegmentViewTests : IDisposable
{
    readonly Room _room = new(prepare: () =>
    {
        Gates.OpenAll();
        foreach (var other in Enum.GetValues<EntryPopUp>().Where(place => place != EntryPopUp.segment))
            MainMenuEntries.AddPopUp(other, () => Task.CompletedTask);
    });

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Nobody_pays_before_he_has_chosen()
    {
        Loop.Enter();
        ActivitySegmentSuggest.Open();
        Room.Run(1);
        var offers = Scene.Find<ActivitySegmentSuggest>()!;
        Tap(Room.Named(offers, "own_choice"), "buy");
        Assert.Null(Scene.Find<ActivityPurchase>());
        var choice = Scene.Find<ModalSelectCustomizeReward>()!;
        Tap(choice, "skill_113");
        Tap(choice, "confirm");
        Tap(Room.Named(offers, "own_choice"), "buy");
        Tap(Scene.Find<ActivityPurchase>()!, "yes");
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
    public void A_new_one_opens_by_itself_with_the_first_return_after_a_minute()
    {
        Return();
        Assert.Null(Scene.Find<ActivitySegmentSuggest>());
        Room.Run(60);
        Return();
        _room.Tap(Room.Named(Scene.Find<ActivitySegmentSuggest>()!, "close"));
        Room.Run(1);
        Return();
        Assert.Null(Scene.Find<ActivitySegmentSuggest>());
        Assert.Empty(_room.Errors);

        void Return()
        {
            this.Pub(MessageId.on_in_main_menu, false);
            this.Pub(MessageId.on_in_main_menu, true);
            Room.Run(1);
        }
    }
}
