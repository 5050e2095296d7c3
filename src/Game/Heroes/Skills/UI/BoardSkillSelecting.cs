using Collectibles;

namespace Skills;

/// <summary>Shows the skill for which the player is choosing a slot.</summary>
public sealed class BoardSkillSelecting : PlacingBoard
{
    public BoardSkillSelecting() : this(new SkillElement()) { }

    BoardSkillSelecting(SkillElement skill) : base(PlayerService.SkillService.Skills, skill, id => skill.Show(id, isPreview: true)) { }
}
