namespace IdleReward;

/// <summary>All rewards of a claim except gold: currencies first, then items, the rarest first.</summary>
sealed class FoundThings : ScrollView
{
    const float Longest = 0.8f;

    readonly ModuleShowItemRewards _cells;

    /// <param name="isSmall">Whether a row has seven cells instead of five.</param>
    public FoundThings(List<ResourceItem> rewards, bool isSmall = false)
    {
        List<ResourceItem> things = [.. rewards.Where(item => !GoldCart.IsGold(item))
            .OrderByDescending(item => item.ResourceType == ResourceType.money).ThenByDescending(RarityService.GetRank)];
        Count = things.Sum(item => item.Count);
        _cells = SetContent(new ModuleShowItemRewards(isSmall));
        _cells.InitData(things);
        // A currency's preview would open below the modal, which has the large cells.
        foreach (var cell in _cells.Object.GetAllInChildren<ModuleUiItemReward>())
            cell.TakesTouches = isSmall || cell.ResourceItem.ResourceType != ResourceType.money;
    }

    public int Count { get; }

    protected override void OnCreated() => _cells.Appear(Longest);
}
