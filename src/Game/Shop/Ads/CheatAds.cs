/*
 * Gives developers buttons that call the advertisement service directly, so double speed starts
 * without a film and without using up the free first time.
 */
namespace Ads;

public sealed class CheatAds : CheatPanel
{
    public CheatAds() : base("Films")
    {
        var days = AddField("Days");
        AddButton("Skip films", () => PlayerService.AdsService.OnAddNewRemoveAd(ReadOrOne(days)));
        AddButton("Double speed", () => PlayerService.AdsService.Speed.OnWatchAdsX2SpeedSuccess());
        AddButton("Sky lantern", () => PlayerService.AdsService.ShowMovableAds());
    }
}
