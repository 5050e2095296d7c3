namespace Sound;

/// <summary>Plays sounds and music from anywhere in the game.</summary>
public static class AudioUtil
{
    public static void PlaySfx(AudioClipName name) => PlaySfx(name.ToString());

    /// <param name="isRandomPitch">Whether pitch and volume vary a little, for sounds that are heard all the time.</param>
    public static void PlaySfx(string key, bool isRandomPitch = false, float volume = 1) =>
        SingleBehaviour.Of<AudioManager>().PlaySound(key, isRandomPitch, volume);

    public static void PlayMusic(AudioClipName name) => PlayMusic(name.ToString());

    /// <param name="after">Seconds of game time until the piece begins; the current one fades out meanwhile.</param>
    public static void PlayMusic(string key, float after = 0) => SingleBehaviour.Of<AudioManager>().PlayMusic(key, after);
}
