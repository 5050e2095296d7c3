namespace Messengers;

/// <summary>The usual orders of handlers: higher ones run first.</summary>
public static class MessagePriority
{
    public const int HIGHEST = 99;
    public const int MEDIUM = 20;
    public const int NORMAL = 10;
    public const int LOWEST = 0;
}
