namespace UI;

/// <summary>An item that has gained one or more levels at once.</summary>
public readonly record struct EnhanceMessage(ResourceItem EnhancedItem, int LevelBefore, int LevelAfter);
