namespace Ring;

/// <summary>How the patient player looks after the rings: the best is worn and made better, with dust from the others.</summary>
public static class RingHabit
{
    public static void LookAfterRings()
    {
        var rings = PlayerService.RingService;
        if (rings.GetBetterRing() is { } better) rings.EquipRing(better.Id);
        foreach (long id in rings.GetAllRingsId())
            if (!rings.IsEquipping(id)) rings.DismantleRing(id);
        rings.EnhanceRing(rings.GetEquippingRingId());
    }
}
