namespace Ring;

/// <summary>How <see cref="PatientPlayer"/> uses rings: it wears the best one, melts the others, and buys stars with their dust.</summary>
public static class RingHabit
{
    public static void LookAfterRings()
    {
        var rings = PlayerService.RingService;
        WearBest();
        foreach (long id in rings.GetAllRingsId())
            if (!rings.IsEquipping(id)) rings.DismantleRing(id);
        rings.EnhanceRing(rings.GetEquippingRingId());
    }

    public static void WearBest()
    {
        if (PlayerService.RingService.GetBetterRing() is { } better) PlayerService.RingService.EquipRing(better.Id);
    }
}
