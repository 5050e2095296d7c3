/*
 * Plays the trait page by tapping widgets and checks tokens, locks and automatic changes against
 * the trait service. Open reaches the page through the hero sheet, and works only once the gates
 * are open, so each test opens them itself. CheatTrait sets known traits where a random result
 * could not be checked.
 */
using Traits;
using Views;

namespace Heroes;

[Collection("Game")]
public sealed class TraitScreenTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    static TraitService Traits => PlayerService.TraitService;
    static SheetTraitUI Sheet => Scene.Find<SheetTraitUI>()!;
    static int Tokens => PlayerService.MoneyService.GetMoney(MoneyType.trait_key).GetValueInInteger();

    void Tap(Widget view, string name)
    {
        _room.Tap(Room.Named(view, name));
        Room.Run(0.5);
    }

    void Open()
    {
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_hero));
        Room.Run(0.5);
        // The tab is found by its translated text, and First throws if the hero sheet does not
        // show it.
        _room.Tap(Scene.Find<SheetHeroUI>()!.Object.GetAllInChildren<Label>().First(each => each.Text == GetLocalizedString("trait")));
        Room.Run(0.5);
    }

    [Fact]
    public void The_page_does_not_open_before_its_feature_is_unlocked()
    {
        Open();
        Assert.Null(Scene.Find<SheetTraitUI>());
        Gates.OpenAll();
        Open();
        Assert.NotNull(Scene.Find<SheetTraitUI>());
    }

    [Fact]
    public void Traits_are_changed_locked_and_changed_automatically()
    {
        Gates.OpenAll();
        PlayerService.MoneyService.SetMoney(MoneyType.trait_key, BigNumber.Normal(200));
        Open();
        Assert.True(SaysThereAreNone());
        Tap(Sheet, "change");
        // One change costs 5 of the 200 tokens and fills the slots, which hides the bubble.
        Assert.Equal((195, false), (Tokens, SaysThereAreNone()));
        // With known traits, the test can recognise the locked one.
        foreach (int slot in TraitService.Slots) Traits.CheatTrait(slot, slot, TraitRarity.B, TraitSynergy.Elf);
        Room.Run(0.5);
        Tap(Sheet, "slot_3");
        Assert.Equal(1, Traits.GetTraitLocked());

        Tap(Sheet, "auto");
        Room.Run(1);
        Tap(Room.Modals.Current!, "yes");
        // The outcome is random: the run may have ended already because a trait of tier S came up.
        // Starting it directly afterwards makes sure that there is a run to stop.
        Assert.True(Traits.AutoChange || Traits.HasTraitTierSUnlocked());
        Traits.StartAutoChange();
        Tap(Sheet, "stop");
        int left = Tokens;
        Room.Run(2);
        // Unchanged tokens show that the run has ended, and id 3 that the locked trait outlived
        // the changes.
        Assert.Equal((left, 3), (Tokens, Traits.GetTraitInSlot(3)!.ID));

        // With an unlocked trait of rarity A, the change asks first, and answering no must cost
        // nothing.
        Traits.CheatTrait(1, 1, TraitRarity.A, TraitSynergy.Elf);
        Tap(Sheet, "change");
        Tap(Room.Modals.Current!, "no");
        Assert.Equal(left, Tokens);

        // Automatic changes stop when the page closes.
        Traits.StartAutoChange();
        this.Pub(MessageId.close_all_main_menu_sheet);
        Room.Run(0.5);
        Assert.False(Traits.AutoChange);
        Assert.Empty(_room.Errors);

        static bool SaysThereAreNone() => Sheet.Object.GetInChildren<Bubble>() is { Visible: true };
    }

    /// <summary>
    /// Outside a run, a tap on a slot locks its trait. Both starting states are tried, so a tap
    /// that still switched the lock would fail in either direction.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void During_automatic_changes_a_tap_on_a_trait_only_stops_them(bool isLocked)
    {
        Gates.OpenAll();
        PlayerService.MoneyService.SetMoney(MoneyType.trait_key, BigNumber.Normal(200));
        foreach (int slot in TraitService.Slots) Traits.CheatTrait(slot, slot, TraitRarity.B, TraitSynergy.Elf);
        Open();
        if (isLocked) Tap(Sheet, "slot_3");
        Traits.StartAutoChange();
        Tap(Sheet, "slot_3");
        Assert.Equal((false, isLocked), (Traits.AutoChange, Traits.GetTraitInSlot(3)!.TraitLocked));
    }
}
