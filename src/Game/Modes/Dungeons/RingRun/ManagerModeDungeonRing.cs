namespace Dungeons;

/// <summary>The fights at the forge, floor after floor. Between them the player chooses the next card.</summary>
public sealed class ManagerModeDungeonRing() : ManagerModeDungeon(GameplayMode.ring_dungeon)
{
    /// <summary>Seconds after which a floor without foes is won.</summary>
    const float NobodyThere = 3;

    /// <summary>Number of foes still to be spawned.</summary>
    int _coming;

    static ScreenDungeonRing? Screen => Scene.Find<ScreenDungeonRing>();

    /// <summary>Continues the current run, or begins a new one if the player has a key and room for a ring.</summary>
    protected override void OnOpened()
    {
        Service.OnEnterRingDungeon(heroPoint: 0, isSweep: false);
        Service.IsAtForge = true;
        Screen?.GoOn();
    }

    public override void OnCloseMode()
    {
        base.OnCloseMode();
        Service.IsAtForge = false;
        UIService.ActiveActivityHubMainMenu(true);
    }

    /// <summary>Starts the fight for the chosen card. A fight that was interrupted begins again.</summary>
    public void InitData()
    {
        ClearSkills();
        this.Pub(MessageId.dungeon_ring_start_wave);
        IsDecided = false;
        Middle = null;
        SpawnInstanceHero().AgentEffects?.AddEffects(Service.GetDungeonRingTempBuff(), $"{gameplayMode}");
        Begin();
    }

    protected override void Begin() => SendFoes().Forget();

    async Task SendFoes()
    {
        if (Service.RingRun is not { SelectingRingDungeonCard: { } card } run) return;
        var table = Service.DungeonRingConfigData;
        Light.Usual = Color.Parse(table.GetDungeonRingModeDetail(card).light);
        Light.Shade(null, 0);
        var foes = table.GetEnemySpawnData(card, run.ChosenLevel);
        _coming = foes.Count;
        foreach (var (type, stats) in foes)
        {
            await WaitForNoHitStop();
            _coming--;
            SpawnFoe(type, stats, isBoss: false, GetEnemySpawnPos(isBoss: false));
        }
        if (foes.Count > 0) return;
        await DelayTime(NobodyThere);
        Win();
    }

    protected override void OnFoeDead(IAgent foe)
    {
        base.OnFoeDead(foe);
        if (DictEnemies.Count + _coming == 0 && !IsDecided) Win();
    }

    void Win()
    {
        this.Pub(MessageId.dungeon_ring_win);
        End(isWon: true, RingBattleResult.clear).Forget();
    }

    protected override void OnPlayerDead() => Lose("down_not_out");

    protected override void OnRunOutOfTime() => Lose("time_out");

    void Lose(string words)
    {
        UIService.ShowToastNotification(GetLocalizedString(words));
        End(isWon: false, RingBattleResult.lose).Forget();
    }

    /// <summary>Saves the floor's result at once. The next cards, or the run's result, are shown a moment later.</summary>
    async Task End(bool isWon, RingBattleResult result)
    {
        Decide(isWon);
        // The question whether to leave the forge may still be open.
        UIService.CloseAllModals();
        var ended = isWon ? Service.OnWinRingDungeonFloor() : Service.OnGetOutOfRingDungeon();
        await DelayTime(AfterFight);
        Attention.Surprise();
        Screen?.GoOn(ended, result);
    }

    /// <summary>Ends the fight, and removes all fighters.</summary>
    public void StopBattle()
    {
        IsDecided = true;
        CancelDelay();
        DespawnAllAgents();
    }

    protected override void RunAway() => Screen?.AskToQuit();
}
