namespace Messengers;

/// <summary>Usual values for a handler's order. Higher ones run first.</summary>
public static class MessagePriority
{
    public const int HIGHEST = 99;
    public const int MEDIUM = 20;
    public const int NORMAL = 10;
    public const int LOWEST = 0;
}
