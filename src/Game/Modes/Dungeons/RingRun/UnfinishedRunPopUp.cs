/*
 * Asks only while a run exists and the player is not already in the forge's mode; otherwise Ask
 * returns false without opening anything. One answer reopens the forge, the other ends the run and
 * names the finished ring in a toast.
 */
using Ring;

namespace Dungeons;

/// <summary>Asks whether to continue an unfinished run at the forge, or to take the ring as it is.</summary>
static class UnfinishedRunPopUp
{
    public static async Task<bool> Ask() => PlayerService.DungeonService.RingRun != null && ManagerModeBase.Instance is not ManagerModeDungeonRing
        && await UIService.OpenModalAsync(ModalType.modal_pop_up_confirm, args: new ModalConfirmData(GetLocalizedString("ring_dungeon"),
            GetLocalizedString("continue_ring_dungeon"), GoOn, TakeRing, GetLocalizedString("go_on"), GetLocalizedString("take_it_so"))
        { IsNoByButtonOnly = true });

    static void GoOn() => Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.ring_dungeon).Forget();

    static void TakeRing()
    {
        // The pattern fails on null too, so no ring is announced unless the service returns the
        // run that ended.
        if (PlayerService.DungeonService.OnGetOutOfRingDungeon() is not { RingCreating: var ring }) return;
        UIService.ShowToastNotification(GetLocalizedString("ring_is_yours", GetLocalizedString(RingConfigData.NameKey(ring.RingSkillId))));
    }
}
