using Campaign;

namespace Dungeons;

/// <summary>
/// The patient player uses every key it has. Where it was beaten it goes one level down, and up again once it has won there.
/// </summary>
sealed class DungeonHabits
{
    /// <summary>Where it went last, and with how many keys.</summary>
    (GameplayMode Mode, int Keys)? _visit;

    static DungeonService Service => PlayerService.DungeonService;

    public void Visit()
    {
        if (ManagerModeBase.Instance is not ManagerModeCampaign || !UIService.IsInMainMenu) return;
        if (_visit is { } visit && Service.GetKeys(visit.Mode) == visit.Keys)
            Service.SetSelectedDungeonLevel(visit.Mode, Service.GetSelectedDungeonLevel(visit.Mode) - 1);
        _visit = null;
        var next = Dungeon.All.FirstOrDefault(dungeon =>
            PlayerService.UnlockFeatureService.IsUnlocked(dungeon.Feature) && Service.CanEnterDungeon(dungeon.Mode));
        if (next == null) return;
        _visit = (next.Mode, Service.GetKeys(next.Mode));
        Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(next.Mode).Forget();
    }
}
