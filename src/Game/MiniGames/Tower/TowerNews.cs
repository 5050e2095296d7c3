/*
 * Supplies the torch count against its limit, and one line of news: the current floor while a
 * torch can be paid, otherwise the time until the next torch grows.
 */
namespace MiniGame;

/// <summary>The expedition page's texts about the tower.</summary>
static class TowerNews
{
    static MiniGameService Tower => PlayerService.MiniGameService;

    public static (Sprite Icon, string Text) Fact() => (LoadSpriteService.LoadCurrencyIcon(MoneyType.mini_game_torch),
        $"{PlayerService.MoneyService.GetMoney(MoneyType.mini_game_torch).GetValueInInteger()}/{Tower.Torches.GetMaxKey()}");

    public static string Describe() => MiniGameService.PriceOf(MoneyType.mini_game_torch).CanPay
        ? GetLocalizedString("tower_news_dark", Tower.GetFloor())
        : GetLocalizedString("tower_news_later", Tower.Torches.GetRemainTimeToRegenKey().ToUnits(2));
}
