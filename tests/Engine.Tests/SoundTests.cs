/*
 * Renders the game's effects and music to samples and measures them: silence at the edges, clicks,
 * loudness, the seam of a loop and clipping of a mix. Content renders them once, and the tests
 * share its arrays, so a test that mixes has to work on a copy. Sounds that need a special score
 * are written to a PatchFolder or played straight from Synth. The helpers at the end do the
 * measuring, on stereo samples that alternate between left and right.
 */
using System.Runtime.InteropServices;
using Engine.Sound;

namespace EngineTests;

/// <summary>Measures the game's own sounds and music.</summary>
public sealed class SoundTests(SoundTests.Content content) : IClassFixture<SoundTests.Content>
{
    /// <summary>
    /// Frames in a second. A stereo array has two values for each frame, so a second of it is 2 *
    /// Rate values long.
    /// </summary>
    const int Rate = 44100;

    /// <summary>All sounds of the game, as left and right samples from -1 to 1.</summary>
    public sealed class Content
    {
        public static readonly string Folder = Path.Combine(Root(AppContext.BaseDirectory), "content");

        public Dictionary<string, float[]> Effects { get; } = Make("sounds");
        public Dictionary<string, float[]> Music { get; } = Make("music");

        public static float[] Samples(Sounds sounds, string name)
        {
            // The mix arrives as bytes of 16-bit samples. Dividing by 32768 maps the lowest value
            // to exactly -1 and the highest to just below 1.
            short[] samples = MemoryMarshal.Cast<byte, short>(Mix.Play(sounds.Find(name)!.Score)).ToArray();
            return Array.ConvertAll(samples, sample => sample / 32768f);
        }

        static Dictionary<string, float[]> Make(string folder)
        {
            // A message from Sounds counts as a failure, so a faulty patch is noticed while the
            // content is made.
            using var sounds = new Sounds(Folder, message => Assert.Fail(message), silent: true);
            var made = Directory.GetFiles(Path.Combine(Folder, folder), "*.json").Select(file => Path.GetFileNameWithoutExtension(file)!)
                .AsParallel().ToDictionary(name => name, name => Samples(sounds, name));
            sounds.Update(0);
            return made;
        }

        /// <summary>
        /// Climbs from the folder of the test assembly until it finds content/sounds. The tests
        /// therefore have to run somewhere below the folder that holds the content; otherwise the
        /// climb ends in an exception at the root of the drive.
        /// </summary>
        static string Root(string folder) =>
            Directory.Exists(Path.Combine(folder, "content", "sounds")) ? folder : Root(Path.GetDirectoryName(folder)!);
    }

    [Fact]
    public void EffectsBeginAndEndInSilence() => Assert.All(content.Effects, effect =>
    {
        // 44 values are 22 stereo frames, about half a millisecond.
        int edge = Rate / 1000;
        Assert.InRange(Peak(effect.Value.AsSpan(0, 4)), 0, 0.01f);
        Assert.InRange(Peak(effect.Value.AsSpan(effect.Value.Length - edge)), 0, 0.001f);
    });

    [Fact]
    public void APluckedStringDoesNotClick()
    {
        float[] sound = Synth.Play(new Tone { Voice = Voice.Pluck, Ring = 1 }, note: 45, held: 0);
        // Note 45 sounds at 110 Hz, so one turn of its wave takes 44100 / 110 = 400 samples.
        int turn = Rate / 110;
        // Measures how sharply the wave bends between neighbouring samples, where a click would
        // stand out. The first turn, with the pluck itself, is left out and the next 20 are
        // checked.
        Assert.InRange(Enumerable.Range(turn, 20 * turn).Max(i => Math.Abs(sound[i - 1] - 2 * sound[i] + sound[i + 1])), 0, 0.05f);
    }

    [Fact]
    public void EffectsAreEquallyLoudAndMusicStaysBelow()
    {
        var effects = content.Effects.ToDictionary(effect => effect.Key, effect => Loudest(effect.Value));
        var (softest, loudest) = (effects.MinBy(effect => effect.Value), effects.MaxBy(effect => effect.Value));
        // Effects are compared by their loudest tenth of a second, so their length does not
        // matter. Music is measured over its whole length and has to lie 6 to 14 decibels below
        // the mean of the effects.
        Assert.True(loudest.Value - softest.Value < 6, $"{softest} and {loudest} are too far apart");
        double usual = effects.Values.Average();
        Assert.All(content.Music, music => Assert.InRange(Average(music.Value), usual - 14, usual - 6));
    }

    [Fact]
    public void MusicGoesRoundWithoutASeam() => Assert.All(content.Music, music =>
    {
        float[] samples = music.Value;
        Assert.True(samples.Length / 2 / Rate >= 60, "repeats within a minute");
        // Where the music starts again, its wave goes on as smoothly as right before and after.
        float usual = 0f;
        // Takes the sharpest bend within a twentieth of a second on either side of the seam.
        // Starting at 1 keeps the seam itself out of the measure.
        for (int i = 1; i < Rate / 20; i++)
            usual = Math.Max(usual, Math.Max(Bend(samples, i), Bend(samples, samples.Length / 2 - 1 - i)));
        // Frames 0 and -1 are the two whose neighbours lie across the seam.
        Assert.InRange(Math.Max(Bend(samples, 0), Bend(samples, -1)), 0, usual * 1.2f);
    });

    [Fact]
    public void ANoteAtTheEndOfALoopRingsOnAtItsStart()
    {
        using var folder = new PatchFolder();
        folder.Write("music/round.json", """
            { "tempo": 120, "play": "A", "tones": { "bell": { "voice": "bell", "ring": 2 } },
              "sections": { "A": { "chords": "D", "notes": { "bell": ". . . . . . . D5" } } } }
            """);
        using var sounds = new Sounds(folder.Path, message => Assert.Fail(message), silent: true);
        float[] samples = Content.Samples(sounds, "round");
        // Four beats at tempo 120 last 2 seconds. The loop must be exactly that long and not grow
        // by the bell's ring.
        Assert.Equal(2 * Rate * 2, samples.Length);
        Assert.True(Peak(samples.AsSpan(0, Rate / 10)) > 0.1f);
        // The note is the last of eight steps and starts at 1.75 seconds. Index 3.4 * Rate is 1.7
        // seconds in stereo, just before it, where the ring carried over from the last round must
        // have faded.
        Assert.InRange(Peak(samples.AsSpan((int)(3.4f * Rate), Rate / 100)), 0, 0.05f);
    }

    [Fact]
    public void APatchAlwaysSoundsTheSame()
    {
        using var sounds = new Sounds(Content.Folder, message => Assert.Fail(message), silent: true);
        // Compares sample by sample with what the fixture rendered, so even noise in a voice has
        // to be repeatable.
        Assert.Equal(content.Effects["skill_9"], Content.Samples(sounds, "skill_9"));
        Assert.Equal(content.Music["bgm_prologue"], Content.Samples(sounds, "bgm_prologue"));
    }

    [Theory]
    [InlineData(1, 0), InlineData(2, 0), InlineData(3, 0), InlineData(4, 0.02f), InlineData(5, 0.02f), InlineData(6, 0.1f)]
    public void ManyEffectsOverMusicDoNotClip(int seed, float gap)
    {
        using var sounds = new Sounds(Content.Folder, message => Assert.Fail(message), silent: true);
        string[] names = content.Effects.Keys.Order().ToArray();
        new Random(seed).Shuffle(names);
        // Copies ten seconds of music from second 20 on; ToArray keeps the shared samples
        // unchanged.
        float[] mixed = content.Music["bgm_boss_stage"].AsSpan(Rate * 40, Rate * 20).ToArray();
        for (int i = 0; i < 40; i++)
        {
            // Each sound is played twice at the same time, which must be as loud as once.
            sounds.Play(names[i / 2]);
            float[] samples = content.Effects[names[i / 2]];
            // Both plays of a pair start at the same frame. Doubling after the cast keeps the
            // index even, so left stays left: with a gap of 0.1 the last pair starts at 1.9
            // seconds, index 167580.
            int start = (int)(i / 2 * gap * Rate) * 2;
            // Share is read right after Play, while the newest sound is the last in Playing.
            for (int at = 0; at < samples.Length; at++) mixed[start + at] += samples[at] * sounds.Playing[^1].Share;
            if (i % 2 > 0) sounds.Update(gap);
        }
        // The lower bound makes sure that clipping is not avoided by turning everything down to
        // almost nothing.
        Assert.InRange(Peak(mixed), 0.3f, 1);
    }

    static float Peak(ReadOnlySpan<float> samples)
    {
        float peak = 0f;
        foreach (float sample in samples) peak = Math.Max(peak, Math.Abs(sample));
        return peak;
    }

    /// <summary>Returns how sharply the wave of the left channel turns at a frame. After the last frame comes the first.</summary>
    static float Bend(float[] samples, int frame)
    {
        // Adding the length before the remainder makes negative frames count from the end: frame
        // -1 is index Length - 2, and the frame after the last is index 0.
        float At(int i) => samples[(i * 2 + samples.Length) % samples.Length];
        return Math.Abs(At(frame - 1) - 2 * At(frame) + At(frame + 1));
    }

    /// <summary>Returns the decibels of the loudest tenth of a second.</summary>
    static double Loudest(float[] samples)
    {
        int window = Rate / 10 * 2;
        // The window of 8820 values moves on by 441, about 5 milliseconds. A sound needs at least
        // 21 such steps, or there is no window to take the maximum of.
        return Enumerable.Range(0, samples.Length / 441 - window / 441).Max(i => Average(samples.AsSpan(i * 441, window)));
    }

    static double Average(ReadOnlySpan<float> samples)
    {
        double power = 0.0;
        foreach (float sample in samples) power += sample * sample;
        // The mean power in decibels, where 0 is a constant sample of 1 and a constant 0.1 gives
        // -20. Pure silence gives minus infinity.
        return 10 * Math.Log10(power / samples.Length);
    }
}
