namespace Boards;

/// <summary>A node further up, and the level that it must have to unlock a node.</summary>
public readonly record struct BuffIdRequire(int requireBuffId, int requireBuffIdLevel);

/// <summary>A node of a board, learnt level by level.</summary>
/// <param name="levelMax">Highest level; below 0 if there is no limit.</param>
/// <param name="cost">Price of the first level, in the currency of the board.</param>
/// <param name="effect">Effect at level 1.</param>
/// <param name="enhanceEffectValue">Amount that each further level adds to the effect.</param>
public record BoardNode(
    int id, int levelMax, int cost, int horizontalLine, BuffIdRequire[] buffIdRequires, EffectData effect, float enhanceEffectValue)
{
    public Sprite Icon => LoadSpriteService.LoadMasteryNodeIcon(effect.effectType, (StatType)effect.effectTargetId);

    public EffectData GetEffectData(int level) =>
        effect with { effectValue = level <= 0 ? 0 : effect.effectValue + enhanceEffectValue * (level - 1) };

    internal static void Check(TableCheck check, string place, IReadOnlyList<BoardNode> nodes)
    {
        check.Ids(place, nodes.Select(node => node.id));
        check.Require(nodes.Count > 0, place, "the board has no nodes");
        for (int i = 0; i < nodes.Count; i++)
        {
            var node = nodes[i];
            check.Require(node.cost > 0, place, $"{node.id} costs nothing, and so cannot be learnt");
            check.Require(node.buffIdRequires.All(need => nodes.Take(i).Any(above =>
                above.id == need.requireBuffId && above.horizontalLine < node.horizontalLine
                && (above.levelMax < 0 || above.levelMax >= need.requireBuffIdLevel))), place, $"{node.id} needs a node or level that cannot be reached before it");
            check.Sprite(place, $"icon_mastery/{node.effect.effectType}_{(StatType)node.effect.effectTargetId}");
            check.Text(place, node.effect.ShortNameKey);
        }
    }
}
