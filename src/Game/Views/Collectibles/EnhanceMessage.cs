namespace UI;

/// <summary>A thing that has risen by some levels at once.</summary>
public readonly record struct EnhanceMessage(ResourceItem EnhancedItem, int LevelBefore, int LevelAfter);
