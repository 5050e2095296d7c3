using System.Runtime.CompilerServices;

namespace Engine.Sound;

/// <summary>Makes the sound of single notes. Its loops are long, so they are optimised before their first run.</summary>
static class Synth
{
    public const int Rate = 44100;

    /// <summary>Number of samples after which pitch, filter and vibrato are computed again.</summary>
    const int Stride = 32;

    /// <summary>Length of one period of a wave. Places in it are 32-bit numbers, which overflow into the next period.</summary>
    const float Whole = 4294967296f;

    public static float[] Play(Tone tone, float note, float held)
    {
        float[] sound = new float[(int)(tone.Seconds(held) * Rate) + 1];
        switch (tone.Voice)
        {
            case Voice.Noise: Noise(sound); break;
            case Voice.Pluck: Pluck(sound, Hertz(note)); break;
            default: Turn(sound, tone, note); break;
        }
        if (tone.Highpass is { } high) Filter(sound, high, 0.7f, (0, 0, 1));
        if (tone.Band is { } band) Filter(sound, band, tone.Narrow, (0, 1, 0));
        if (tone.Lowpass is { } low) Filter(sound, low, 0.7f, (1, 0, 0));
        Shape(sound, tone, held);
        return sound;
    }

    static float Hertz(float note) => 440 * MathF.Pow(2, (note - 69) / 12);

    /// <summary>Makes steady waves and bells. A bell is a sine, modulated by a second one that dies away sooner.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Turn(float[] sound, Tone tone, float note)
    {
        bool bell = tone.Voice == Voice.Bell;
        float[] wave = Waves.Of(bell ? Voice.Sine : tone.Voice, Hertz(note + Math.Max(0, tone.Bend.At(0))));
        float bendTime = tone.BendTime > 0 ? tone.BendTime * Rate : sound.Length;
        int voices = tone.Detune > 0 ? 2 : 1;
        float loud = voices == 1 ? 1 : 0.7f;
        for (int voice = 0; voice < voices; voice++)
        {
            // The second voice starts elsewhere in its period, or the two would begin as one.
            uint turn = voice == 0 ? 0 : 0x60000000u, shaker = 0;
            float apart = voices == 1 ? 0 : (voice - 0.5f) * tone.Detune;
            for (int start = 0; start < sound.Length; start += Stride)
            {
                float seconds = (float)start / Rate;
                float vibrato = tone.Vibrato * Math.Min(1, seconds * 3) * MathF.Sin(MathF.Tau * 5.2f * seconds);
                float step = Hertz(note + apart + vibrato + tone.Bend.At(start / bendTime)) / Rate;
                var (turnStep, shakerStep) = ((uint)(step * Whole), (uint)(step * tone.Ratio * Whole));
                float depth = bell ? tone.Depth * MathF.Exp(-7f * start / sound.Length) * 0.3f * Whole : 0;
                int end = Math.Min(start + Stride, sound.Length);
                for (int i = start; i < end; i++)
                {
                    uint place = turn;
                    if (bell)
                    {
                        shaker += shakerStep;
                        place += (uint)(long)(depth * Look(wave, shaker));
                    }
                    sound[i] += loud * Look(wave, place);
                    turn += turnStep;
                }
            }
        }
    }

    static float Look(float[] wave, uint turn)
    {
        const int Rest = 32 - Waves.Bits;
        int index = (int)(turn >> Rest);
        return wave[index] + (wave[index + 1] - wave[index]) * ((turn & ((1u << Rest) - 1)) * (1f / (1u << Rest)));
    }

    /// <summary>Makes noise that is the same every time, so that no sound ever changes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Noise(float[] sound)
    {
        uint state = 0x9E3779B9u;
        foreach (ref float sample in sound.AsSpan())
        {
            state ^= state << 13;
            state ^= state >> 17;
            state ^= state << 5;
            sample = (int)state / (float)int.MaxValue;
        }
    }

    /// <summary>Makes the sound of a string that is plucked near its end. It loses brightness in each period.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Pluck(float[] sound, float hertz)
    {
        float length = Rate / Math.Min(hertz, 8000) - 0.5f;
        int whole = (int)(length - 0.2f);
        float rest = length - whole;
        float tune = (1 - rest) / (1 + rest);
        Span<float> line = new float[whole];
        for (int i = 0; i < whole; i++)
        {
            float place = (float)i / whole;
            line[i] = 1.6f * (place < 0.12f ? place / 0.12f : (1 - place) / 0.88f) - 0.8f;
        }
        // The filters start with the string's last value, or a step would click in every period.
        float last = line[^1], lastIn = last, lastOut = last;
        for (int i = 0, at = 0; i < sound.Length; i++, at = at + 1 == whole ? 0 : at + 1)
        {
            float now = line[at];
            sound[i] = now;
            float softer = 0.5f * (now + last) * 0.9985f;
            last = now;
            // This filter delays the string by the fraction of a sample that tunes it.
            lastOut = tune * (softer - lastOut) + lastIn;
            lastIn = softer;
            line[at] = lastOut;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Filter(float[] sound, Curve hertz, float narrow, (float Low, float Middle, float High) kept)
    {
        float first = 0, second = 0;
        float damping = 1 / narrow;
        for (int start = 0; start < sound.Length; start += Stride)
        {
            float g = MathF.Tan(MathF.PI * Math.Clamp(hertz.At((float)start / sound.Length), 20, Rate * 0.45f) / Rate);
            float scale = 1 / (1 + g * (g + damping));
            int end = Math.Min(start + Stride, sound.Length);
            for (int i = start; i < end; i++)
            {
                float high = (sound[i] - first * (g + damping) - second) * scale;
                float middle = first + g * high;
                float low = second + g * middle;
                first = middle + g * high;
                second = low + g * middle;
                sound[i] = low * kept.Low + middle * kept.Middle + high * kept.High;
            }
        }
    }

    /// <summary>Fades the sound in and out.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Shape(float[] sound, Tone tone, float held)
    {
        int attack = (int)(tone.Attack * Rate);
        for (int i = 0; i < Math.Min(attack, sound.Length); i++) sound[i] *= Smooth((float)i / attack);
        if (tone.Ring > 0)
        {
            float left = 1f;
            float fall = MathF.Exp(-4.5f / (sound.Length - attack));
            for (int i = attack; i < sound.Length; i++)
            {
                sound[i] *= left * (sound.Length - i) / (sound.Length - attack);
                left *= fall;
            }
        }
        else
        {
            int end = (int)(Math.Max(held, tone.Attack) * Rate);
            for (int i = end; i < sound.Length; i++) sound[i] *= Smooth((float)(sound.Length - i) / (sound.Length - end));
        }
        sound[^1] = 0;
    }

    static float Smooth(float part) => part * part * (3 - 2 * part);
}
