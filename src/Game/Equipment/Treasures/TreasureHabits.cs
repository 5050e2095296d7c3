using Artifacts;
using Relics;

namespace Treasures;

/// <summary>
/// How the patient player looks after relics and artifacts: whatever can be had is, the newest of each type hangs in its place, and as
/// long as that costs less than the next one, those are raised.
/// </summary>
static class TreasureHabits
{
    static RelicService Relics => PlayerService.RelicService;
    static ArtifactService Artifacts => PlayerService.ArtifactService;

    public static void LookAfterRelics()
    {
        Relics.UnlockNewRelic(out _);
        LookAfter(Relics.Relics, Relics.GetFindPrice());
    }

    public static void LookAfterArtifacts()
    {
        Price? next = null;
        foreach (var id in Artifacts.Artifacts.Table.Ids)
        {
            if (Artifacts.Artifacts.IsOwned(id) || !Artifacts.IsArtifactTypeUnlocked((ArtifactType)Artifacts.Artifacts.Table.GetType(id))) continue;
            if (Artifacts.OnBuyArtifact(id).IsSuccess) continue;
            next = Artifacts.GetBuyPrice(id);
            break;
        }
        LookAfter(Artifacts.Artifacts, next);
    }

    static void LookAfter(TreasureKind kind, Price? next)
    {
        foreach (var id in kind.OwnedIds)
            if (id > kind.GetEquipped(kind.Table.GetType(id))) kind.Equip(id);
        foreach (var id in kind.EquippedIds)
            if (kind.GetEnhancePrice(id) is { } price && !(price.Amount > next?.Amount)) kind.Enhance(id);
    }
}
