namespace WorldLand;

/// <summary>No battle: the player is at the map of the lit lands, and the campaign waits.</summary>
public sealed class ManagerModeWorldLand() : ManagerModeBase(GameplayMode.world_land)
{
    protected override void FixedCamBoundaries() { }

    public override async Task OnOpenModeAsync()
    {
        await base.OnOpenModeAsync();
        UIService.ActiveActivityHubMainMenu(false);
        await UIService.OpenScreenAsync(ScreenType.screen_world_land);
    }

    public override void OnCloseMode()
    {
        base.OnCloseMode();
        if (Scene.Find<ScreenWorldLand>() != null) UIService.CloseScreenAsync(playAnimation: false).Forget();
        UIService.ActiveActivityHubMainMenu(true);
    }

    /// <summary>Back to the road.</summary>
    /// <returns>Whether the player was here.</returns>
    public static bool Leave()
    {
        if (Instance is not ManagerModeWorldLand) return false;
        Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.campaign).Forget();
        return true;
    }
}
