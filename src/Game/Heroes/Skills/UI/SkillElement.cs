using Collectibles;

namespace Skills;

/// <summary>A skill in the grid of all skills.</summary>
public sealed class SkillElement() : CollectibleCell(PlayerService.SkillService.Skills, new Vector2(Width, 192))
{
    public const float Width = 152;
}
