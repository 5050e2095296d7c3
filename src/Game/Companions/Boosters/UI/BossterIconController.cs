/*
 * Shows one icon per booster on a single button that opens modal_booster. Refresh sets the
 * button's visibility from the feature's unlock state and each icon's opacity from whether its
 * booster is running. It runs when the widget is enabled, and again on booster changes and feature
 * unlocks.
 */
using Campaign;

namespace Booster;

/// <summary>The three boosters as small icons beside the battle, pale while they don't burn.</summary>
public sealed class BossterIconController : Widget, IFeaturePlace
{
    const float Pale = 0.6f;

    readonly BaseButtonUI _button;
    readonly Image[] _boosterImages;

    public BossterIconController()
    {
        this.Sized(208, 62).Named("booster");
        _button = Add(new BaseButtonUI("ui/pill").Fill());
        // Beckons while the last lost boss fight has boosters as its remedy, the same condition
        // under which ModalBooster points a hand.
        _button.Add(new Beckoning("ui/pill", 0.9f) { Call = () => PlayerService.CampaignService.LostBoss is { Remedy: Remedy.boosters } }.Fill());
        _boosterImages = [.. Enum.GetValues<BoosterType>().Select(id =>
        {
            var icon = new Image(LoadSpriteService.LoadBoosterIconActive($"{(int)id}")) { KeepShape = true };
            // Ids 1, 2 and 3 land at -58, 0 and 58 from the middle.
            return _button.Add(icon.Anchored(0.5f, 0.5f, 46, 46, ((int)id - 2) * 58, 2));
        })];
        _button.Add(new NotificationObserver(NotificationType.booster));
        _button.OnClick += Open;
    }

    public bool Holds(FeatureType feature) => feature == FeatureType.booster;

    protected override void OnCreated()
    {
        this.Sub(MessageId.booster_trigger_change, Refresh);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Refresh);
    }

    protected override void OnEnabled() => Refresh();

    void Refresh()
    {
        _button.Visible = PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.booster);
        // The index id - 1 needs booster ids that run from 1 without gaps, in the order in which
        // the constructor made the icons.
        foreach (var id in Enum.GetValues<BoosterType>())
            _boosterImages[(int)id - 1].Alpha = PlayerService.BoosterService.GetPlayerBooster(id).IsRunning ? 1 : Pale;
    }

    static void Open()
    {
        PlayerService.BoosterService.OnClickBoosterMainMenu();
        PlayerService.UnlockFeatureService.OnKnown(FeatureType.booster);
        UIService.OpenModalAsync(ModalType.modal_booster).Forget();
        FirebaseButtonClickTracker.LogButtonClick("main_menu", "booster");
    }
}
