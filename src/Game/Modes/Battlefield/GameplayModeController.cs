namespace Modes;

/// <summary>Switches from one mode to the next. Exactly one is open at a time.</summary>
public sealed class GameplayModeController
{
    ManagerModeBase? _currentModeActive;
    Task _switching = Task.CompletedTask;
    GameplayMode _target;

    public Task InitializeActive() => OpenGameplayModeAsync(GameplayMode.campaign);

    /// <summary>
    /// Closes the open mode and opens the given one, even if both are the same. While a mode opens, a second request for it is ignored, and requests
    /// for other modes wait.
    /// </summary>
    public async Task OpenGameplayModeAsync(GameplayMode gameplayMode)
    {
        var running = _switching;
        if (!running.IsCompleted && _target == gameplayMode)
        {
            await running;
            return;
        }
        var done = new TaskCompletionSource();
        (_switching, _target) = (done.Task, gameplayMode);
        try
        {
            await running;
            UIService.Busy.Add(this);
            Close();
            await Open(gameplayMode);
            if (gameplayMode == GameplayMode.campaign) UIService.Busy.Remove(this);
        }
        finally
        {
            done.SetResult();
        }
    }

    void Close()
    {
        if (_currentModeActive is not { } closing) return;
        _currentModeActive = null;
        closing.OnCloseMode();
        this.Pub(MessageId.hero_skill_force_end, -1);
        this.Pub(MessageId.skill_remove_all_active_object);
        // Otherwise damage numbers and dust would still hang in the air of the next battle.
        PoolUtil.ReturnAll();
        closing.Object.Destroy();
    }

    async Task Open(GameplayMode gameplayMode)
    {
        string key = GameplayConstant.GameplayModeKey(gameplayMode);
        var mode = Templates.Make(key) ?? throw new InvalidOperationException($"There is no template with the key '{key}'.");
        mode.SetParent(Scene.Root);
        _currentModeActive = mode.Get<ManagerModeBase>() ?? throw new InvalidOperationException($"The template '{key}' has no manager.");
        await _currentModeActive.OnOpenModeAsync();
        this.Pub(MessageId.skill_remove_all_active_object);
        this.Pub(MessageId.skill_refresh_cool_down_new_mode);
        this.Pub(MessageId.on_enter_game_mode, gameplayMode);
    }
}
