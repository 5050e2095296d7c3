using Dungeons;

namespace Modes;

/// <summary>
/// A battle against the clock, away from the road. Once it is won or lost, nothing that happens to the fighters changes the result.
/// </summary>
/// <param name="land">Key of the landscape.</param>
/// <param name="outOfTime">Message that is published when the battle's time is over.</param>
public abstract class ManagerModeAway(GameplayMode mode, string land, ScreenType screen, MessageId outOfTime) : ManagerModeBase(mode)
{
    /// <summary>Greatest distance between the celebrating hero and the middle of the picture, in world units.</summary>
    const float Aside = 1.3f;

    DungeonTrackingBattleEndMemo? _trackingMemo;
    SeenPlace _lastFallen;

    public abstract int Level { get; }

    /// <summary>Whether the battle has already been won or lost.</summary>
    public bool IsDecided { get; protected set; }

    /// <summary>The boss, from the moment when <see cref="SpawnFoe"/> spawns it until it falls; otherwise null.</summary>
    public IAgent? Boss { get; private set; }

    /// <summary>How far the hero has come, for analytics: the number of beaten waves, or the floor or level reached.</summary>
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

    /// <summary>Spawns the hero and begins the battle.</summary>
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

    /// <summary>Ends the battle. Nothing can change its result afterwards.</summary>
    protected void Decide(bool isWon)
    {
        IsDecided = true;
        CancelDelay();
        StopAllEnemies();
        SetImmortalAllEnemies();
        this.Pub(MessageId.skill_remove_all_active_object);
        this.Pub(AwayMessage.decided, isWon);
        if (isWon) Celebrate();
        // If the time ran out, the hero sits down to rest as after any other defeat. This comes last, since the message that removes the skills would
        // end the hero's rest.
        else if (Player is { } hero && !hero.AgentStats.IsDead()) hero.AgentStates.ToState(StateDefine.Die);
    }

    /// <summary>Lets the hero stand still and cheer, with the beaten foe in the picture.</summary>
    void Celebrate()
    {
        if (Player is not { SkeletonAnim: var hero } || Player.AgentStats.IsDead()) return;
        var beaten = GetListEnemies() is [var foe, ..] ? foe.SkeletonAnim.Feet : _lastFallen;
        Middle = hero.Feet.Point.X + Math.Clamp((beaten - hero.Feet).X / 2, -Aside, Aside);
        hero.IsStill = true;
        hero.LookAt(beaten);
        hero.Play("cheer", isLoop: false, 1);
    }

    /// <summary>
    /// Returns to the road once the player has seen the result. Windows may open there by themselves while the player is still tapping skills, so
    /// their buttons ignore taps for a moment.
    /// </summary>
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

    /// <summary>Leaves the running battle, unless it is already decided. At the forge, the player is asked first.</summary>
    /// <returns>Whether a battle away from the road is running, even if it is decided.</returns>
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
    /// <summary>The battle is decided. The message carries whether it is won.</summary>
    decided,
}
