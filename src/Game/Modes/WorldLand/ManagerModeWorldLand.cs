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
        CloseScreen(ScreenType.screen_world_land);
        UIService.ActiveActivityHubMainMenu(true);
    }

    /// <returns>Whether the player was at the map.</returns>
    public static bool Leave()
    {
        if (Instance is not ManagerModeWorldLand) return false;
        BackToRoad().Forget();
        return true;
    }
}
