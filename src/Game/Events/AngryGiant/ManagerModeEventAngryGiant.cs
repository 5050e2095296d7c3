using Dungeons;

namespace AngryGiant;

/// <summary>A fight against the giant, whom the hero sings to sleep.</summary>
public sealed class ManagerModeEventAngryGiant() : ManagerModeAway(GameplayMode.event_angry_giant, Land, ScreenType.screen_event_angry_giant,
    MessageId.event_angry_giant_battle_run_out_of_time)
{
    /// <summary>An empty background, since the screen draws a picture of its own behind the fight.</summary>
    public const string Land = "open-night";

    static EventAngryGiantService League => PlayerService.EventAngryGiantService;

    public override int Level => League.GetBattleLevel();

    protected override void Begin() =>
        SpawnFoe(EventAngryGiantConstant.GIANT, League.GetGiant(), isBoss: true, GetEnemySpawnPos(isBoss: true));

    protected override void OnFoeDead(IAgent foe)
    {
        base.OnFoeDead(foe);
        if (IsDecided) return;
        this.Pub(MessageId.event_angry_giant_win);
        End(isWon: true, BattleEndResultEnum.win).Forget();
    }

    protected override void OnPlayerDead()
    {
        UIService.ShowToastNotification(GetLocalizedString("down_not_out"));
        End(isWon: false, BattleEndResultEnum.lose).Forget();
    }

    protected override void OnRunOutOfTime()
    {
        UIService.ShowToastNotification(GetLocalizedString("time_out"));
        End(isWon: false, BattleEndResultEnum.other).Forget();
    }

    /// <summary>Books the result before it is shown, so that a player who quits meanwhile loses nothing.</summary>
    async Task End(bool isWon, BattleEndResultEnum result)
    {
        Decide(isWon);
        PushTracking(result);
        var paid = isWon ? League.OnBattleWin() : League.OnBattleLose();
        await GoHome();
        await ModalEventAngryGiantReward.Show(paid);
    }

    /// <summary>Returns to the league without booking a result.</summary>
    protected override void RunAway()
    {
        if (!IsDecided) Leave().Forget();

        static async Task Leave()
        {
            await BackToRoad();
            await ModalEventAngryGiantMain.Visit();
        }
    }

    protected override void Report(FirebaseBattleEndTracker tracker, BattleEndResultEnum result, DungeonTrackingBattleEndMemo memo) =>
        tracker.LogBattleEndEventAngryGiant(result, memo, League.GetRank());
}
