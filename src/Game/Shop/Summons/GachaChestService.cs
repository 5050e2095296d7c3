namespace Gacha;

/// <summary>
/// Opens summon chests. Rarities are as likely as in the lantern with the highest level, but the items count towards no lantern's level.
/// </summary>
public static class GachaChestService
{
    /// <param name="chests">The kind of chest, and the number to open.</param>
    public static List<ResourceItem> GetResourceItems(ResourceItem chests)
    {
        var summons = PlayerService.GachaService;
        GachaKind[] kinds = [.. GachaKind.Offered];
        float[] rates = summons.GachaConfigData.GetRates(summons.GetMaxLevelGacha());
        var found = new List<ResourceItem>();
        for (int left = chests.Count * GetAmountGacha(chests.ResourceId); left > 0; left--)
            found.Add(summons.Pick(Chance.Pick(kinds), GachaService.GetRarityGacha(rates)));
        return ResourceService.CombineResources(found);
    }

    static int GetAmountGacha(int chest)
    {
        if (PlayerService.GachaService.GachaConfigData.Chests.TryGetValue((GachaChestType)chest, out int amount)) return amount;
        LogHelper.LogError("[Gacha Chest] Id chest is not available");
        return 0;
    }
}
