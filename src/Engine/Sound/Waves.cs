using System.Collections.Concurrent;

namespace Engine.Sound;

/// <summary>One period of each steady voice, with only the overtones that the sample rate can play.</summary>
static class Waves
{
    public const int Bits = 11, Size = 1 << Bits;

    /// <summary>Numbers of overtones to choose from. More would sound harsh.</summary>
    static readonly int[] s_overtones = [24, 16, 10, 6, 4, 2, 1];

    static readonly float[] s_reed = [1, 0.75f, 0.5f, 0.55f, 0.3f, 0.28f, 0.16f, 0.14f, 0.08f, 0.07f, 0.04f, 0.03f];
    static readonly ConcurrentDictionary<(Voice, int), float[]> s_waves = new();

    /// <summary>Returns a period and one more sample, so that a reader may always look one ahead.</summary>
    public static float[] Of(Voice voice, float hertz)
    {
        int fitting = 1;
        if (voice != Voice.Sine) fitting = Array.Find(s_overtones, count => count == 1 || count * hertz < Synth.Rate * 0.45f);
        return s_waves.GetOrAdd((voice, fitting), static key => Make(key.Item1, key.Item2));
    }

    static float[] Make(Voice voice, int overtones)
    {
        float[] sine = new float[Size];
        for (int i = 0; i < Size; i++) sine[i] = MathF.Sin(MathF.Tau * i / Size);
        float[] wave = new float[Size + 1];
        float power = 0f;
        for (int n = 1; n <= overtones; n++)
        {
            float share = Share(voice, n);
            power += share * share;
            if (share == 0) continue;
            for (int i = 0; i <= Size; i++) wave[i] += share * sine[n * i % Size];
        }
        // Makes all voices equally loud.
        float scale = 1 / MathF.Sqrt(power);
        foreach (ref float sample in wave.AsSpan()) sample *= scale;
        return wave;
    }

    static float Share(Voice voice, int n) => voice switch
    {
        Voice.Triangle => n % 2 == 0 ? 0 : (n % 4 == 1 ? 1f : -1f) / (n * n),
        Voice.Square => n % 2 == 0 ? 0 : MathF.Exp(-n * 0.06f) / n,
        Voice.Saw => MathF.Exp(-n * 0.06f) / n,
        Voice.Reed => n <= s_reed.Length ? s_reed[n - 1] : 0,
        _ => n == 1 ? 1 : 0,
    };
}
