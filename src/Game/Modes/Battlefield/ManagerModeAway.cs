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

    public bool IsDecided { get; protected set; }

    /// <summary>The living boss, if there is one.</summary>
    public IAgent? Boss { get; private set; }

    /// <summary>Number of beaten waves, or the floor or level reached, for analytics.</summary>
    protected abstract int Reached { get; }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub<int>(MessageId.character_die, OnCharacterDie);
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

    protected abstract void OnPlayerDead();
    protected abstract void OnRunOutOfTime();

    protected IAgent SpawnFoe(string type, (BigNumber Health, BigNumber Attack) strength, bool isBoss, Vector2 place)
    {
        var foe = SpawnInstanceEnemy(place, type, isBoss);
        var stats = new Stats();
        stats.ReplaceStat(StatType.health, strength.Health);
        stats.ReplaceStat(StatType.attack, strength.Attack);
        foe.AgentStats.InitStatCustom(stats);
        if (isBoss) Boss = foe;
        return foe;
    }

    void OnCharacterDie(int id)
    {
        if (Player?.InstanceId == id)
        {
            if (!IsDecided) OnPlayerDead();
        }
        else if (GetEnemyById(id) is { } foe) OnFoeDead(foe);
    }

    protected virtual void OnFoeDead(IAgent foe)
    {
        _lastFallen = foe.SkeletonAnim.Feet;
        if (foe == Boss) Boss = null;
        Forget(foe.InstanceId);
    }

    protected void Decide(bool isWon)
    {
        IsDecided = true;
        CancelDelay();
        StopAllEnemies();
        SetImmortalAllEnemies();
        this.Pub(MessageId.skill_remove_all_active_object);
        this.Pub(AwayMessage.decided, isWon);
        if (isWon) Celebrate();
        // If the time ran out, the hero sits down as after any other defeat. This comes last, since removing the skills also removes a sitting hero.
        else if (Player is { } hero && !hero.AgentStats.IsDead()) hero.AgentStates.ToState(StateDefine.Die);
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
