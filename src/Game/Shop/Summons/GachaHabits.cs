namespace Gacha;

static class GachaHabits
{
    /// <summary>
    /// Lets <see cref="PatientPlayer"/> make a small summon if the main quest or a lesson asks for one. Otherwise it saves gems for large summons,
    /// from each unlocked lantern in turn, unless it needs them for a hero.
    /// </summary>
    public static void SpendGems()
    {
        var summons = PlayerService.GachaService;
        if (GachaService.RequestedLantern is { } asked) summons.GachaNormal(asked);
        else if (HeroHabits.HeroToBuy == null && summons.NextAffordable is { } next) summons.GachaPremium(next);
    }
}
