/*
 * Hooks the post into the game: letter table, save collection, start order, feature unlock,
 * notification, modal, menu button and a habit of PatientPlayer.
 */
using Mail;

namespace PlayerData;

public static partial class PlayerService
{
    public static MailService MailService => Singleton.Of<MailService>();
}

/// <summary>Registers the post. Called from the wing's Wiring.cs.</summary>
static class MailWiring
{
    public static void Register()
    {
        Tables.Add(() => Curves.Read<MailConfigData>("mail"));
        PlayerSaveLoadService.AddCollection<PlayerMailCollection>(PlayerCollectionName.PLAYER_MAIL, "mail");
        // Starting the service matters even if nobody opens the box: its constructor renews
        // expired regular letters and subscribes to new main quests, which bring the quest
        // letters.
        PlayerService.AddToStart(StartOrder.mail, () => PlayerService.MailService);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.mail);
        PlayerService.NotificationService.Add(NotificationType.mail, FeatureType.mail, () => PlayerService.MailService.GetShowNotificationType());
        Templates.Add<ModalMailUI>(nameof(ModalType.modal_mail));
        MainMenuEntries.AddSideButton(SideButton.mail, () =>
            new MenuFeatureButton(FeatureType.mail, "mail", ModalType.modal_mail, NotificationType.mail));
        // The list can be dropped, because the service has already granted the rewards.
        PatientPlayer.AddHabit(FeatureType.mail, () => PlayerService.MailService.ReceiveAllMails(out _));
    }
}
