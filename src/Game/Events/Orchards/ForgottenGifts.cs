namespace Orchards;

/// <summary>What the player has earned in a season and not taken before it ended.</summary>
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
