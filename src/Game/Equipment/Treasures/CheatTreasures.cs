/*
 * Builds a cheat panel that gives one treasure by id and level, or all of them; subclasses supply
 * the title and the kind.
 */
namespace Treasures;

public abstract class CheatTreasure : CheatPanel
{
    protected CheatTreasure(string name, TreasureKind kind) : base(name)
    {
        var id = AddChoice(kind.Table.Ids.ToArray());
        var level = AddField("Level");
        // Choice and level are read at the click.
        AddButton("Get it", () => kind.Get(id.Value, ReadOrOne(level)));
        AddButton("Get all", kind.GetAll);
    }
}

public sealed class CheatRelic() : CheatTreasure("Relics", PlayerService.RelicService.Relics);

public sealed class CheatArtifact() : CheatTreasure("Masterpieces", PlayerService.ArtifactService.Artifacts);
