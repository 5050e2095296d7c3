namespace MiniGame;

/// <summary>There is no torch left. They grow back, or a film brings some.</summary>
public sealed class ModalNotEnoughTorch : ModalNotEnough
{
    public ModalNotEnoughTorch() : base(MoneyType.mini_game_torch, DirectionType.none)
    {
        var tower = PlayerService.MiniGameService;
        var watchAdBtn = Ways.Add(new AdsButtonUI().Named("film").Sized(Width, 110));
        watchAdBtn.SetData(GetLocalizedString("instruction_watch_ad_torch", tower.TorchAdReward),
            tower.Films.CanWatch && !MiniGameService.PriceOf(MoneyType.mini_game_torch).CanPay);
        watchAdBtn.OnClick += () => tower.HandleOnWatchAds(Close);
    }
}
