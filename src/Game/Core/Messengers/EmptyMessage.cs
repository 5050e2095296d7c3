namespace Messengers;

/// <summary>The payload of a message that has none.</summary>
public readonly struct EmptyMessage;
