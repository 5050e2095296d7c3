using Microsoft.Xna.Framework.Audio;

namespace Engine.Sound;

/// <summary>One voice of the sound card. A sound that is stopped early fades out.</summary>
sealed class Speaker(Clip clip, SoundEffectInstance instance)
{
    const float FadeSeconds = 0.12f;

    enum Then { Play, Pause, Stop }

    Then _then;
    float _fade, _volume;

    public void Start(bool loop, float volume, float pitch)
    {
        // Music fades in, since it begins with the echo of its own end.
        _fade = clip.IsMusic ? 0 : 1;
        _then = Then.Play;
        instance.IsLooped = loop;
        Set(volume, pitch);
        instance.Play();
    }

    public void Set(float volume, float pitch)
    {
        _volume = volume;
        instance.Volume = Math.Clamp(volume * _fade, 0, 1);
        instance.Pitch = Math.Clamp(MathF.Log2(pitch), -1, 1);
    }

    public void Pause() => _then = Then.Pause;

    public void Resume()
    {
        _then = Then.Play;
        if (instance.State == SoundState.Paused) instance.Resume();
    }

    public void Stop() => _then = Then.Stop;

    /// <summary>Returns false once the speaker has stopped and can be used again.</summary>
    public bool Update(float seconds)
    {
        int goal = _then == Then.Play ? 1 : 0;
        if (_fade != goal)
        {
            _fade = Math.Clamp(_fade + (goal > _fade ? seconds : -seconds) / FadeSeconds, 0, 1);
            instance.Volume = Math.Clamp(_volume * _fade, 0, 1);
        }
        if (_fade > 0 || _then == Then.Play) return true;
        if (_then == Then.Pause)
        {
            if (instance.State == SoundState.Playing) instance.Pause();
            return true;
        }
        instance.Stop();
        clip.Return(this);
        return false;
    }

    public void Dispose() => instance.Dispose();
}
