namespace Skills;

/// <summary>All about a skill that the player may get.</summary>
public sealed class ModalPreviewSkill() : ModalSkillDetail(isPreview: true);
