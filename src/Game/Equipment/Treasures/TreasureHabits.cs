using Artifacts;
using Relics;

namespace Treasures;

/// <summary>
/// How the patient player looks after relics and artifacts: whatever can be had is, the newest of each type hangs in its place, and the
/// cheapest is raised as long as it costs much less than the next one. So what helps the blow and what helps the health get on together.
/// </summary>
static class TreasureHabits
{
    static RelicService Relics => PlayerService.RelicService;
    static ArtifactService Artifacts => PlayerService.ArtifactService;

    public static void LookAfterRelics()
    {
        // A task that asks for it comes first.
        bool isAsked = PlayerService.QuestService.GetCurrentMainQuest().BaseQuest?.QuestData is
        { questType: QuestType.enhance, questTarget: QuestTarget.relic };
        if (!isAsked) Relics.UnlockNewRelic(out _);
        LookAfter(Relics.Relics, next: isAsked ? null : Relics.GetFindPrice());
    }

    public static void LookAfterArtifacts()
    {
        var kind = Artifacts.Artifacts;
        var missing = kind.Table.Ids.Where(id =>
            !kind.IsOwned(id) && Artifacts.IsArtifactTypeUnlocked((ArtifactType)kind.Table.GetType(id)));
        // Nothing is left to buy, or the first that is too dear.
        int next = missing.FirstOrDefault(id => !Artifacts.OnBuyArtifact(id).IsSuccess, TreasureKind.None);
        LookAfter(kind, next == TreasureKind.None ? null : Artifacts.GetBuyPrice(next));
    }

    static void LookAfter(TreasureKind kind, Price? next)
    {
        foreach (int id in kind.OwnedIds)
            if (id > kind.GetEquipped(kind.Table.GetType(id))) kind.Equip(id);
        if (kind.OwnedIds.Count == 0) return;
        int cheapest = kind.OwnedIds.MinBy(Cost);
        if (next == null || Cost(cheapest) * 4 < next.Value.Amount.GetValueInDouble()) kind.Enhance(cheapest);

        double Cost(int id) => kind.GetEnhancePrice(id)?.Amount.GetValueInDouble() ?? double.MaxValue;
    }
}
