/*
 * Connects the wheel of fortune to the game by registering its table, saved collection, service,
 * view, menu button and notification. The lambdas look up the service when they run, not during
 * registration.
 */
using Roulette;

namespace PlayerData;

public static partial class PlayerService
{
    public static RouletteService RouletteService => Singleton.Of<RouletteService>();
}

/// <summary>Registers the turning light, a wheel of fortune. Called from the wing's Wiring.cs.</summary>
static class RouletteWiring
{
    public static void Register()
    {
        Tables.Add(() => Curves.Read<RouletteDataConfig>("roulette"));
        PlayerSaveLoadService.AddCollection<PlayerRouletteCollection>(PlayerCollectionName.PLAYER_ROULETTE, "roulette");
        PlayerService.AddToStart(StartOrder.roulette, () => PlayerService.RouletteService);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.roulette);
        PlayerService.NotificationService.Add(NotificationType.roulette, () => PlayerService.RouletteService.CanShowNotification());
        Templates.Add<ModalRouletteUI>(nameof(ModalType.modal_roulette));
        MainMenuEntries.AddSideButton(SideButton.roulette, () =>
            new MenuFeatureButton(FeatureType.roulette, "wheel", ModalType.modal_roulette, NotificationType.roulette));
        // Plays the free turn without the wheel view. SpinFree returns false if today's free turn
        // is used or a reward is pending, and otherwise stores a slot that ClaimReward pays at
        // once.
        PatientPlayer.AddHabit(FeatureType.roulette, () =>
        {
            if (PlayerService.RouletteService.SpinFree()) PlayerService.RouletteService.ClaimReward();
        });
    }
}
