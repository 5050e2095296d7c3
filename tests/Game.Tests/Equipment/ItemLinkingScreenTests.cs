/*
 * Plays through the modal where sets of owned items are linked for a bonus, including the detail
 * views and the pet sheet reached from it. Each test gives the player some items, opens the modal,
 * lets time run and taps parts by name. Checks read both the screen and the services behind it.
 * The room and the player are shared through static members, so the tests stay in one collection
 * and do not run in parallel.
 */
using Views;

namespace Equipment;

[Collection("Game")]
public sealed class ItemLinkingScreenTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The row is looked up first because several rows have parts of the same name, such as "link".
    /// </summary>
    void Tap(string link, string part)
    {
        _room.Tap(Room.Named(Room.Named(Room.Modals.Current!, link), part));
        Room.Run(1.5);
    }

    [Fact]
    public void A_missing_item_can_be_looked_up_and_counts_as_soon_as_it_is_owned()
    {
        var weapons = PlayerService.GearService.Weapons;
        foreach (int id in new[] { 105, 106, 107 }) weapons.Earn(id, 1);
        UIService.OpenModalAsync(ModalType.modal_linking).Forget();
        Room.Run(1);

        Tap("link_2", "gear_weapon_108");
        Assert.Equal("modal_weapon_detail", Room.Modals.Current!.ResourcePath);
        // The weapon is earned while its detail view covers the list, so the row must be up to
        // date when the player returns.
        weapons.Earn(108, 1);
        UIService.CloseModal();
        Room.Run(1);

        double attack = PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack).GetValueInDouble();
        Tap("link_2", "link");
        // The second tap must add nothing: the stat rises by 0.1%, which is one link level.
        Tap("link_2", "link");
        Assert.Equal(1.001, PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack).GetValueInDouble() / attack, 4);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_pet_taken_along_from_a_link_fills_a_free_place_or_the_player_chooses_one()
    {
        var pets = PlayerService.PetService.Pets;
        for (int id = 101; id <= 106; id++) pets.Earn(id, 1);
        for (int id = 101; id <= 106; id++)
        {
            UIService.OpenModalAsync(ModalType.modal_linking).Forget();
            Room.Run(1);
            UIService.OpenModalAsync(pets.Detail, args: id).Forget();
            Room.Run(1);
            _room.Tap(Room.Named(Room.Modals.Current!, "equip"));
            Room.Run(1.5);
            // Pets 101 to 105 fill the five places. For 106 none is free, so it stays out until a
            // place is chosen.
            Assert.Equal(id < 106, pets.Places.Has(id));
            Room.CloseAll();
        }
        // The choice is still open after all modals are closed, and tapping a slot on the pet
        // sheet completes it.
        _room.Tap(Room.Named(Scene.Find<Pet.SheetPetUI>()!, "slot_2"));
        Room.Run(0.5);
        Assert.True(pets.Places.Has(106));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void The_list_opens_at_a_link_that_can_rise()
    {
        foreach (int id in new[] { 101, 102, 103, 104, 105, 106, 107, 108 }) PlayerService.PetService.Pets.Earn(id, 1);
        UIService.OpenModalAsync(ModalType.modal_linking).Forget();
        Room.Run(1);
        Assert.NotNull(TutorialHand.FindUsable("modal_linking/link"));
    }

    [Fact]
    public void A_row_says_what_linking_gives_before_it_is_linked()
    {
        var weapons = PlayerService.GearService.Weapons;
        foreach (int id in new[] { 105, 106, 107, 108 })
        {
            weapons.Earn(id, 1);
            // Each round earns just the copies that the next level costs, until the weapon can
            // rise no further.
            while (!weapons.IsMaxLevel(id))
            {
                weapons.Earn(id, weapons.GetCopiesNeeded(id));
                weapons.Enhance(id);
            }
        }
        UIService.OpenModalAsync(ModalType.modal_linking).Forget();
        Room.Run(1);
        // At 0.1% a level, 100 levels give 10%. The row must show this before the link is made and
        // keep the same text afterwards.
        Assert.True(Shows("+10% attack"));
        Tap("link_2", "link");
        Assert.True(Shows("+10% attack"));

        static bool Shows(string text) =>
            Room.Named(Room.Modals.Current!, "link_2").Object.GetAllInChildren<Label>(alsoInactive: false).Exists(label => label.Text == text);
    }
}
