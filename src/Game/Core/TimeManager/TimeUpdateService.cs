using Boot;

namespace TimeManager;

/// <summary>A listener that is called about every quarter second of game time.</summary>
public interface IUpdateInGameTime
{
    void UpdateInGameTime(float deltaTime);
}

/// <summary>A listener that is called every second of real time.</summary>
public interface IUpdateRealTime
{
    void UpdateRealTime(float deltaTime);
}

/// <summary>
/// Calls its listeners at steady intervals, whatever the frame rate. Adding or removing a listener takes effect in the next round of calls. If a
/// listener fails, the others are still called.
/// </summary>
public sealed class TimeUpdateService
{
    /// <summary>Smallest step back of the clock that is reported. Gradual corrections are smaller.</summary>
    static readonly TimeSpan s_leastJump = TimeSpan.FromSeconds(1);

    readonly Listeners<IUpdateInGameTime> _inGameTimeUpdates = new((listener, seconds) => listener.UpdateInGameTime(seconds));
    readonly Listeners<IUpdateRealTime> _realTimeUpdates = new((listener, seconds) => listener.UpdateRealTime(seconds));
    float _deltaTime;
    float _realDeltaTime;
    DateTime _lastTime = TimeService.CurrentTime;
    long _lastTimestamp = Host.Clock.GetTimestamp();

    public void RegisterUpdateInGameTime(IUpdateInGameTime listener) => _inGameTimeUpdates.Queue(listener, isAdd: true);
    public void RemoveUpdateInGameTime(IUpdateInGameTime listener) => _inGameTimeUpdates.Queue(listener, isAdd: false);
    public void RegisterUpdateRealTime(IUpdateRealTime listener) => _realTimeUpdates.Queue(listener, isAdd: true);
    public void RemoveUpdateRealTime(IUpdateRealTime listener) => _realTimeUpdates.Queue(listener, isAdd: false);

    /// <summary>Called in each frame, with its length in game time and in real time.</summary>
    public void Update(float seconds, float realSeconds)
    {
        if (_deltaTime < TimeConstant.TIME_STEP_IN_GAME)
        {
            _deltaTime += seconds;
        }
        else
        {
            _inGameTimeUpdates.Call(_deltaTime);
            _deltaTime = 0;
        }

        _realDeltaTime += realSeconds;
        if (_realDeltaTime < TimeConstant.TIME_STEP_REAL_TIME) return;
        // The remainder counts for the next call, or countdowns would skip a second now and then. A long stall causes only one call.
        _realDeltaTime %= TimeConstant.TIME_STEP_REAL_TIME;
        TimeService.CheckUpdateSyncTimeServer();
        LookAtClock();
        _realTimeUpdates.Call(TimeConstant.TIME_STEP_REAL_TIME);
    }

    /// <summary>A clock that jumps ahead is not reported: the computer may have slept.</summary>
    void LookAtClock()
    {
        var (last, now) = (_lastTime, TimeService.CurrentTime);
        var back = last + Host.Clock.GetElapsedTime(_lastTimestamp) - now;
        (_lastTime, _lastTimestamp) = (now, Host.Clock.GetTimestamp());
        if (back >= s_leastJump) this.Pub(MessageId.clock_set_back, back);
        if (last.Date < now.Date) this.Pub(MessageId.new_day);
    }

    sealed class Listeners<T>(Action<T, float> call) where T : class
    {
        readonly Queue<(T Listener, bool IsAdd)> _changes = new();
        readonly HashSet<T> _listeners = [];

        public void Queue(T listener, bool isAdd) => _changes.Enqueue((listener, isAdd));

        public void Call(float seconds)
        {
            while (_changes.TryDequeue(out var change))
            {
                if (change.IsAdd) _listeners.Add(change.Listener);
                else _listeners.Remove(change.Listener);
            }
            foreach (var listener in _listeners)
            {
                try
                {
                    call(listener, seconds);
                }
                catch (Exception error)
                {
                    Loop.Report(error, $"updating {listener.GetType()}");
                }
            }
        }
    }
}
