namespace Engine.Sound;

/// <summary>
/// Plays one sound at a time, and can be paused, changed and asked while it does. Time passes for it by
/// <see cref="Sounds.Update"/>, so that it behaves the same with and without a sound card.
/// </summary>
public sealed class SoundSource
{
    readonly Sounds _sounds;
    Speaker? _speaker;
    bool _isPaused;
    float _volume = 1, _pitch = 1;

    internal SoundSource(Sounds sounds) => _sounds = sounds;

    /// <summary>The name of the sound that the next <see cref="Play"/> starts.</summary>
    public string? Clip { get; set; }
    public bool Loop { get; set; }
    /// <summary>From 0 to 1.</summary>
    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            _speaker?.Set(value * Share, _pitch);
        }
    }

    /// <summary>2 is an octave higher and twice as fast.</summary>
    public float Pitch
    {
        get => _pitch;
        set
        {
            _pitch = value;
            _speaker?.Set(_volume * Share, value);
        }
    }

    /// <summary>False while it is paused, and once the sound has ended.</summary>
    public bool IsPlaying => Current is not null && !_isPaused;
    /// <summary>Seconds into the sound.</summary>
    public float Time { get; private set; }

    internal Clip? Current { get; private set; }
    /// <summary>Share of the volume that is left among the other sounds that play.</summary>
    internal float Share { get; private set; }

    /// <summary>Starts <see cref="Clip"/> from its beginning. Nothing plays if there is no such sound.</summary>
    public void Play()
    {
        Stop();
        if (Clip is null || _sounds.Find(Clip) is not { } clip) return;
        Share = _sounds.Register(this, clip);
        Current = clip;
        if (clip.IsMade) Start();
    }

    public void Pause()
    {
        _isPaused = true;
        _speaker?.Pause();
    }

    public void Resume()
    {
        _isPaused = false;
        _speaker?.Resume();
    }

    public void Stop()
    {
        _speaker?.Stop();
        _speaker = null;
        _isPaused = false;
        Current = null;
        Time = 0;
    }

    /// <summary>False once nothing is left to play.</summary>
    internal bool Update(float seconds)
    {
        if (Current is null) return false;
        if (_isPaused || !Start()) return true;
        Time += seconds * _pitch;
        if (Time < Current.Seconds) return true;
        if (Loop)
        {
            Time %= Current.Seconds;
            return true;
        }
        Stop();
        return false;
    }

    /// <summary>False while the sound is still being made.</summary>
    bool Start()
    {
        // An effect that began without a sound card is not played late. Music is.
        if (_speaker is not null || Share == 0 || _sounds.IsSilent || (Time > 0 && !Loop)) return true;
        if (Current is null || !_sounds.IsReady(Current)) return false;
        _speaker = _sounds.Rent(Current);
        _speaker.Start(Loop, _volume * Share, _pitch);
        return true;
    }
}
