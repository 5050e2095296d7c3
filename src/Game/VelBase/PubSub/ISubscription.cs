namespace VelBase.PubSub;

/// <summary>One handler on one channel. Disposing of it is the same as unsubscribing. A second call does nothing.</summary>
public interface ISubscription : IDisposable
{
    void Unsubscribe();
}
