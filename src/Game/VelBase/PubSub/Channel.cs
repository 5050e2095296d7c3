namespace VelBase.PubSub;

/// <summary>The handlers of one message, in groups of equal order.</summary>
public sealed class Channel(string name)
{
    /// <summary>Groups from the highest order down. Adding a group makes a new array, so a running publication keeps the old one.</summary>
    Group[] _groups = [];

    public ISubscription Subscribe(Action handler, int order) => Add(new PlainSubscription(handler), order);

    public ISubscription Subscribe<TMessage>(Action<TMessage> handler, int order) => Add(new Subscription<TMessage>(handler), order);

    /// <summary>
    /// Runs every handler before it returns, the highest order first. If a handler fails, the rest of its group is skipped. Handlers that unsubscribe
    /// meanwhile are not called any more; new ones may be called or not.
    /// </summary>
    public void Publish<TMessage>(TMessage message)
    {
        object? boxed = null;
        foreach (var group in _groups)
        {
            Subscription? current = null;
            group.Running++;
            try
            {
                for (int i = 0, count = group.Subscriptions.Count; i < count; i++)
                {
                    current = group.Subscriptions[i];
                    if (current.IsEnded) continue;
                    if (current is Subscription<TMessage> typed) typed.Handler(message);
                    else if (current is PlainSubscription plain) plain.Handler();
                    else current.Deliver(boxed ??= message!);
                }
            }
            catch (Exception failure)
            {
                LogHelper.LogError($"[BUS] {name}: {current} failed, so the other listeners of order {group.Order} are skipped. {failure}");
            }
            group.Running--;
            group.RemoveEnded();
        }
    }

    Subscription Add(Subscription subscription, int order)
    {
        var group = Array.Find(_groups, group => group.Order == order);
        if (group is null)
        {
            group = new Group(order);
            _groups = [.. _groups.Append(group).OrderByDescending(group => group.Order)];
        }
        subscription.Group = group;
        group.Subscriptions.Add(subscription);
        return subscription;
    }

    sealed class Group(int order)
    {
        public readonly int Order = order;
        public readonly List<Subscription> Subscriptions = [];

        /// <summary>Number of running publications. Until they end, no subscription is removed.</summary>
        public int Running;

        bool _hasEnded;

        public void End(Subscription subscription)
        {
            if (Running == 0) Subscriptions.Remove(subscription);
            else _hasEnded = true;
        }

        public void RemoveEnded()
        {
            if (Running > 0 || !_hasEnded) return;
            Subscriptions.RemoveAll(subscription => subscription.IsEnded);
            _hasEnded = false;
        }
    }

    abstract class Subscription(Delegate handler) : ISubscription
    {
        public Group? Group;

        public bool IsEnded => Group is null;

        public abstract void Deliver(object message);

        public void Unsubscribe()
        {
            var group = Group;
            Group = null;
            group?.End(this);
        }

        public void Dispose() => Unsubscribe();

        public override string ToString() => $"{handler.Method.DeclaringType}.{handler.Method.Name}";
    }

    sealed class PlainSubscription(Action handler) : Subscription(handler)
    {
        public readonly Action Handler = handler;

        public override void Deliver(object message) => Handler();
    }

    sealed class Subscription<TMessage>(Action<TMessage> handler) : Subscription(handler)
    {
        public readonly Action<TMessage> Handler = handler;

        public override void Deliver(object message)
        {
            if (message is not TMessage typed)
            {
                throw new InvalidCastException($"The handler takes {typeof(TMessage)}, but {message.GetType()} was published.");
            }
            Handler(typed);
        }
    }
}
