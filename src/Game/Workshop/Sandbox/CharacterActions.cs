namespace Sandbox;

/// <summary>What a character wants to do, as if it were steered with keys.</summary>
public struct CharacterActions
{
    public BoolAction attack, freeze;
    public Vector2Action movement;

    public void InitializeActions()
    {
        attack.Initialize();
        freeze.Initialize();
        movement.Reset();
    }

    public void Reset()
    {
        attack.Reset();
        freeze.Reset();
        movement.Reset();
    }

    public void Update(float seconds)
    {
        attack.Update(seconds);
        freeze.Update(seconds);
    }
}

/// <summary>
/// A key that is held or not, and since when. <see cref="Started"/> and <see cref="Canceled"/> stay set until <see cref="Reset"/>.
/// </summary>
public struct BoolAction
{
    bool _previousValue, _previousStarted, _previousCanceled;

    public bool value;
    public bool Started { get; private set; }
    public bool Canceled { get; private set; }
    /// <summary>Seconds since <see cref="Started"/> was reset.</summary>
    public float StartedElapsedTime { get; private set; }
    public float CanceledElapsedTime { get; private set; }
    public float ActiveTime { get; private set; }
    public float InactiveTime { get; private set; }
    /// <summary>Seconds for which the key was held, set at its release.</summary>
    public float LastActiveTime { get; private set; }
    /// <summary>Seconds for which the key was not held, set when it is pressed.</summary>
    public float LastInactiveTime { get; private set; }

    public void Initialize() => this = new BoolAction
    {
        StartedElapsedTime = float.PositiveInfinity, CanceledElapsedTime = float.PositiveInfinity,
    };

    public void Reset() => (value, Started, Canceled) = (false, false, false);

    public void Update(float seconds)
    {
        Started |= value && !_previousValue;
        Canceled |= !value && _previousValue;
        StartedElapsedTime = Started ? 0 : StartedElapsedTime + seconds;
        CanceledElapsedTime = Canceled ? 0 : CanceledElapsedTime + seconds;
        if (Started && !_previousStarted) (LastActiveTime, LastInactiveTime) = (0, InactiveTime);
        if (Canceled && !_previousCanceled) (LastActiveTime, LastInactiveTime) = (ActiveTime, 0);
        (ActiveTime, InactiveTime) = value ? (ActiveTime + seconds, 0f) : (0f, InactiveTime + seconds);
        (_previousValue, _previousStarted, _previousCanceled) = (value, Started, Canceled);
    }
}

/// <summary>The direction of a control stick.</summary>
public struct Vector2Action
{
    const float Tolerance = 1e-5f;

    public Vector2 value;

    public readonly bool Detected => value.LengthSquared() > Tolerance * Tolerance;

    public void Reset() => value = Vector2.Zero;
}
