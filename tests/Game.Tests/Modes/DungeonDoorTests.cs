/*
 * Checks that open dungeon windows follow changes in the player's progress and money without being
 * opened again. Each test changes a service while the window is showing, and lets the `Room` run
 * before it looks at the window.
 */
using Dungeons;
using Views;

namespace Modes;

[Collection("Game")]
public sealed class DungeonDoorTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_visible_door_loses_its_lock_when_its_dungeon_is_unlocked()
    {
        PlayerService.CampaignService.CheatState(10403);
        PlayerService.QuestService.GoTo(55);
        // Runs a second before each look, so that windows which open one after another are all
        // closed before the dungeon sheet opens.
        for (Room.Run(1); Room.Modals.Current != null; Room.Run(1)) UIService.CloseModal();
        Workshop.ViewOpener.Open(nameof(SheetType.sheet_dungeon)).Forget();
        Room.Run(1);
        var forge = Room.Named(Scene.Find<SheetDungeonSelectUI>()!, $"{GameplayMode.ring_dungeon}");
        Assert.Equal((true, false), (IsLocked(), ((DungeonSelectElement)forge).Way != null));
        // Quest 56 opens the door that quest 55 leaves locked. The same `forge` is looked at
        // again, so the door on screen must change.
        PlayerService.QuestService.GoTo(56);
        Room.Run(1);
        Assert.Equal((false, true), (IsLocked(), ((DungeonSelectElement)forge).Way != null));

        bool IsLocked() => forge.Object.GetAllInChildren<Image>(alsoInactive: false).Any(image => image.Sprite == Art.Sprite("icons/lock"));
    }

    [Fact]
    public void The_window_of_a_dungeon_shows_keys_that_come_while_it_is_open()
    {
        UIService.OpenModalAsync(ModalType.modal_dungeon_level_select, args: GameplayMode.gold_dungeon).Forget();
        Room.Run(1);
        var keys = Scene.Find<ModalDungeonLevelSelect>()!.Object.GetInChildren<Pill>()!;
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_gold_key, BigNumber.Normal(7));
        Room.Run(0.1);
        Assert.Equal("7", keys.Text);
    }
}
