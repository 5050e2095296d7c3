/*
 * Connects the rating request to the game: its table comes from misc.rateUs, its saved state has a
 * collection, and the service's constructor starts listening for the moments.
 */
using RateUs;

namespace PlayerData;

public static partial class PlayerService
{
    public static RateUsService RateUsService => Singleton.Of<RateUsService>();
}

/// <summary>Registers the request to rate the game. Called from the wing's Wiring.cs.</summary>
static class RateUsWiring
{
    public static void Register()
    {
        Tables.Add(() => new RateUsConfigData { Conditions = Curves.Read<Dictionary<RateUsConditionType, string>>("misc.rateUs") });
        PlayerSaveLoadService.AddCollection<PlayerRateUsCollection>(PlayerCollectionName.PLAYER_RATE_US);
        PlayerService.AddToStart(StartOrder.rate_us, () => PlayerService.RateUsService);
        Templates.Add<ActivityRateUs>(nameof(ActivityType.activity_rate_us));
        Templates.Add<CheatRateUs>(nameof(CheatRateUs));
        // Trigger publishes rate_us_due when it queues a moment; AskIfDue returns false if none is
        // waiting or the player has rated.
        MainMenuEntries.AddPopUp(EntryPopUp.rate_us,
            new PopUp(() => PlayerService.RateUsService.AskIfDue()) { OpensAtOnceAfter = MessageId.rate_us_due });
    }
}
