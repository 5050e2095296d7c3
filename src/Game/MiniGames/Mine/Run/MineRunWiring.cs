/*
 * Connects mine runs to the rest of the game by registering, under string keys, the run's mode,
 * its screen and its modals, plus a step for the back key. Some modals also get a lambda that
 * builds sample arguments from fixed numbers or from the player's mine service.
 */
namespace Miner;

/// <summary>Registers runs and their views. Called from MineWiring.cs.</summary>
static class MineRunWiring
{
    public static void Register()
    {
        Templates.Add(GameplayConstant.GameplayModeKey(GameplayMode.mine), () => Wiring.With(new ManagerModeMine()));
        BackKeyHelper.AddStep(12, MinerGameplayUIManager.TryLeave);
        Templates.Add<MinerGameplayUIManager>(nameof(ScreenType.screen_mine));
        Templates.Add<ModalMineSelectArea>(nameof(ModalType.modal_mine_select_area));
        Templates.Add<ModalMineSelectHero>(nameof(ModalType.modal_mine_select_hero));
        Templates.Add<ModalMineTarget>(nameof(ModalType.modal_mine_target), () => [new ModalMineTargetData(3, 500, Nothing)]);
        Templates.Add<ModalMineFinish>(nameof(ModalType.modal_mine_clear_area), () => [Over(10)]);
        Templates.Add<ModalMineLose>(nameof(ModalType.modal_mine_lose_area), () => [Over(6)]);
        // The arguments are evaluated before the data is created, so the level is already won when
        // the modal gets them; the returned true becomes resumeGame.
        Templates.Add<ModalMinerMerchant>(nameof(ModalType.modal_mine_merchant), () => [new MerchantModalData(Nothing, MeetMerchant(), 1)]);
        Templates.Add<ModalMerchantInstruction>(nameof(ModalType.modal_mine_merchant_instruction));
        Templates.Add<ModalMineAreaInstruction>(nameof(ModalType.modal_mine_area_instruction));
        Templates.Add<ModalAreaInfo>(nameof(ModalType.modal_mine_area_info), () => [PlayerService.MinerService.Run.GetObstacles(4).ToArray()]);
    }

    /// <summary>
    /// The named arguments skip isWaiting, which therefore stays false.
    /// </summary>
    static ModalMineFinishData Over(int level) => new(3, level, MinerDataConstant.MAX_LEVEL_IN_AREA, showAd: true, Nothing, Nothing, 100, missing: 48);

    static void Nothing() { }

    /// <summary>Wins a level, so that the sample of the merchant's page has goods and gold.</summary>
    static bool MeetMerchant()
    {
        // This changes the service that PlayerService hands out: its run enters area 1, and its
        // gold is set before the level is won.
        var mine = PlayerService.MinerService;
        mine.OnEnterArea(1);
        mine.Pocket.Gold = 230;
        mine.WinLevel();
        return true;
    }
}
