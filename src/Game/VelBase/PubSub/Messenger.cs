namespace VelBase.PubSub;

/// <summary>The hub of all channels. Scopes of different types are separate families, even when their numbers are equal.</summary>
public sealed class Messenger
{
    readonly Dictionary<Type, object> _families = [];

    /// <summary>The channel, made when it is asked for the first time.</summary>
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
