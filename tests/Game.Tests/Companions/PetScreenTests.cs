/*
 * Plays the pet sheet by taps, from the list of pets to the slots, and checks what the service
 * then holds. One test walks through a chain of steps in which the slots left by one are the start
 * of the next. Taken shows the slots in order, with -1 for a free one.
 */
using Pet;
using Views;

namespace Companions;

[Collection("Game")]
public sealed class PetScreenTests : IDisposable
{
    readonly Room _room = new();

    public PetScreenTests() => Gates.OpenAll();

    public void Dispose() => _room.Dispose();

    static SheetPetUI Sheet => Scene.Find<SheetPetUI>()!;
    static string Taken => string.Join(' ', PlayerService.PetService.Pets.Places.Held.Values);

    /// <summary>
    /// The path goes down through nested names: "pet_104/quick_equip" finds the row first and then
    /// the button inside it, since other rows have a button of that name.
    /// </summary>
    void Tap(View view, string path)
    {
        var part = (Widget)view;
        foreach (string name in path.Split('/')) part = Room.Named(part, name);
        _room.Tap(part);
        Room.Run(0.7);
    }

    [Fact]
    public void Pets_go_from_the_list_to_their_dishes_and_into_the_fight()
    {
        for (int id = 101; id <= 106; id++) PlayerService.PetService.Pets.Earn(id, 1);
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_pet));
        Room.Run(0.5);
        Tap(Sheet, "pet_104/quick_equip");
        Assert.Equal("104 -1 -1 -1 -1", Taken);
        Assert.Contains(SingleBehaviour.Of<PoolService>().Object.Children, fighter => fighter.Active && fighter.Name == "Pet104");

        Tap(Sheet, "auto_equip");
        // The five best fill the slots in falling order and 101 is left over. Nothing can be
        // improved now, so the button is off.
        Assert.Equal("106 105 104 103 102", Taken);
        Assert.False(((BaseButtonUI)Room.Named(Sheet, "auto_equip")).Interactable);
        // No slot is free, so the player has to choose one.
        Tap(Sheet, "pet_101/quick_equip");
        Tap(Sheet, "slot_1");
        // Pet 101 takes the chosen slot and pushes out 106, which is free to be placed again
        // later.
        Assert.Equal("101 105 104 103 102", Taken);

        Tap(Sheet, "slot_4");
        Tap(Room.Modals.Current!, "leave_here");
        Assert.Equal("101 105 104 -1 102", Taken);
        // A tap on a free slot changes nothing until a pet is chosen.
        Tap(Sheet, "slot_4");
        Assert.Equal("101 105 104 -1 102", Taken);
        Tap(Sheet, "pet_106/quick_equip");
        // With a free slot the pet goes straight there, without a second tap.
        Assert.Equal("101 105 104 106 102", Taken);
        Assert.Empty(_room.Errors);
    }
}
