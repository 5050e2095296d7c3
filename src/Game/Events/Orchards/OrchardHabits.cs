namespace Orchards;

static class OrchardHabits
{
    /// <summary>Lets <see cref="PatientPlayer"/> pick all ripe fruit and take the gifts.</summary>
    public static void Harvest(Orchard orchard)
    {
        if (!orchard.HasNews) return;
        orchard.FirstShowEvent();
        while (orchard.SlotsLeft.FirstOrDefault() is > 0 and var slot && orchard.ExchangeSummonToFruit(slot, out _).IsSuccess) { }
        orchard.Gifts.TakeAll();
    }

    /// <summary>Gives <see cref="RichPlayer"/> some ripe fruit.</summary>
    public static void Ripen(Orchard orchard)
    {
        if (orchard.Check().IsSuccess) orchard.OnSummon(120);
    }
}
