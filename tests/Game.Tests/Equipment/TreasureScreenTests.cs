/*
 * Plays the relic wall and the artifact cabinet by simulated taps, then checks both the labels on
 * the screen and what the treasure services hold. Each test gets its own `Room` with the gates
 * opened and disposes of it at the end. `Tap` finds a part by name and lets time run on, so that
 * the next step meets a settled screen. Steps about hasty taps go to `_room` directly and wait for
 * less.
 */
using Artifacts;
using Collectibles;
using Relics;
using Treasures;
using Views;

namespace Equipment;

/// <summary>The wall of relics and the cabinet of artifacts.</summary>
[Collection("Game")]
public sealed class TreasureScreenTests : IDisposable
{
    readonly Room _room = new();

    public TreasureScreenTests() => Gates.OpenAll();

    public void Dispose() => _room.Dispose();

    static TreasureKind Relics => PlayerService.RelicService.Relics;
    static TreasureKind Artifacts => PlayerService.ArtifactService.Artifacts;
    static Modal Front => Room.Modals.Current!;

    void Tap(View view, string part)
    {
        _room.Tap(Room.Named(view, part));
        Room.Run(0.7);
    }

    static void Give(MoneyType money) => PlayerService.MoneyService.SetMoney(money, BigNumber.Normal(9000));

    /// <summary>
    /// Only a whole, visible label counts: "Lv.1" is not found in "Lv.10", in a longer sentence or
    /// in a hidden label.
    /// </summary>
    static bool Shows(View view, string text) => view.Object.GetAllInChildren<Label>(alsoInactive: false).Exists(label => label.Text == text);

    [Fact]
    public void A_found_relic_hangs_on_the_wall_after_the_player_has_seen_it()
    {
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_hero, (int)SheetType.sheet_relic));
        Room.Run(0.5);
        var wall = Scene.Find<SheetRelicUI>()!;
        // With no relic owned the place opens nothing, and with no money the search opens nothing
        // either, so both taps must come before `Give`.
        Tap(wall, "place_0");
        Assert.Null(Room.Modals.Current);
        Tap(wall, "find");
        Assert.Null(Room.Modals.Current);

        Give(MoneyType.relic);
        _room.Tap(Room.Named(wall, "find"));
        Room.Run(0.2);
        // A hasty tap does not close the view.
        _room.Tap(Front);
        Room.Run(1);
        Assert.IsType<ModalRelicNewUnlock>(Front);
        Assert.False(Shows(wall, "Lv.1"));
        Tap(Front, "equip");
        Assert.True(Shows(wall, "Lv.1"));
        Assert.True(Shows(wall, "1 of 28"));

        // `Single` also proves that the taps so far have found exactly one relic. The test does
        // not assume which one it is, so it reads the id here.
        int first = Relics.OwnedIds.Single();
        string goes = GetLocalizedString("makes_room", $"{GetLocalizedString(Relics.Table.NameKey(first))} (Lv.1)");
        Tap(wall, "find");
        Assert.True(Shows(Front, goes));
        Room.Run(1);
        Tap(Front, "equip");
        // The second relic is of the same type, so hanging it up replaces the first one in place
        // R1.
        Assert.Equal(Relics.OwnedIds.Single(id => id != first), Relics.GetEquipped((int)RelicType.R1));
        Tap(wall, "place_0");
        Tap(Front, "enhance");
        Tap(Front, $"thing_{first}");
        Tap(Front, "equip");
        // The second relic was raised before the first one went back to the place, so the highest
        // level owned is 2.
        Assert.Equal((first, 2), (Relics.GetEquipped((int)RelicType.R1), Relics.OwnedIds.Max(Relics.GetLevel)));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_tap_on_the_card_of_a_found_relic_closes_the_view()
    {
        UIService.OpenModalAsync(ModalType.modal_reic_new_unlocked, args: 103).Forget();
        Room.Run(2);
        var text = Front.Object.GetInChildren<ClickableText>()!.CanvasRect;
        // The point is 20 above the lower edge of the text, so the tap meets the text with its
        // clickable words and must still close the view.
        _room.Finger.Tap(new(text.Center.X, text.Bottom + 20));
        Room.Run(0.5);
        Assert.Null(Room.Modals.Current);
    }

    [Fact]
    public void A_marked_word_opens_the_skill_that_it_names()
    {
        Relics.Earn(103);
        Relics.Equip(103);
        UIService.OpenModalAsync(ModalType.modal_relic_detail, args: (int)RelicType.R1).Forget();
        Room.Run(0.5);
        // The text's first image is the bar below the marked word.
        var text = Front.Object.GetInChildren<ClickableText>()!;
        _room.Finger.Tap(text.Object.GetInChildren<Image>()!.CanvasRect.Center + new Vector2(0, 15));
        Room.Run(0.5);
        Assert.IsType<ModalRelicDescriptionDetail>(Front);
        Assert.Equal(101, Front.Object.GetInChildren<CollectibleCell>()!.Id);
        Tap(Front, "cell");
        // The preview opens in a modal container of its own, so `Front` would not find it.
        Assert.Equal("modal_preview_skill", ModalContainer.Find(UiConstant.MODAL_PREVIEW)!.Current?.ResourcePath);
    }

    [Fact]
    public void An_artifact_is_bought_and_displayed_by_taps_when_its_land_has_the_required_level()
    {
        Give(MoneyType.soul);
        UIService.OpenModalAsync(ModalType.modal_artifact_main).Forget();
        Room.Run(0.5);
        var cabinet = Front;
        Tap(cabinet, "place_1");
        Assert.Same(cabinet, Front);
        PlayerService.WorldLandService.GetPlayerLand(1)!.Level = 5;
        Tap(cabinet, "place_1");
        Assert.False(Shows(Front, "Lv.1"));
        // The spot is read once, so that both taps hit the same point even if buying changes what
        // is shown there.
        var buy = Room.Named(Front, "buy").CanvasRect.Center;
        _room.Finger.Tap(buy);
        Room.Run(0.1);
        // A second, hasty tap does not raise the artifact's level.
        _room.Finger.Tap(buy);
        Room.Run(0.7);
        Assert.True(Shows(Front, "Lv.1"));
        // Buying makes the artifact owned but leaves its place empty; only the tap on "equip"
        // below fills it.
        Assert.Equal((true, TreasureKind.None), (Artifacts.IsOwned(101), Artifacts.GetEquipped((int)ArtifactType.hephaestus)));
        Tap(Front, "equip");
        Touch.GoBack();
        Room.Run(0.5);
        Assert.True(Shows(cabinet, "Lv.1"));
    }

    [Fact]
    public void A_type_of_treasure_stays_folded_up_in_the_collection()
    {
        UIService.OpenModalAsync(ModalType.modal_relic_collection).Forget();
        Room.Run(0.5);
        Assert.True(Shows(Front, "Lucky Button"));
        Tap(Front, "fold");
        Touch.GoBack();
        Room.Run(0.5);
        UIService.OpenModalAsync(ModalType.modal_relic_collection).Forget();
        Room.Run(0.5);
        // The fold must outlast the view: after closing and opening it again, one type stays
        // hidden while the other still shows.
        Assert.Equal((false, true), (Shows(Front, "Lucky Button"), Shows(Front, "Wooden Spoon")));
    }
}
