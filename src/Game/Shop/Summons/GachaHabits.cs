namespace Gacha;

static class GachaHabits
{
    /// <summary>The patient player does what the road asks for. Otherwise it saves for many at once, and each open lantern has its turn.</summary>
    public static void SpendGems()
    {
        var summons = PlayerService.GachaService;
        if (GachaService.Asked is { } asked) summons.GachaNormal(asked);
        else if (summons.WithinReach is { } next) summons.GachaPremium(next);
    }
}
