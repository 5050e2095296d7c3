using Campaign;
using Dungeons;

namespace AngryGiant;

/// <summary>One song: the hero alone before the giant, until he sleeps, the hero falls or the song is over.</summary>
public sealed class ManagerModeEventAngryGiant() : ManagerModeAway(GameplayMode.event_angry_giant, Land, ScreenType.screen_event_angry_giant,
    MessageId.event_angry_giant_battle_run_out_of_time)
{
    /// <summary>Nothing: the screen has a picture of its own behind the fight.</summary>
    public const string Land = "open-night";

    static EventAngryGiantService League => PlayerService.EventAngryGiantService;

    public override int Level => League.GetBattleLevel();
    protected override int Reached => 1;

    protected override void Begin()
    {
        var giant = SpawnFoe(EventAngryGiantConstant.GIANT, League.GetGiant(), isBoss: true, GetEnemySpawnPos(isBoss: true));
        this.Pub(MessageId.boss_instance_id, new BossInstanceIdMessage(gameplayMode, giant.InstanceId));
    }

    protected override void OnFoeDead(IAgent foe)
    {
        base.OnFoeDead(foe);
        if (IsDecided) return;
        this.Pub(MessageId.event_angry_giant_win);
        End(isWon: true, BattleEndResultEnum.win).Forget();
    }

    protected override void OnPlayerDead()
    {
        UIService.ShowToastNotification(GetLocalizedString("defeated_by_enemy"));
        End(isWon: false, BattleEndResultEnum.lose).Forget();
    }

    protected override void OnRunOutOfTime()
    {
        UIService.ShowToastNotification(GetLocalizedString("time_out"));
        End(isWon: false, BattleEndResultEnum.other).Forget();
    }

    /// <summary>It is booked before one sees how it ends, so that nobody who quits meanwhile loses anything.</summary>
    async Task End(bool isWon, BattleEndResultEnum result)
    {
        Decide(isWon);
        PushTracking(result);
        var paid = isWon ? League.OnBattleWin() : League.OnBattleLose();
        await GoHome();
        await ModalEventAngryGiantReward.Show(paid);
    }

    /// <summary>Back to the league. Nothing is booked.</summary>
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
