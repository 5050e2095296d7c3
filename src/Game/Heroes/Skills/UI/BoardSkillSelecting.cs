using Collectibles;

namespace Skills;

/// <summary>Holds a skill that looks for its slot.</summary>
public sealed class BoardSkillSelecting() : PlacingBoard(PlayerService.SkillService.Skills, new SkillElement());
