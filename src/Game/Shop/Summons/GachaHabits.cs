namespace Gacha;

static class GachaHabits
{
    /// <summary>
    /// Lets <see cref="PatientPlayer"/> make the small summon that the main quest or a lesson asks for. Otherwise it makes large ones, unless it
    /// saves gems for a hero.
    /// </summary>
    public static void SpendGems()
    {
        var summons = PlayerService.GachaService;
        if (GachaService.RequestedLantern is { } asked) summons.GachaNormal(asked);
        else if (HeroHabits.HeroToBuy == null && summons.NextAffordable is { } next) summons.GachaPremium(next);
    }
}
