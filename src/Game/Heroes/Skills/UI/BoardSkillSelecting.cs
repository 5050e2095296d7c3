using Collectibles;

namespace Skills;

/// <summary>Holds a skill that looks for its slot.</summary>
public sealed class BoardSkillSelecting : PlacingBoard
{
    public BoardSkillSelecting() : this(new SkillElement()) { }

    BoardSkillSelecting(SkillElement skill) : base(PlayerService.SkillService.Skills, skill, id => skill.Show(id, isPreview: true)) { }
}
