using Campaign;

namespace Miner;

/// <summary>
/// How <see cref="PatientPlayer"/> uses the mine's daily plays: for one run through the furthest area in each session, and then for crystals without
/// a run.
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
            // A run ends on the expedition page, which has to be closed.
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

    /// <summary>Gets the crystals of a finished area without a run, or those of a cart if the area is 0.</summary>
    static void Send(int area)
    {
        int inCart = Mine.GetMineIdleReward();
        if (area == 0) Mine.ClaimIdleReward(() => PatientPlayer.CountGain("mine crystals in carts", inCart));
        else PatientPlayer.CountGain("mine crystals swept", Mine.Sweep(area));
    }

    /// <summary>Plays a level, and then buys tools from the merchant.</summary>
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
