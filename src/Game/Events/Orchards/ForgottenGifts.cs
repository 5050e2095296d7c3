namespace Orchards;

/// <summary>Gifts that the player earned in a season, but didn't take before it ended.</summary>
static class ForgottenGifts
{
    public static async Task<bool> Bring()
    {
        bool hasShown = false;
        foreach (var orchard in Orchard.All)
        {
            if (orchard.Check().LogicCode != LogicCode.EVENT_NOT_ACTIVE || !orchard.Gifts.HasNews) continue;
            hasShown |= await UIService.ShowForgottenRewards($"{orchard.Kind.Type}", orchard.Gifts.TakeAll());
        }
        return hasShown;
    }
}
