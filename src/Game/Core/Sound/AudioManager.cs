using Engine.Sound;

namespace Sound;

/// <summary>Where the player's choice between sound and silence is kept.</summary>
public interface IAudioSettings
{
    bool IsEnableBmg { get; }
    bool IsEnableSoundEffect { get; }
    void ChangeBmg(bool isOn);
    void ChangeSoundEffect(bool isOn);
}

/// <summary>One piece of music and any number of sounds. All is silent until the player's settings are known.</summary>
public sealed class AudioManager : SceneComponent, IFindable
{
    /// <summary>Seconds in which a piece of music fades out that another one follows later.</summary>
    const float Fading = 0.5f;

    Sounds? _sounds;
    SoundSource? _music;
    IAudioSettings? _settings;
    bool _isMusicOn, _isSoundOn;
    /// <summary>The piece that comes next, and in how many seconds.</summary>
    string? _next;
    float _untilNext;

    /// <summary>Hands in the sounds, which end with this component.</summary>
    public void Open(Sounds sounds)
    {
        _sounds = Own(sounds);
        _music = sounds.NewSource();
        _music.Loop = true;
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
        if (!_isSoundOn || _sounds == null) return;
        // Not from Chance: what is heard must not change how a battle goes.
        if (isRandomPitch)
            _sounds.Play(key, volume * (0.9f + 0.1f * Random.Shared.NextSingle()), 0.95f + 0.1f * Random.Shared.NextSingle());
        else _sounds.Play(key, volume);
    }

    /// <summary>While music is off the new piece waits at its beginning.</summary>
    /// <param name="after">Seconds of the game until it begins; the last piece fades out meanwhile.</param>
    public void PlayMusic(string key, float after = 0)
    {
        (_next, _untilNext) = (key, after);
        if (after <= 0) PlayNext();
    }

    void PlayNext()
    {
        if (_music == null) return;
        (_music.Clip, _music.Volume, _next) = (_next, 1, null);
        _music.Play();
        PauseMusic();
    }

    protected override void OnUpdate(float seconds)
    {
        if (_next != null) AwaitNext(seconds);
        _sounds?.Update(Loop.RealStep);
    }

    void AwaitNext(float seconds)
    {
        _untilNext -= seconds;
        _music?.Volume = Math.Max(0, _music.Volume - seconds / Fading);
        if (_untilNext <= 0) PlayNext();
    }

    void PauseMusic()
    {
        if (_isMusicOn) _music?.Resume();
        else _music?.Pause();
    }
}
