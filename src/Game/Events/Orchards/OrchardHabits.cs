namespace Orchards;

static class OrchardHabits
{
    /// <summary>The patient player picks what is ripe.</summary>
    public static void Harvest(Orchard orchard)
    {
        if (!orchard.HasNews) return;
        orchard.FirstShowEvent();
        while (orchard.SlotsLeft.FirstOrDefault() is > 0 and var slot && orchard.ExchangeSummonToFruit(slot, out _).IsSuccess) { }
        orchard.Gifts.TakeAll();
    }

    /// <summary>Some fruit for whoever has everything else.</summary>
    public static void Ripen(Orchard orchard)
    {
        if (orchard.Check().IsSuccess) orchard.OnSummon(120);
    }
}
