namespace Ring;

/// <summary>How the patient player looks after the rings: the best is worn and made better, with dust from the others.</summary>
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
