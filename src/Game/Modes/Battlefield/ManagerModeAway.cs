using Dungeons;

namespace Modes;

/// <summary>A battle against the clock, away from the road. Once it is won or lost, its result can't change.</summary>
/// <param name="land">Key of the landscape.</param>
/// <param name="outOfTime">Message that the time is over.</param>
public abstract class ManagerModeAway(GameplayMode mode, string land, ScreenType screen, MessageId outOfTime) : ManagerModeBase(mode)
{
    /// <summary>World units by which the celebrating hero may be off the middle of the picture.</summary>
    const float Aside = 1.3f;

    DungeonTrackingBattleEndMemo? _trackingMemo;
    SeenPlace _lastFallen;

    public abstract int Level { get; }

    /// <summary>Number of beaten waves, or the level reached, for analytics; 1 for a battle without waves or levels.</summary>
    protected virtual int Reached => 1;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub(outOfTime, () =>
        {
            if (!IsDecided) OnRunOutOfTime();
        });
    }

    public override async Task OnOpenModeAsync()
    {
        await base.OnOpenModeAsync();
        SpawnMap(land);
        await UIService.OpenScreenAsync(screen);
        AudioUtil.PlayMusic(AudioClipName.bgm_boss_stage);
        IsRunning = true;
        OnOpened();
    }

    protected virtual void OnOpened()
    {
        SpawnInstanceHero();
        _trackingMemo = new DungeonTrackingBattleEndMemo(Level, PlayerService.HeroService.GetHeroUsing(), TimeService.CurrentTime);
        Begin();
    }

    public override void OnCloseMode()
    {
        base.OnCloseMode();
        PushTracking(BattleEndResultEnum.other);
        DespawnAllAgents();
        Boss = null;
        CloseScreen(screen);
    }

    /// <summary>Spawns the first foes.</summary>
    protected abstract void Begin();

    protected abstract override void OnPlayerDead();
    protected abstract void OnRunOutOfTime();

    protected override void OnFoeDead(IAgent foe)
    {
        _lastFallen = foe.SkeletonAnim.Feet;
        if (foe == Boss) Boss = null;
        Forget(foe.InstanceId);
    }

    protected override void Decide(bool isWon)
    {
        base.Decide(isWon);
        this.Pub(AwayMessage.decided, isWon);
        if (isWon) Celebrate();
    }

    /// <summary>Lets the hero cheer, with the beaten foe in the picture.</summary>
    void Celebrate()
    {
        if (Player is not { SkeletonAnim: var hero } || Player.AgentStats.IsDead()) return;
        var beaten = GetListEnemies() is [var foe, ..] ? foe.SkeletonAnim.Feet : _lastFallen;
        Middle = hero.Feet.Point.X + Math.Clamp((beaten - hero.Feet).X / 2, -Aside, Aside);
        hero.IsStill = true;
        hero.LookAt(beaten);
        hero.Play("cheer", isLoop: false, 1);
    }

    /// <summary>Returns to the road once the player has seen the result. Windows may open there while the player is still tapping skills.</summary>
    protected async Task GoHome()
    {
        await DelayTime(AfterFight);
        await BackToRoad();
        Attention.Surprise();
    }

    protected void PushTracking(BattleEndResultEnum result)
    {
        if (_trackingMemo is not { } memo) return;
        _trackingMemo = null;
        memo.End(Reached);
        Report(Singleton.Of<FirebaseBattleEndTracker>(), result, memo);
    }

    protected abstract void Report(FirebaseBattleEndTracker tracker, BattleEndResultEnum result, DungeonTrackingBattleEndMemo memo);

    /// <summary>Leaves the running battle, unless it is already decided.</summary>
    /// <returns>Whether a battle away from the road is running.</returns>
    public static bool Leave()
    {
        if (Instance is not ManagerModeAway { IsRunning: true } battle) return false;
        battle.RunAway();
        return true;
    }

    protected virtual void RunAway()
    {
        if (!IsDecided) BackToRoad().Forget();
    }
}

public enum AwayMessage
{
    /// <summary>Carries whether the battle is won.</summary>
    decided,
}
