namespace Engine.Sound;

/// <summary>Plays one sound at a time. <see cref="Sounds.Update"/> counts the seconds, so a source behaves the same without a sound card.</summary>
public sealed class SoundSource
{
    readonly Sounds _sounds;
    Speaker? _speaker;
    bool _isPaused;
    float _volume = 1, _pitch = 1;

    internal SoundSource(Sounds sounds) => _sounds = sounds;

    /// <summary>Name of the sound that the next <see cref="Play"/> starts.</summary>
    public string? Clip { get; set; }
    public bool Loop { get; set; }
    /// <summary>Volume from 0 to 1.</summary>
    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            _speaker?.Set(value * Share, _pitch);
        }
    }

    /// <summary>Factor on pitch and speed: 2 is an octave higher and twice as fast.</summary>
    public float Pitch
    {
        get => _pitch;
        set
        {
            _pitch = value;
            _speaker?.Set(_volume * Share, value);
        }
    }

    public bool IsPlaying => Current is not null && !_isPaused;
    /// <summary>Position in the sound, in seconds.</summary>
    public float Time { get; private set; }

    internal Clip? Current { get; private set; }
    /// <summary>Share of its volume that the sound keeps beside others; 0 if it is not heard.</summary>
    internal float Share { get; private set; }

    /// <summary>Starts <see cref="Clip"/> from its beginning.</summary>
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

    /// <summary>Returns false when nothing is left to play.</summary>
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

    /// <summary>Starts the sound on the sound card. Returns false while it is still being made.</summary>
    bool Start()
    {
        // If a sound card appears late, music still starts, but effects that have begun stay silent.
        if (_speaker is not null || Share == 0 || _sounds.IsSilent || (Time > 0 && !Loop)) return true;
        if (Current is null || !_sounds.IsReady(Current)) return false;
        _speaker = _sounds.Rent(Current);
        _speaker.Start(Loop, _volume * Share, _pitch);
        return true;
    }
}
