namespace Skills;

/// <summary>The cooldown of a skill that was cast.</summary>
public sealed class SkillChecker
{
    public SkillChecker(int skillId, bool canCount, float cooldownTime, UISkillElement? uiElement)
    {
        (this.skillId, this.canCount, remainTime) = (skillId, canCount, cooldownTime);
        SetElement(uiElement, cooldownTime);
    }

    /// <summary>Creates the cooldown of a skill that has no button.</summary>
    public SkillChecker(bool canCount, float remainTime) => (this.canCount, this.remainTime) = (canCount, remainTime);

    public int skillId { get; }
    /// <summary>Whether the cooldown is running. It starts when the skill ends.</summary>
    public bool canCount { get; private set; }
    /// <summary>Seconds until the skill is ready; below 0 for a moment after that.</summary>
    public float remainTime { get; private set; }
    public UISkillElement? uiElement { get; private set; }

    UISkillElement? Shown => uiElement?.SkillId == skillId ? uiElement : null;

    /// <param name="wholeTime">Seconds left when the cooldown's shadow covers the whole button.</param>
    public void SetElement(UISkillElement? element, float wholeTime)
    {
        uiElement = element;
        element?.SetSkillCooldown(wholeTime);
    }

    public void SetRemainTime(float time, bool showCoolDownImage = true)
    {
        remainTime = time;
        Shown?.SetRemainTime(time, showCoolDownImage);
    }

    public void SetCanCount(bool value) => canCount = value;
}
