namespace Gacha;

static class GachaHabits
{
    /// <summary>
    /// The patient player makes a small summon if the main quest or a lesson asks for one. Otherwise gems are saved for large summons, from
    /// each open lantern in turn, unless they are needed for a hero.
    /// </summary>
    public static void SpendGems()
    {
        var summons = PlayerService.GachaService;
        if (GachaService.RequestedLantern is { } asked) summons.GachaNormal(asked);
        else if (HeroHabits.HeroToBuy == null && summons.NextAffordable is { } next) summons.GachaPremium(next);
    }
}
