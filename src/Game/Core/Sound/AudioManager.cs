using Engine.Sound;

namespace Sound;

/// <summary>Stores whether the player wants music and sounds.</summary>
public interface IAudioSettings
{
    bool IsEnableBmg { get; }
    bool IsEnableSoundEffect { get; }
    void ChangeBmg(bool isOn);
    void ChangeSoundEffect(bool isOn);
}

/// <summary>Plays sounds, and one piece of music at a time. All is silent until the player's settings are known, and in sleep mode.</summary>
public sealed class AudioManager : SceneComponent, IFindable
{
    /// <summary>Seconds that music takes to fade out or in.</summary>
    const float Fading = 0.5f;

    Sounds? _sounds;
    /// <summary>The previous piece, paused where it was left.</summary>
    SoundSource? _left;
    IAudioSettings? _settings;
    bool _isMusicOn, _isSoundOn;
    /// <summary>The next piece, and the seconds until it begins.</summary>
    string? _next;
    float _untilNext;

    public SoundSource? Music { get; private set; }

    /// <summary>Sets the source of all sounds, which is closed with this component.</summary>
    public void Open(Sounds sounds)
    {
        _sounds = sounds;
        Lifetime.Register(sounds.Dispose);
        (Music, _left) = (sounds.NewSource(), sounds.NewSource());
        Music.Loop = _left.Loop = true;
    }

    public void Init(IAudioSettings settings)
    {
        _settings = settings;
        (_isMusicOn, _isSoundOn) = (settings.IsEnableBmg, settings.IsEnableSoundEffect);
        PauseMusic();
    }

    public void TurnOnMusic(bool isOn)
    {
        _isMusicOn = isOn;
        PauseMusic();
        _settings?.ChangeBmg(isOn);
        AudioUtil.PlaySfx(AudioClipName.button_click);
    }

    public void TurnOnSound(bool isOn)
    {
        _isSoundOn = isOn;
        _settings?.ChangeSoundEffect(isOn);
        AudioUtil.PlaySfx(AudioClipName.button_click);
    }

    public void PlaySound(string key, bool isRandomPitch, float volume = 1)
    {
        if (!_isSoundOn || _sounds == null || UIService.IsAsleep) return;
        if (isRandomPitch) volume *= Chance.VisualRange(0.9f, 1);
        _sounds.Play(key, volume, isRandomPitch && !_sounds.IsTuned(key) ? Chance.VisualRange(0.95f, 1.05f) : 1);
    }

    /// <summary>Switches to a piece. If it was the previous one, it continues where it was paused. While music is off, a new piece waits.</summary>
    /// <param name="after">Seconds of game time until the piece begins; the current one fades out meanwhile.</param>
    public void PlayMusic(string key, float after = 0)
    {
        (_next, _untilNext) = (key, after);
        if (after <= 0) PlayNext();
    }

    void PlayNext()
    {
        (string? next, _next) = (_next, null);
        if (Music == null || _left == null || Music.Clip == next) return;
        Music.Pause();
        (Music, _left) = (_left, Music);
        bool isNew = Music.Clip != next;
        Music.Volume = isNew && !UIService.IsAsleep ? 1 : 0;
        if (isNew)
        {
            Music.Clip = next;
            Music.Play();
        }
        PauseMusic();
    }

    protected override void OnUpdate(float seconds)
    {
        if (_next != null && (_untilNext -= seconds) <= 0) PlayNext();
        int volume = _next == null && !UIService.IsAsleep ? 1 : 0;
        // Game time may stand still. At double speed, the next piece comes sooner.
        float step = Math.Max(seconds, Loop.RealStep) / Fading;
        if (Music != null && Music.Volume != volume) Music.Volume = Math.Clamp(Music.Volume + (volume > 0 ? step : -step), 0, 1);
        _sounds?.Update(Loop.RealStep);
    }

    void PauseMusic()
    {
        if (_isMusicOn) Music?.Resume();
        else Music?.Pause();
    }
}
