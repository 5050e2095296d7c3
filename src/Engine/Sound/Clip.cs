using Microsoft.Xna.Framework.Audio;

namespace Engine.Sound;

/// <summary>A sound of the game. Its samples are made when it is first played.</summary>
sealed class Clip(Score score)
{
    /// <summary>The sound card's library takes one new sound at a time.</summary>
    static readonly Lock s_library = new();

    readonly Stack<Speaker> _free = [];
    volatile SoundEffect? _effect;
    bool _isOrdered, _isDisposed;
    int _rented;

    public Score Score => score;
    public float Seconds => score.Seconds;
    public bool IsMusic => score.Loops;
    public bool IsMade => _effect is not null;
    /// <summary>Time until which the sound is not played again.</summary>
    public double RestsUntil { get; set; }

    /// <summary>Returns true if the caller must now call <see cref="Make"/>.</summary>
    public bool TryOrder() => !_isOrdered && (_isOrdered = true);

    public void Make()
    {
        byte[] samples = Mix.Play(score);
        lock (s_library)
        {
            if (_isDisposed) return;
            _effect = new SoundEffect(samples, Synth.Rate, AudioChannels.Stereo);
        }
    }

    public Speaker Rent()
    {
        _rented++;
        return _free.TryPop(out var speaker) ? speaker : new Speaker(this, _effect!.CreateInstance());
    }

    public void Return(Speaker speaker)
    {
        _rented--;
        _free.Push(speaker);
    }

    /// <summary>Frees the sound's memory until it is next played. Returns false while the sound is in use.</summary>
    public bool TryForget()
    {
        if (_rented > 0) return false;
        Release();
        _isOrdered = false;
        return true;
    }

    /// <summary>Does not wait for a sound that is still being made.</summary>
    public void Dispose()
    {
        lock (s_library) _isDisposed = true;
        Release();
    }

    void Release()
    {
        lock (s_library)
        {
            foreach (var speaker in _free) speaker.Dispose();
            _free.Clear();
            _effect?.Dispose();
            _effect = null;
        }
    }
}
