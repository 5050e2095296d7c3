namespace Orchards;

/// <summary>Grants and shows the gifts that the player earned in an orchard's season, but didn't take before it ended.</summary>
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
