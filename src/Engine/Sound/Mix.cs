using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Sound;

/// <summary>Turns a score into samples for the sound card: 16 bits, left and right in turn.</summary>
static class Mix
{
    /// <summary>Frames (pairs of samples) until the reverb of a sound has died away.</summary>
    const int Echo = Synth.Rate * 2;
    const int Block = 4096;

    /// <summary>Loudness of all effects, and their highest allowed peak.</summary>
    const float Loudness = 0.11f, Peak = 0.5f;

    readonly record struct Placed(float[] Sound, int Start, float Left, float Right, float Room);

    public static byte[] Play(Score score)
    {
        byte[] samples = new byte[(int)(score.Seconds * Synth.Rate) * 4];
        if (score.Loops) PlayRound(Place(score), samples, score.Volume);
        else PlayOnce(Place(score), samples, score.Volume);
        return samples;
    }

    static void PlayOnce(Placed[] notes, Span<byte> samples, float volume)
    {
        int frames = samples.Length / 4;
        float[] sound = new float[frames * 2];
        var room = new Room();
        float[] sent = new float[Block];
        for (int at = 0; at < frames; at += Block)
        {
            int count = Math.Min(Block, frames - at);
            Fill(sound.AsSpan(at * 2, count * 2), sent.AsSpan(0, count), notes, at, room);
        }
        int tail = (int)(Score.Tail * Synth.Rate);
        for (int i = 0; i < tail * 2; i++) sound[^(i + 1)] *= (float)(i / 2) / tail;
        Write(sound, samples, Gain(sound) * volume);
    }

    /// <summary>Mixes slices of the music in parallel. Each starts early, for the reverb of the notes before it.</summary>
    static void PlayRound(Placed[] notes, byte[] samples, float volume)
    {
        const int Slices = 8;
        int frames = samples.Length / 4;
        int slice = frames / Slices + 1;
        Parallel.For(0, Slices, part =>
        {
            var (from, to) = (part * slice, Math.Min(part * slice + slice, frames));
            var room = new Room();
            float[] block = new float[Block * 2];
            float[] sent = new float[Block];
            for (int at = from - Echo; at < to; at += Block)
            {
                Fill(block, sent, notes, at, room, frames);
                int heard = Math.Max(at, from);
                int count = Math.Min(at + Block, to) - heard;
                if (count > 0) Write(block.AsSpan((heard - at) * 2, count * 2), samples.AsSpan(heard * 4), volume);
            }
        });
    }

    static Placed[] Place(Score score)
    {
        // A repeated note is made only once.
        var places = new Dictionary<(Tone, float, float), int>();
        foreach (var note in score.Notes) places.TryAdd((note.Tone, note.Pitch, note.Held), places.Count);
        float[][] sounds = new float[places.Count][];
        // Effects are made in parallel anyway, so each needs only one thread.
        var threads = new ParallelOptions { MaxDegreeOfParallelism = score.Loops ? -1 : 1 };
        Parallel.ForEach(places, threads, one => sounds[one.Value] = Synth.Play(one.Key.Item1, one.Key.Item2, one.Key.Item3));
        return [.. score.Notes.Select(note =>
        {
            var tone = note.Tone;
            float loud = tone.Volume * note.Loud;
            float side = (tone.Pan + 1) * MathF.PI / 4;
            return new Placed(sounds[places[(tone, note.Pitch, note.Held)]], (int)(note.Start * Synth.Rate),
                loud * MathF.Cos(side), loud * MathF.Sin(side), loud * tone.Room);
        })];
    }

    /// <summary>
    /// Mixes the frames from <paramref name="at"/> on. Music repeats after <paramref name="round"/> frames. The input of the reverb is gathered in
    /// <paramref name="sent"/>.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Fill(Span<float> block, Span<float> sent, Placed[] notes, int at, Room room, int round = 0)
    {
        block.Clear();
        sent.Clear();
        foreach (var note in notes)
        {
            Add(block, sent, note, note.Start - at);
            if (round > 0) Add(block, sent, note, note.Start - at - round);
        }
        for (int i = 0; i < sent.Length; i++)
        {
            var (left, right) = room.Next(sent[i]);
            block[i * 2] += left;
            block[i * 2 + 1] += right;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Add(Span<float> block, Span<float> sent, in Placed note, int start)
    {
        int end = Math.Min(start + note.Sound.Length, sent.Length);
        for (int i = Math.Max(start, 0); i < end; i++)
        {
            float sample = note.Sound[i - start];
            block[i * 2] += sample * note.Left;
            block[i * 2 + 1] += sample * note.Right;
            sent[i] += sample * note.Room;
        }
    }

    /// <summary>
    /// Returns the factor that brings an effect to the common loudness. The ear judges short sounds by their loudest moment, and hears bass less.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static float Gain(float[] sound)
    {
        const int Moment = Synth.Rate / 10;
        float loudest = 0, peak = 0, before = 0, power = 0, bass = 0;
        for (int i = 0; i < sound.Length / 2; i++)
        {
            var (left, right) = (sound[i * 2], sound[i * 2 + 1]);
            peak = Math.Max(peak, Math.Max(Math.Abs(left), Math.Abs(right)));
            float middle = (left + right) / 2;
            bass += 0.02f * (middle - bass);
            power += (middle - bass) * (middle - bass);
            if (i % (Moment / 2) > 0) continue;
            loudest = Math.Max(loudest, (before + power) / Moment);
            (before, power) = (power, 0);
        }
        return Math.Min(Loudness / MathF.Sqrt(loudest), Peak / peak);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Write(ReadOnlySpan<float> sound, Span<byte> samples, float gain)
    {
        var written = MemoryMarshal.Cast<byte, short>(samples);
        for (int i = 0; i < sound.Length; i++) written[i] = (short)(Math.Clamp(sound[i] * gain, -1, 1) * short.MaxValue);
    }
}
