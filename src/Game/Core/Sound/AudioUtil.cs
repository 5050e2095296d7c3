namespace Sound;

/// <summary>Plays sounds and music from anywhere in the game.</summary>
public static class AudioUtil
{
    public static void PlaySfx(AudioClipName name) => PlaySfx(name.ToString());

    /// <param name="isRandomPitch">A little different each time: for sounds that are heard all the time.</param>
    public static void PlaySfx(string key, bool isRandomPitch = false, float volume = 1) =>
        SingleBehaviour.Of<AudioManager>().PlaySound(key, isRandomPitch, volume);

    /// <summary>Music plays on until other music is asked for.</summary>
    public static void PlayMusic(AudioClipName name) => SingleBehaviour.Of<AudioManager>().PlayMusic(name.ToString());
}
