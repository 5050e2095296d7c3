/*
 * Supplies the crystal balance and a line of news for the mine's house, to which MineWiring
 * attaches both methods.
 */
namespace Miner;

/// <summary>The expedition page's texts about the mine.</summary>
static class MineNews
{
    static MinerService Mine => PlayerService.MinerService;

    public static (Sprite Icon, string Text) Fact() => (LoadSpriteService.LoadCurrencyIcon(MoneyType.crystal),
        Price.TextOf(MoneyType.crystal, PlayerService.MoneyService.GetMoney(MoneyType.crystal)));

    /// <summary>
    /// The first match wins, so a walking hero's remaining time shows only when no free or
    /// advertisement play is left and no hero waits at the top.
    /// </summary>
    public static string Describe() => Mine.GetRecruitAtTheTop() is { } friend
        ? GetLocalizedString("mine_hero_done_not_claim", GetLocalizedString($"hero_name_{friend.Hero}"))
        : Mine.GetPlayMineType() != PlayMineType.None ? GetLocalizedString("mine_news_cart")
        : Mine.GetRecruitOnTheWay() is { } walker
            ? GetLocalizedString("mine_news_lamp", Mine.GetPlayerHeroRecruit(walker.Hero).TimeLeft.ToUnits(2))
        : GetLocalizedString("mine_news_later", TimeService.GetTimeRemainEndOfDay().ToUnits(2));
}
