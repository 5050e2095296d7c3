namespace Gacha;

static class GachaHabits
{
    /// <summary>The patient player does what the road asks for. Otherwise it saves for many at once, and each open lantern has its turn.</summary>
    public static void SpendGems()
    {
        var (summons, task) = (PlayerService.GachaService, PlayerService.QuestService.GetCurrentMainQuest().BaseQuest?.QuestData);
        GachaKind[] open = [.. GachaKind.Offered.Where(kind => kind.IsOpen)];
        if (Array.Find(open, kind => task is { questType: QuestType.summon } && task?.questTarget == kind.Task) is { } asked)
            summons.GachaNormal(asked);
        else if (open.MinBy(kind => summons.GetNumberOfGacha(kind.Type)) is { } next) summons.GachaPremium(next);
    }
}
