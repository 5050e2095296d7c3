/*
 * Checks playback against small patches that are written to a temporary folder before the player
 * opens it. xUnit builds a new fixture for each test, so the folder, the log and the silent player
 * start fresh. Time in the silent player is moved by Update, which Pass calls in steps of 0.01
 * seconds, so lengths and positions can be checked without waiting. One test opens a player that
 * is not silent and polls it until real playback has advanced. PatchFolder owns the files and
 * deletes them at the end.
 */
using System.Runtime.InteropServices;
using Engine.Sound;

namespace EngineTests;

/// <summary>Playing without a sound card, as tests and the headless game do.</summary>
public sealed class SoundsTests : IDisposable
{
    readonly PatchFolder _folder = new();
    readonly List<string> _log = [];
    readonly Sounds _sounds;

    public SoundsTests()
    {
        // Each knock lasts half a second. After that, its reverb dies away.
        _folder.Write("sounds/knock.json", """{ "tones": [ { "voice": "sine", "attack": 0.1, "ring": 0.4 } ] }""");
        _folder.Write("sounds/clack.json", """{ "tones": [ { "voice": "noise", "attack": 0.1, "ring": 0.4 } ] }""");
        _folder.Write("sounds/base/ticking.json", """{ "rest": 0.2 }""");
        // The rest of 0.2 seconds comes from the base patch, which is looked up by name in
        // sounds/base.
        _folder.Write("sounds/tick.json", """{ "base": "ticking", "tones": [ { "voice": "bell", "notes": "D6", "ring": 0.05 } ] }""");
        _folder.Write("music/song.json", """
            { "tempo": 120, "play": "A", "tones": { "bass": { "voice": "sine", "notes": "1 - 5 -" } }, "sections": { "A": { "chords": "D" } } }
            """);
        _sounds = new Sounds(_folder.Path, _log.Add, silent: true);
    }

    public void Dispose()
    {
        _sounds.Dispose();
        _folder.Dispose();
    }

    /// <summary>
    /// The tone's 0.5 seconds and 0.4 seconds of reverb make 0.9. The checks at 0.8 and 0.95
    /// seconds enclose that end. At pitch 2 the same sound takes 0.45 seconds, so it must be over
    /// after 0.5.
    /// </summary>
    [Fact]
    public void ASourcePlaysAsLongAsItsSoundAndFasterWhenHigher()
    {
        Assert.Equal(0.9f, _sounds.Seconds("knock"), 3);
        var source = _sounds.NewSource();
        source.Clip = "knock";
        source.Play();
        Pass(0.8f);
        Assert.True(source.IsPlaying);
        Pass(0.15f);
        Assert.False(source.IsPlaying);

        source.Pitch = 2;
        source.Play();
        Pass(0.5f);
        Assert.False(source.IsPlaying);
    }

    /// <summary>
    /// Four beats at tempo 120 last 2 seconds, so after 2.5 seconds the loop stands at 0.5. The
    /// second spent paused must not count, and half a second after resuming the time is 1.
    /// </summary>
    [Fact]
    public void MusicLoopsAndResumesWhereItWasPaused()
    {
        var music = _sounds.NewSource();
        music.Clip = "song";
        music.Loop = true;
        music.Play();
        Pass(2.5f);
        Assert.Equal(0.5f, music.Time, 2);
        music.Pause();
        Pass(1);
        Assert.False(music.IsPlaying);
        Assert.Equal(0.5f, music.Time, 2);
        music.Resume();
        Pass(0.5f);
        Assert.True(music.IsPlaying);
        Assert.Equal(1f, music.Time, 2);
        music.Stop();
        Assert.False(music.IsPlaying);
    }

    [Fact]
    public void MusicNotHeardForLongGivesItsMemoryBackAndCanBeHeardAgain()
    {
        // Uses a silent sound card. OpenAL reads this variable from the C runtime, where Environment.SetEnvironmentVariable has no effect.
        SetVariable("ALSOFT_DRIVERS", "null", 1);
        string song = File.ReadAllText(Path.Combine(_folder.Path, "music/song.json"));
        string[] names = ["first", "second", "third"];
        foreach (string name in names) _folder.Write($"music/{name}.json", song);
        using var sounds = new Sounds(_folder.Path, _log.Add);
        var source = sounds.NewSource();

        // Starts a song on the shared source and updates until it has really played for 0.3
        // seconds. The assertion fails if that takes longer than ten seconds.
        void Hear(string name)
        {
            source.Clip = name;
            source.Play();
            Assert.True(SpinWait.SpinUntil(() =>
            {
                sounds.Update(0.01f);
                return source.Time > 0.3f;
            }, 10_000));
        }

        foreach (string name in names) Hear(name);
        // Two songs stay made. Hearing the third drops the first, and hearing the first again
        // drops the second, which by then was heard longest ago.
        Assert.Equal([false, true, true], names.Select(name => sounds.Find(name)!.IsMade));
        Hear("first");
        Assert.Equal([true, false, true], names.Select(name => sounds.Find(name)!.IsMade));
        Assert.Empty(_log);
    }

    [DllImport("libc", EntryPoint = "setenv")]
    static extern int SetVariable(string name, string value, int replace);

    /// <summary>
    /// The 40 plays are 0.05 seconds apart and so cover 2 seconds. A rest of 0.2 allows one in four
    /// to be heard, which makes 10. If rounding pushes each one a step further, it is one in five,
    /// which makes 8. A play that comes too early is still listed, with a share of 0.
    /// </summary>
    [Fact]
    public void ASoundThatNeedsARestIsNotHeardManyTimesASecond()
    {
        int heard = 0;
        for (int i = 0; i < 40; i++)
        {
            _sounds.Play("tick");
            if (_sounds.Playing[^1].Share > 0) heard++;
            Pass(0.05f);
        }
        Assert.InRange(heard, 8, 10);
    }

    [Fact]
    public void OnlyWrittenNotesOfBellsAndStringsAreTuned() =>
        Assert.Equal((true, false, false), (_sounds.IsTuned("tick"), _sounds.IsTuned("knock"), _sounds.IsTuned("clack")));

    [Fact]
    public void AMissingSoundIsLoggedOnceAndStaysSilent()
    {
        for (int i = 0; i < 3; i++) _sounds.Play("nothing");
        Pass(0.1f);
        Assert.Contains("nothing", Assert.Single(_log));
        Assert.False(_sounds.Has("nothing"));
        Assert.Equal(0, _sounds.Seconds("nothing"));
    }

    [Fact]
    public void PlayingAllocatesNothing()
    {
        void Fight()
        {
            for (int frame = 0; frame < 300; frame++)
            {
                _sounds.Play("knock", 0.9f, 1.05f);
                _sounds.Play("clack");
                _sounds.Update(1 / 60f);
            }
        }
        // The first run lets everything that is created on first use come into being, so that the
        // second measures only steady playing. Its 300 frames last 5 seconds, long enough for
        // sounds to end and be replaced.
        Fight();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Fight();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>
    /// Rows and columns count from 1, and a bad word is located at its first letter, not at its
    /// quote: in the second case the t of tuba is the 15th character of row 2. In the last case
    /// column 17 is the bar line that closes the measure after 3 steps.
    /// </summary>
    [Theory]
    [InlineData("sounds", """{ "tones": [ { "voice": "sine" ] }""", 1, 32, "']'")]
    [InlineData("sounds", "{ \"tones\": [\n  { \"voice\": \"tuba\" } ] }", 2, 15, "'tuba' is no voice")]
    [InlineData("sounds", "{\n  \"loud\": 3 }", 2, 10, "loud")]
    [InlineData("sounds", "{ \"tones\": [\n  { \"voice\": \"sine\", \"notes\": \"C4 H5\" } ] }", 2, 35, "'H5' is no note")]
    [InlineData("sounds", "{ \"tones\": [\n  { \"voice\": \"sine\", \"notes\": [\"C4 -\",\n  \". - C4\"] } ] }", 3, 6, "there is none")]
    [InlineData("sounds", "{\n  \"base\": \"lost\" }", 2, 12, "lost.json")]
    [InlineData("music", "{ \"tempo\": 90, \"tones\": {}, \"sections\": {},\n\"play\": \"A\" }", 2, 10, "no section 'A'")]
    [InlineData("music", "{ \"tempo\": 90, \"play\": \"A\", \"tones\": { \"a\": { \"voice\": \"sine\" } }, \"sections\": { \"A\": {\n\"chords\": \"D | Dx\" } } }",
        2, 16, "'Dx' is no chord")]
    [InlineData("music", "{ \"tempo\": 90, \"play\": \"A\", \"tones\": { \"a\": { \"voice\": \"sine\",\n\"notes\": \"1 . . | 5\" } }, \"sections\": { \"A\": { \"chords\": \"D\" } } }",
        2, 17, "3 steps instead of 8")]
    public void ABrokenPatchIsNamedWithItsPlaceAndTheOthersPlay(string kind, string patch, int row, int column, string problem)
    {
        _folder.Write($"{kind}/broken.json", patch);
        // The broken patch is already in the folder when this player opens it. The log is read
        // after an update, so a message that was repeated there would fail the check for a single
        // one.
        using var sounds = new Sounds(_folder.Path, _log.Add, silent: true);
        Assert.Equal(0, sounds.Seconds("broken"));
        Assert.True(sounds.Has("knock"));
        sounds.Update(0);
        string message = Assert.Single(_log);
        Assert.Contains($"broken.json, row {row}, column {column}:", message);
        Assert.Contains(problem, message);
    }

    void Pass(float seconds)
    {
        // The margin of 0.001 absorbs rounding in the sum. Without it, a sum that ends just below
        // the target would add one step too many. Pass(0.05f) makes 5 updates.
        for (float passed = 0f; passed < seconds - 0.001f; passed += 0.01f) _sounds.Update(0.01f);
    }
}

/// <summary>A folder of patches that lasts for one test.</summary>
sealed class PatchFolder : IDisposable
{
    public PatchFolder()
    {
        Directory.CreateDirectory(System.IO.Path.Combine(Path, "sounds", "base"));
        Directory.CreateDirectory(System.IO.Path.Combine(Path, "music"));
    }

    /// <summary>
    /// The initializer runs before the constructor's body, which already needs the path. Because
    /// this property hides the class of the same name, the code here writes System.IO.Path in full.
    /// </summary>
    public string Path { get; } = Directory.CreateTempSubdirectory("sounds").FullName;

    public void Write(string file, string patch) => File.WriteAllText(System.IO.Path.Combine(Path, file), patch);

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
