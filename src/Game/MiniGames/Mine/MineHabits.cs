using Campaign;

namespace Miner;

/// <summary>
/// How the patient player uses the plays of a day. Once in each session, a play pays for a run in the furthest area. The others pay for sweeps
/// of the last area that is done, or for carts as long as there is none.
/// </summary>
sealed class MineHabits
{
    MineField? _digs;
    bool _wasDown;

    static MinerService Mine => PlayerService.MinerService;

    public void Visit()
    {
        if (ManagerModeMine.Field is { } field && field != _digs) Dig(_digs = field).Forget();
        if (ManagerModeBase.Instance is not ManagerModeCampaign) return;
        if (!UIService.IsInMainMenu)
        {
            // After a run, the expedition page is still open, and nothing else closes it for the patient player.
            this.Pub(MessageId.close_all_main_menu_sheet);
            return;
        }
        int area = Mine.CurrentArea;
        bool hasPlay = Mine.GetPlayMineType() == PlayMineType.Free, isNew = !Mine.CanSweep(area);
        if (isNew && !_wasDown && (hasPlay || Mine.PausedRun != null)) ClimbDown(area);
        else if (hasPlay) Send(isNew ? area - 1 : area);
    }

    void ClimbDown(int area)
    {
        _wasDown = true;
        if (Mine.PausedRun == null) PatientPlayer.CountGain("mine runs");
        Mine.SetHeroSelected(PlayerService.HeroService.GetAllHeroesOwned().MinBy(hero => MineHand.GetPlace(Mine.GetToolOf(hero).Tool)));
        ManagerModeMine.OnPlayGame(area).Forget();
    }

    /// <summary>Uses a play for a sweep of the area, or for a cart if the area is 0.</summary>
    static void Send(int area)
    {
        int inCart = Mine.GetMineIdleReward();
        if (area == 0) Mine.ClaimIdleReward(() => PatientPlayer.CountGain("mine crystals in carts", inCart));
        else PatientPlayer.CountGain("mine crystals swept", Mine.Sweep(area));
    }

    /// <summary>Digs until nothing is worth a throw any more. If the target is reached, ends the level early and buys tools.</summary>
    static async Task Dig(MineField field)
    {
        var hand = MineHand.Ordinary(Mine.Run, new Random(Chance.Next(int.MaxValue)));
        var (area, crystals) = (Mine.Area, Mine.GetIdleRewardQuantity(Mine.Area));
        while (ManagerModeMine.Field == field)
        {
            if (!hand.WatchHook(field, Loop.GameStep) && field.IsReached) typeof(MineHabits).Pub(MessageId.on_mine_run_out_of_time);
            await Wait.NextFrame();
        }
        if (!field.IsReached) return;
        PatientPlayer.CountGain("mine levels");
        if (Mine.PausedRun == null)
        {
            PatientPlayer.CountGain($"mine area {area}");
            PatientPlayer.CountGain("mine crystals dug", crystals);
        }
        else hand.Shop(Mine.MerchantItems, Mine.Buy);
    }
}
