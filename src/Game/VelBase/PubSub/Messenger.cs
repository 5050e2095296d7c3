namespace VelBase.PubSub;

/// <summary>Holds a channel for each message. Messages of different enums have different channels, even if their numbers are equal.</summary>
public sealed class Messenger
{
    readonly Dictionary<Type, object> _families = [];

    /// <summary>Returns the channel of a message, which is created on first use.</summary>
    public Channel Scope<TScope>(TScope scope) where TScope : struct
    {
        if (!_families.TryGetValue(typeof(TScope), out object? family))
        {
            _families[typeof(TScope)] = family = new Dictionary<TScope, Channel>();
        }
        var channels = (Dictionary<TScope, Channel>)family;
        if (!channels.TryGetValue(scope, out var channel)) channels[scope] = channel = new Channel($"{typeof(TScope).Name}.{scope}");
        return channel;
    }
}
