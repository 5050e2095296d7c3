/*
 * Cheat panel for time and advertisement features, with one number field that serves as hours for
 * the first button and as days for the second.
 */
namespace UI;

public sealed class CheatComingBack : CheatPanel
{
    public CheatComingBack() : base("Coming back")
    {
        var number = AddField("Number");
        AddButton("After hours", () =>
        {
            // Hours become seconds, so 2 adds 7200. Repeated presses add up.
            TimeService.CheatTime += ReadOrOne(number) * 3600.0;
            UIService.OpenModalAsync(ModalType.modal_idle_rewards).Forget();
        });
        AddButton("No films for days", () => PlayerService.AdsService.OnAddNewRemoveAd(ReadOrOne(number)));
        AddButton("Double speed", () => PlayerService.AdsService.OnWatchAdsX2SpeedSuccess());
        AddButton("Sky lantern", () => PlayerService.AdsService.ShowMovableAds());
    }
}
