namespace VelBase.PubSub;

/// <summary>One handler on one channel. Disposing of it is the same as unsubscribing; doing so twice does nothing.</summary>
public interface ISubscription : IDisposable
{
    void Unsubscribe();
}
