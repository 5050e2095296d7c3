/*
 * Checks which piece of music sounds, how far into it the source is and how loud it plays, while a
 * room simulates time. Hear starts a piece, runs the room and returns the position, so its calls
 * within one test build on one another.
 */
using Engine.Sound;
using Views;

namespace Sound;

[Collection("Game")]
public sealed class MusicTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Music_continues_where_it_was_interrupted()
    {
        // The stage piece stops at about 4 s, so one more second brings it to about 5, and the
        // boss piece likewise goes from 2 to 3.
        float before = Hear(AudioClipName.bgm_normal_stage, seconds: 4);
        Hear(AudioClipName.bgm_boss_stage, seconds: 2);
        Assert.Equal(before + 1, Hear(AudioClipName.bgm_normal_stage, seconds: 1), 0.1f);
        Assert.Equal(3, Hear(AudioClipName.bgm_boss_stage, seconds: 1), 0.1f);
    }

    [Fact]
    public void Sleep_mode_is_quiet_even_if_the_music_changes()
    {
        Hear(AudioClipName.bgm_normal_stage, seconds: 1);
        UIService.OpenActivitySleepMode().Forget();
        Hear(AudioClipName.bgm_normal_stage, seconds: 1);
        Assert.Equal(0, Music.Volume);
        // A new piece brings its own start, which must not raise the volume again during sleep
        // mode.
        Hear(AudioClipName.bgm_boss_stage, seconds: 0.1f);
        Assert.Equal(0, Music.Volume);
        UIService.CloseSleepMode();
        Room.Run(1);
        Assert.Equal(1, Music.Volume);
    }

    [Fact]
    public void The_music_of_a_boss_doesnt_follow_the_player_into_the_mine_where_game_time_may_stand_still()
    {
        Hear(AudioClipName.bgm_boss_stage, seconds: 1);
        Miner.ManagerModeMine.OnPlayGame(areaId: 1).Forget();
        Room.Run(1);
        Assert.Equal(($"{AudioClipName.bgm_normal_stage}", 1), (Music.Clip, Music.Volume));
    }

    static SoundSource Music => SingleBehaviour.Of<AudioManager>().Music!;

    /// <returns>Seconds into the piece.</returns>
    static float Hear(AudioClipName piece, float seconds)
    {
        AudioUtil.PlayMusic(piece);
        Room.Run(seconds);
        // Clips go by the names of the enum members, hence the comparison with text.
        Assert.Equal($"{piece}", Music.Clip);
        return Music.Time;
    }
}
