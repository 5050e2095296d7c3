namespace Gacha;

static class GachaHabits
{
    /// <summary>
    /// The patient player does what the road asks for. Otherwise he saves for many at once, and each open lantern has its turn, unless he
    /// would like to ask a friend along.
    /// </summary>
    public static void SpendGems()
    {
        var summons = PlayerService.GachaService;
        if (GachaService.Asked is { } asked) summons.GachaNormal(asked);
        else if (HeroHabits.Wanted == null && summons.WithinReach is { } next) summons.GachaPremium(next);
    }
}
