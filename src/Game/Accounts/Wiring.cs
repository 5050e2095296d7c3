/*
 * Registers the account features with the game's shared lists: config table, saved collection,
 * support badge, inactivity reminders, dialogs and main-menu pop-ups. The functions that Accounts
 * passes along look up their singletons only when they are called, not during registration.
 */
using Reminders;

namespace PlayerData;

public static partial class PlayerService
{
    public static PlayerAuthService PlayerAuthService => Singleton.Of<PlayerAuthService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerAuthCollection> AuthCollection => Of<PlayerAuthCollection>();
}

public static partial class Wiring
{
    static partial void Accounts()
    {
        Tables.Add(() => Curves.Read<AccountConfigData>("account"));
        PlayerSaveLoadService.AddCollection<PlayerAuthCollection>(PlayerCollectionName.PLAYER_AUTH, "account");
        // The badge appears only once the shop is unlocked, so that a new player can look around first.
        PlayerService.NotificationService.Add(NotificationType.support, FeatureType.shop, () => !PlayerService.PlayerAuthService.IsGetSupportGift());
        // One number gives both the name and the delay: 3 becomes "3_day_inactivity" and a span of
        // three days.
        foreach (var (type, days) in new[] { (NotificationOfflineType.Offline3Days, 3), (NotificationOfflineType.Offline5Days, 5), (NotificationOfflineType.Offline7Days, 7) })
            LocalNotificationManager.Add(type, new Reminder($"{days}_day_inactivity", () => TimeSpan.FromDays(days)));
        // The keys are the names of enum members, so renaming a member also changes the key under
        // which its dialog is found.
        Templates.Add<ModalAccount>(nameof(ModalType.modal_account));
        Templates.Add<ModalLogin>(nameof(ModalType.modal_login));
        Templates.Add<ModalGiftCode>(nameof(ModalType.modal_coupon));
        Templates.Add<CheatAccount>(nameof(CheatAccount));
        MainMenuEntries.AddPopUp(EntryPopUp.losses, ShowLosses);
        // A player who has moved the save files must know that new ones were written in the old place.
        Boot.Host.Saves.Gone += () => Loop.Post(() => UIService.TellInTurn(GetLocalizedString("journey_written_anew", Boot.Host.Saves.Path)).Forget());
        MainMenuEntries.AddPopUp(EntryPopUp.gift_codes, () => Singleton.Of<GiftCode.GiftCodeClaimService>().DeliverClaimed());
        LeaderboardWiring.Register();
    }

    /// <summary>
    /// Joining no entries gives an empty text, so without losses this returns false and opens
    /// nothing. Otherwise the result is that of the pop-up.
    /// </summary>
    static async Task<bool> ShowLosses()
    {
        string losses = string.Join(", ", Singleton.Of<PlayerSaveLoadService>().TakeLosses().Select(GetLocalizedString));
        return losses != ""
            && await UIService.OpenModalPopupConfirm(null, GetLocalizedString("losses", losses), GetLocalizedString("ok"), haveNoButton: false);
    }
}
