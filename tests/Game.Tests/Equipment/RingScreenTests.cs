/*
 * Tests the ring modal as a player uses it: choosing, wearing, enhancing and melting rings. The
 * constructor opens the hero sheet, Earn fills the box, Open brings up the modal, and Tap presses
 * a part of whichever modal is on top. Buttons and Texts then read back what is visible there.
 * Rings and modals live in static state, so the tests share a collection and do not run in
 * parallel.
 */
using Ring;
using Views;

namespace Equipment;

[Collection("Game")]
public sealed class RingScreenTests : IDisposable
{
    readonly Room _room = new();

    public RingScreenTests()
    {
        Gates.OpenAll();
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_hero));
        Room.Run(0.5);
    }

    public void Dispose() => _room.Dispose();

    static RingService Rings => PlayerService.RingService;
    /// <summary>
    /// Looked up at each use, so the same helpers also reach the question that opens above the ring
    /// view.
    /// </summary>
    static Modal Top => Room.Modals.Current!;

    static void Earn(params ReadOnlySpan<long> ids)
    {
        // The level equals the id.
        foreach (long id in ids) Rings.OnEarnRing(new PlayerRing { Id = id, Rarity = RarityEnum.epic, Level = (int)id });
    }

    void Open()
    {
        _room.Tap(Room.Named(Scene.Find<SheetHeroInforUI>()!, "ring"));
        Room.Run(0.7);
    }

    void Tap(string part)
    {
        _room.Tap(Room.Named(Top, part));
        Room.Run(0.7);
    }

    /// <summary>
    /// Keeps a fixed order and leaves out inactive buttons, so one string describes the whole row.
    /// </summary>
    static string Buttons() => string.Join(' ',
        new[] { "dismantle", "equip", "enhance" }.Where(name => Room.Named(Top, name).Object.ActiveInHierarchy));

    static string[] Texts() => [.. Top.Object.GetAllInChildren<Label>(alsoInactive: false).Select(label => label.Text)];

    [Fact]
    public void Without_a_ring_the_view_has_no_buttons()
    {
        Open();
        Assert.Equal("", Buttons());
        Assert.Contains(GetLocalizedString("no_rings"), Texts());
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_ring_is_chosen_worn_made_better_and_taken_off()
    {
        Earn(4, 5, 6);
        Open();
        Assert.Equal("", Buttons());
        // Cells are counted from 0, so ring_1 is the second ring, with id 5.
        Tap("ring_1");
        Assert.Equal("dismantle equip enhance", Buttons());
        // A second, hasty tap does not take the ring off again.
        _room.Tap(Room.Named(Top, "equip"));
        Tap("equip");
        // A worn ring cannot be melted from here, so that button is gone until the ring is taken
        // off.
        Assert.Equal(("equip enhance", 5), (Buttons(), Rings.GetEquippingRingId()));

        Tap("enhance");
        // Without dust the tap changes nothing. The first star then costs 20.
        Assert.Equal(0, Rings.GetRing(5)!.Star);
        PlayerService.MoneyService.AddMoney(MoneyType.ring_dust, 20);
        Tap("enhance");
        Assert.Equal(1, Rings.GetRing(5)!.Star);
        // All 20 dust is spent, and the next star costs 30.
        Assert.Contains("0 / 30", Texts());
        Assert.Contains("+1", Texts());

        Tap("equip");
        Assert.Equal(("dismantle equip enhance", RingConstant.EQUIP_NONE), (Buttons(), Rings.GetEquippingRingId()));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_chosen_ring_stays_in_sight_when_the_buttons_appear()
    {
        for (int id = 1; id <= RingConstant.RING_NUMBER_MAX; id++) Earn(id);
        Open();
        // Only the upper edge of the lowest row is visible.
        var ring = Room.Named(Top, "ring_21");
        // Taps 20 units below the upper edge, in the strip that can still be seen. The buttons
        // that appear afterwards must not leave the ring out of reach.
        _room.Finger.Tap(new(ring.CanvasRect.Center.X, ring.CanvasRect.Top - 20));
        Room.Run(0.7);
        Assert.True(ring.IsWithinTouch);
    }

    [Theory]
    [InlineData("yes", 2, "")]
    [InlineData("no", 3, "dismantle equip enhance")]
    public void A_ring_is_melted_only_after_a_yes(string answer, int left, string buttons)
    {
        Earn(4, 5, 6);
        Open();
        Tap("ring_0");
        Tap("dismantle");
        Assert.Contains("+20", Texts());
        Room.Run(1);
        Tap(answer);
        // After a yes the chosen ring is gone, and its buttons with it. After a no the ring is
        // still chosen.
        Assert.Equal((left, buttons), (Rings.GetRingOwnedNumber(), Buttons()));
        Assert.Contains(GetLocalizedString("x_of_y_rings", left, 30), Texts());
        Assert.Empty(_room.Errors);
    }
}
