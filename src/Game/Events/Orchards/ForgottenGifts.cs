namespace Orchards;

/// <summary>Grants and shows gifts that the player didn't take before an orchard's season ended.</summary>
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
