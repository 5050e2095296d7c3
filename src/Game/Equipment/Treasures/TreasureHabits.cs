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
        var kind = Artifacts.Artifacts;
        var missing = kind.Table.Ids.Where(id =>
            !kind.IsOwned(id) && Artifacts.IsArtifactTypeUnlocked((ArtifactType)kind.Table.GetType(id)));
        // Nothing is left to buy, or the first that is too dear.
        var next = missing.FirstOrDefault(id => !Artifacts.OnBuyArtifact(id).IsSuccess, TreasureKind.None);
        LookAfter(kind, next == TreasureKind.None ? null : Artifacts.GetBuyPrice(next));
    }

    static void LookAfter(TreasureKind kind, Price? next)
    {
        foreach (var id in kind.OwnedIds)
            if (id > kind.GetEquipped(kind.Table.GetType(id))) kind.Equip(id);
        foreach (var id in kind.EquippedIds)
            if (kind.GetEnhancePrice(id) is { } price && !(price.Amount > next?.Amount)) kind.Enhance(id);
    }
}
