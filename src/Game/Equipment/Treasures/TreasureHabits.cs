using Artifacts;
using Relics;

namespace Treasures;

/// <summary>
/// How <see cref="PatientPlayer"/> uses relics and artifacts: it buys new ones, and hangs up the one of each type that makes the hero strongest. It
/// also buys the cheapest next level, if that costs much less than a new relic or artifact.
/// </summary>
static class TreasureHabits
{
    static RelicService Relics => PlayerService.RelicService;
    static ArtifactService Artifacts => PlayerService.ArtifactService;

    public static void LookAfterRelics()
    {
        // If the main quest asks for raised relics, new ones have to wait.
        bool isAsked = PlayerService.QuestService.GetCurrentMainQuest().BaseQuest?.QuestData is
        { questType: QuestType.enhance, questTarget: QuestTarget.relic };
        bool hasNew = !isAsked && Relics.UnlockNewRelic(out _).IsSuccess;
        LookAfter(Relics.Relics, hasNew, next: isAsked ? null : Relics.GetFindPrice());
    }

    public static void LookAfterArtifacts()
    {
        var kind = Artifacts.Artifacts;
        var missing = kind.Table.Ids.Where(id =>
            !kind.IsOwned(id) && Artifacts.IsArtifactTypeUnlocked((ArtifactType)kind.Table.GetType(id)));
        int had = kind.OwnedIds.Count;
        // Buys artifacts until one is too expensive: that one is next.
        int next = missing.FirstOrDefault(id => !Artifacts.OnBuyArtifact(id).IsSuccess, TreasureKind.None);
        LookAfter(kind, hasNew: kind.OwnedIds.Count > had, next == TreasureKind.None ? null : Artifacts.GetBuyPrice(next));
    }

    static void LookAfter(TreasureKind kind, bool hasNew, Price? next)
    {
        if (hasNew)
            foreach (var type in kind.OwnedIds.ToLookup(kind.Table.GetType)) kind.Equip(type.MaxBy(PowerWith));
        if (kind.OwnedIds.Count == 0) return;
        int cheapest = kind.OwnedIds.MinBy(Cost);
        if (next == null || Cost(cheapest) * 4 < next.Value.Amount.GetValueInDouble()) kind.Enhance(cheapest);

        double PowerWith(int id)
        {
            kind.Equip(id);
            return PlayerService.PlayerStatsService.GetPower().GetValueInDouble();
        }

        double Cost(int id) => kind.GetEnhancePrice(id)?.Amount.GetValueInDouble() ?? double.MaxValue;
    }
}
