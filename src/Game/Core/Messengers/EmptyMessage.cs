namespace Messengers;

/// <summary>Payload of messages that carry no data.</summary>
public readonly struct EmptyMessage;
