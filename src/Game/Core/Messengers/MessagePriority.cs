namespace Messengers;

/// <summary>The usual values for a handler's order. Handlers with a higher value run first.</summary>
public static class MessagePriority
{
    public const int HIGHEST = 99;
    public const int MEDIUM = 20;
    public const int NORMAL = 10;
    public const int LOWEST = 0;
}
