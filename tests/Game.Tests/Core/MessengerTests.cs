/*
 * Tests the messenger behind Sub and Pub: the order of handlers, payloads, failures, changes
 * during a publication and the lifetime of subscriptions. Handlers write to _calls, so one list
 * shows both which of them ran and in what order. Publishing is synchronous, so the list is
 * complete as soon as Pub returns. Log lines are gathered in _log through a static event, which
 * Dispose must release before it resets the static state for the next test.
 */
namespace Core;

public sealed class MessengerTests : IDisposable
{
    readonly List<string> _calls = [];
    readonly List<string> _log = [];

    public MessengerTests() => LogHelper.Written += Remember;

    public void Dispose()
    {
        LogHelper.Written -= Remember;
        StaticState.Reset();
    }

    void Remember(LogLevel level, string text) => _log.Add(text);

    [Fact]
    public void Higher_orders_run_first_and_nested_publications_end_first()
    {
        this.Sub(MessageId.new_day, () => _calls.Add("lowest"), MessagePriority.LOWEST);
        this.Sub(MessageId.new_day, () => _calls.Add("highest"), MessagePriority.HIGHEST);
        this.Sub(MessageId.new_day, () =>
        {
            // The inner publication runs to its end before this handler goes on, so "nested 3"
            // comes before "normal".
            this.Pub(MessageId.money_change, 3);
            _calls.Add("normal");
        }, MessagePriority.NORMAL);
        this.Sub<int>(MessageId.money_change, number => _calls.Add($"nested {number}"));

        this.Pub(MessageId.new_day);

        Assert.Equal(["highest", "nested 3", "normal", "lowest"], _calls);
    }

    [Fact]
    public void Payloads_reach_typed_and_untyped_handlers()
    {
        this.Sub(MessageId.money_change, message => _calls.Add(message.ToString()!));
        this.Sub<DayOfWeek>(MessageId.money_change, day => _calls.Add($"{day:D}"));
        // Sunday has the number 0, as does the message published further down. The handler must
        // stay silent, because messages of different enum types are kept apart even when their
        // numbers match.
        this.Sub(DayOfWeek.Sunday, _ => _calls.Add("another family"));

        this.Pub(MessageId.money_change, DayOfWeek.Friday);
        Assert.Equal(["Friday", "5"], _calls);

        _calls.Clear();
        this.Pub((MessageId)0);
        this.Sub(MessageId.new_day, message => _calls.Add(message.GetType().Name));
        // A null payload reaches untyped handlers as an EmptyMessage, so they can use the message
        // without a null check.
        this.Pub<MessageId, object?>(MessageId.new_day, null);
        Assert.Equal(["EmptyMessage"], _calls);
    }

    [Fact]
    public void A_failure_ends_its_own_group_only_and_is_logged_with_the_message()
    {
        // Handlers with the same order form a group and run as they were added. The exception
        // skips the rest of group 10, but group 0 still runs.
        this.Sub(MessageId.on_rename, () => throw new InvalidOperationException("torn"), 10);
        this.Sub(MessageId.on_rename, () => _calls.Add("same group"), 10);
        this.Sub(MessageId.on_rename, () => _calls.Add("lower group"), 0);

        this.Pub(MessageId.on_rename);

        Assert.Equal(["lower group"], _calls);
        Assert.Contains("on_rename", Assert.Single(_log));
        Assert.Contains("torn", _log[0]);
    }

    [Fact]
    public void Listeners_can_be_added_and_removed_during_a_publication()
    {
        var second = this.Sub(MessageId.new_day, () => { }, 5);
        this.Sub(MessageId.new_day, () =>
        {
            _calls.Add("first");
            // The lambda reads the variable when it runs, so it removes the subscription made
            // after it, not the one made first. The second call checks that removing twice does no
            // harm.
            second.Unsubscribe();
            second.Unsubscribe();
            this.Sub(MessageId.new_day, () => _calls.Add("late"), 5);
        }, 5);
        second.Unsubscribe();
        second = this.Sub(MessageId.new_day, () => _calls.Add("second"), 5);

        // The removed handler is skipped although its turn had not come, and "late" waits for the
        // next publication. That one adds another "late", which again does not run yet, so only
        // one appears.
        this.Pub(MessageId.new_day);
        Assert.Equal(["first"], _calls);

        this.Pub(MessageId.new_day);
        Assert.Equal(["first", "first", "late"], _calls);
    }

    [Fact]
    public void A_subscription_ends_with_its_component()
    {
        var view = new SceneObject("view", Scene.Root);
        view.Add<Listener>().Sub(MessageId.new_day, () => _calls.Add("called"));
        this.Pub(MessageId.new_day);
        // Destroying the object ends the subscription of its component without a call to
        // Unsubscribe.
        view.Destroy();
        this.Pub(MessageId.new_day);
        Assert.Single(_calls);
    }

    [Fact]
    public void Publishing_a_value_allocates_nothing()
    {
        int sum = 0;
        this.Sub<DayOfWeek>(MessageId.money_change, day => sum += (int)day);
        this.Sub(MessageId.money_change, () => sum++);
        // A first publication outside the measurement takes the one-time costs. Each one adds 5
        // for Friday and 1 for the plain handler, hence 6 * 1001.
        this.Pub(MessageId.money_change, DayOfWeek.Friday);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++) this.Pub(MessageId.money_change, DayOfWeek.Friday);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(6 * 1001, sum);
    }

    sealed class Listener : SceneComponent;
}
