namespace Dungeons;

/// <summary>A dungeon that pays only when its last wave has fallen.</summary>
public abstract class ManagerModeDungeonWaves(GameplayMode mode, int waves) : ManagerModeDungeon(mode)
{
    const float WaveGap = 1.5f;

    int _currentWave;

    protected override int Reached => _currentWave;

    protected override void Begin() => SendWave().Forget();

    /// <summary>Spawns the foes of one wave. The wave ends as soon as none of them is alive.</summary>
    protected abstract Task SendWave();

    protected override void OnFoeDead(IAgent foe)
    {
        base.OnFoeDead(foe);
        if (DictEnemies.Count > 0 || IsDecided) return;
        _currentWave++;
        if (Dungeon.WaveChange is { } change) this.Pub(change, _currentWave);
        if (_currentWave < waves) GoOn().Forget();
        else Win().Forget();
    }

    async Task GoOn()
    {
        await DelayTime(WaveGap);
        PlayerPassStage();
        await SendWave();
    }

    async Task Win()
    {
        Decide(isWon: true);
        PushTracking(BattleEndResultEnum.win);
        // The reward is paid before it is shown, so that a player who quits meanwhile loses nothing.
        var rewards = Service.OnDungeonWin(gameplayMode);
        await GoHome();
        UIService.ShowRewards(rewards);
    }

    protected override void OnPlayerDead()
    {
        PushTracking(BattleEndResultEnum.lose);
        Lose("dungeon_defeated").Forget();
    }

    protected override void OnRunOutOfTime() => Lose("dungeon_time_out").Forget();

    async Task Lose(string words)
    {
        Decide(isWon: false);
        UIService.ShowToastNotification(GetLocalizedString(words));
        await GoHome();
    }
}
