/*
 * Drives the hero sheet with taps in a Room and compares what the player sees with what
 * HeroService holds. Tests of the sheet call Open, which unlocks the features and goes there, then
 * tap widgets by name and let the loop run until the reaction shows. Sheet and Modal look up the
 * view anew on each use, so they follow the screen. Each test ends by checking that the room has
 * collected no errors.
 */
using Views;

namespace Heroes;

/// <summary>
/// PlayerService, Room.Modals and Scene are static, so xUnit must not run these tests beside others
/// that use them; classes in one collection run one after another.
/// </summary>
[Collection("Game")]
public sealed class CompanyScreenTests : IDisposable
{
    /// <summary>
    /// Leads to a modal, so a tap on "obtain" has a result that the test can see.
    /// </summary>
    static readonly Way s_somewhere = new Way().ToModal(ModalType.modal_setting);

    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    static HeroService Company => PlayerService.HeroService;
    static View Sheet => Scene.Find<SheetHeroUI>()!;
    static View Modal => Room.Modals.Current!;

    static void Give(MoneyType type, int amount) => PlayerService.MoneyService.AddMoney(type, amount);

    void Open()
    {
        Gates.OpenAll();
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_hero, (int)SheetType.sheet_character));
        Room.Run(1);
    }

    /// <summary>
    /// A missing or hidden widget throws here with its name, instead of failing a later assertion.
    /// The wait gives the view time to react.
    /// </summary>
    void Tap(View view, string name, double wait = 0.7)
    {
        _room.Tap(Find(view, name) ?? throw new InvalidOperationException($"There is no {name}."));
        Room.Run(wait);
    }

    /// <summary>
    /// Inactive widgets are skipped, so null also means that the widget exists but is hidden.
    /// </summary>
    static Widget? Find(View view, string name) =>
        view.Object.GetAllInChildren<Widget>(alsoInactive: false).Find(each => each.Object.Name == name);

    /// <summary>
    /// Names the visible buttons in the order of this array, not of the screen, as in "equip
    /// enhance"; it is empty if none is shown.
    /// </summary>
    static string Offered() =>
        string.Join(' ', new[] { "equip", "enhance", "ascend", "max_level", "buy", "obtain" }.Where(name => Find(Sheet, name) != null));

    [Fact]
    public void A_hero_is_bought_trained_and_equipped()
    {
        Open();
        // One gem less than the price of 1500, so the first tap on "buy" opens no modal.
        Give(MoneyType.gem, 1499);
        Tap(Sheet, "hero_102");
        Tap(Sheet, "buy");
        Assert.Null(Room.Modals.Current);
        Give(MoneyType.gem, 1);
        Tap(Sheet, "buy");
        // With 1500 gems "buy" only asks; the hero is owned after "yes".
        Assert.False(Company.IsHeroOwned(102));
        Room.Run(1);
        Tap(Modal, "yes");
        Assert.Equal((true, "equip enhance"), (Company.IsHeroOwned(102), Offered()));
        Room.Run(3);
        _room.Tap(Assert.IsType<ModalHeroJoins>(Modal));
        Room.Run(0.5);

        Assert.Equal(ShowNotificationType.none, Marked());
        Give(MoneyType.exp_shard, 1);
        // The mark follows the money with a delay, so the test waits a little over a second before
        // it reads it again.
        Room.Run(1.1);
        Assert.Equal(ShowNotificationType.dot, Marked());
        Assert.Contains(Find(Sheet, "enhance")!.Object.GetAllInChildren<Label>(), label => label.Text == "1 / 1");
        Tap(Sheet, "enhance");
        Assert.Equal(2, Company.GetHeroLevel(102));
        Room.Run(1.1);
        Assert.Equal(ShowNotificationType.none, Marked());
        Tap(Sheet, "equip");
        Assert.Equal(102, Company.GetHeroUsing());
        Assert.False(((BaseButtonUI)Find(Sheet, "equip")!).Interactable);
        Assert.Empty(_room.Errors);

        static ShowNotificationType Marked() => Find(Sheet, "enhance")!.Object.GetInChildren<Mark>()!.ShowNotificationType;
    }

    [Fact]
    public void A_hold_ends_with_the_last_shard_and_the_next_press_offers_a_film()
    {
        Open();
        Give(MoneyType.exp_shard, 3);
        Loop.AttachThread();
        var middle = Find(Sheet, "enhance")!.CanvasRect.Center;
        _room.Finger.Press(middle);
        // The finger stays down for three seconds, in which all three shards are spent.
        Room.Run(3);
        _room.Finger.Lift(middle);
        Room.Run(0.5);
        Assert.Equal("0", $"{PlayerService.MoneyService.GetMoney(MoneyType.exp_shard)}");
        // Running out during a hold stays silent: neither a modal nor a toast with text. A missing
        // toast view counts as no toast.
        Assert.Null(Room.Modals.Current);
        Assert.DoesNotContain(Scene.Find<ActivityToastNotification>()?.Object.GetAllInChildren<Label>() ?? [], toast => toast.Text.Length > 0);
        Tap(Sheet, "enhance");
        Assert.Single(Room.Modals.Views);
        // The film gets 20 seconds to play; then there are five new shards and the modal has
        // closed.
        Tap(Modal, "film", 20);
        Assert.Equal(("5", null), ($"{PlayerService.MoneyService.GetMoney(MoneyType.exp_shard)}", Room.Modals.Current));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_press_without_shards_is_answered_even_right_after_another_tap()
    {
        Open();
        // Waits only 0.1 seconds, so that the next tap comes while the sheet may still be busy
        // with this one.
        Tap(Sheet, "hero_101", wait: 0.1);
        Tap(Sheet, "enhance");
        Assert.IsType<ModalNotEnough>(Modal);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void At_a_threshold_the_hero_ascends_for_stones()
    {
        Company.CheatLevelHero(101, 99);
        Give(MoneyType.exp_shard, 1000);
        // Ends at level 100, where enhancing is refused until the hero ascends.
        while (Company.OnEnhanceHero(101).LogicCode == LogicCode.SUCCESS) { }
        Open();
        Assert.Equal("equip ascend", Offered());
        Tap(Sheet, "ascend");
        Tap(Modal, "ascend");
        Assert.Equal($"{ModalType.modal_not_enough_elder_stone}", Modal.ResourcePath);
        UIService.CloseAllModals();
        Room.Run(0.5);

        Give(MoneyType.elder_stone, 10);
        Tap(Sheet, "ascend");
        Tap(Modal, "ascend");
        Assert.Equal((101, null, "equip enhance"), (Company.GetHeroLevel(101), Room.Modals.Current, Offered()));
        // At level 101 there is nothing to ascend, so the modal must not stay open.
        UIService.OpenModalAsync(ModalType.modal_ascension, args: 101).Forget();
        Room.Run(1);
        Assert.Null(Room.Modals.Current);
        Company.CheatLevelHero(101, 200);
        // The cheat changes only the service here; this message makes the sheet show the new
        // level.
        this.Pub(MessageId.on_reload_sheet_charater);
        Assert.Equal("equip max_level", Offered());
        Assert.Empty(_room.Errors);
    }

    /// <summary>
    /// The text is a localization key. Heroes 111 and 112 show both answers of HasHero: the battle
    /// pass has 112, so its way is offered, while 111 gets a text and no button.
    /// </summary>
    [Theory]
    [InlineData(105, "buy", "ask_along")]
    [InlineData(106, "obtain", "show_way")]
    [InlineData(112, "obtain", "show_way")]
    [InlineData(111, "", "obtain_hero_in_battle_pass")]
    [InlineData(109, "obtain", "show_way")]
    public void A_missing_hero_offers_only_ways_that_lead_somewhere(int hero, string offered, string text)
    {
        MeetingPlaces.Add(HeroUnlockConditionType.first_purchase, new MeetingPlace { Way = s_somewhere });
        MeetingPlaces.Add(HeroUnlockConditionType.battle_pass, new MeetingPlace { Way = s_somewhere, HasHero = id => id == 112 });
        Open();
        Tap(Sheet, $"hero_{hero}");
        Assert.Equal(offered, Offered());
        Assert.Contains(Sheet.Object.GetAllInChildren<Label>(alsoInactive: false), label => label.Text == GetLocalizedString(text));
        if (offered == "obtain") Tap(Sheet, offered);
        Assert.Equal(offered == "obtain", Room.Modals.Current != null);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void The_chosen_hero_is_reported_after_the_modal_has_closed()
    {
        // Stores the modal that is open at the moment of the callback; null proves that it had
        // closed before the report.
        var chosen = new List<(int, View?)>();
        Loop.AttachThread();
        Swap();
        Assert.False(((BaseButtonUI)Find(Modal, "swap")!).Interactable);
        UIService.CloseModal();
        Room.Run(0.5);
        // Closing the modal without a choice reports nothing.
        Assert.Empty(chosen);

        Swap();
        Tap(Modal, "hero_108");
        Tap(Modal, "swap");
        Assert.Equal([(108, null)], chosen);
        Assert.Empty(_room.Errors);

        void Swap()
        {
            // Hero 999 has no data, so the modal also has to cope with an unknown id in its list.
            UIService.OpenModalAsync(ModalType.modal_swap_hero,
                args: new ModalSwapHeroData(110, [108, 110, 999], id => chosen.Add((id, Room.Modals.Current)))).Forget();
            Room.Run(0.7);
        }
    }
}
