using VelBase.PubSub;

namespace Messengers;

/// <summary>
/// The bus through which all features communicate: <c>this.Sub(MessageId.new_day, OnNewDay)</c>,
/// <c>this.Sub&lt;MoneyType&gt;(MessageId.money_change, OnMoneyChange)</c>, <c>this.Pub(MessageId.money_change, type)</c>. Subscriptions of a
/// scene component end with the component; all others last until they are disposed. Handlers run inside the call to Pub. Payloads
/// are not boxed for handlers that name their type. Each enumeration has channels of its own.
/// </summary>
public static class MessengerExtension
{
    public static ISubscription Sub<TScope>(this object component, TScope scope, Action callback, int order = MessagePriority.LOWEST)
        where TScope : struct => Anchor(component, Channel(scope).Subscribe(callback, order));

    public static ISubscription Sub<TScope>(this object component, TScope scope, Action<object> callback, int order = MessagePriority.LOWEST)
        where TScope : struct => component.Sub<TScope, object>(scope, callback, order);

    public static ISubscription Sub<TMessage>(this object component, MessageId scope, Action<TMessage> callback, int order = MessagePriority.LOWEST) =>
        component.Sub<MessageId, TMessage>(scope, callback, order);

    public static ISubscription Sub<TScope, TMessage>(this object component, TScope scope, Action<TMessage> callback, int order = MessagePriority.LOWEST)
        where TScope : struct => Anchor(component, Channel(scope).Subscribe(callback, order));

    public static void Pub<TScope>(this object component, TScope scope) where TScope : struct => Channel(scope).Publish(new EmptyMessage());

    public static void Pub<TScope, TMessage>(this object component, TScope scope, TMessage message) where TScope : struct
    {
        if (!typeof(TMessage).IsValueType && message is null) component.Pub(scope);
        else Channel(scope).Publish(message);
    }

    static Channel Channel<TScope>(TScope scope) where TScope : struct => Singleton.Of<Messenger>().Scope(scope);

    static ISubscription Anchor(object component, ISubscription subscription)
    {
        if (component is SceneComponent behaviour) behaviour.Lifetime.Register(subscription.Dispose);
        return subscription;
    }
}
