using System.Text.Json.Serialization;

namespace Engine.Sound;

[JsonConverter(typeof(VoiceConverter))]
enum Voice { Sine, Triangle, Square, Saw, Reed, Noise, Pluck, Bell }

/// <summary>One instrument of a patch. Times are in seconds, pitches in semitones, filters in hertz.</summary>
sealed class Tone
{
    public required Voice Voice { get; init; }
    public float Volume { get; init; } = 1;
    /// <summary>Place between left (-1) and right (1).</summary>
    public float Pan { get; init; }
    /// <summary>Share of the sound that goes into the reverb.</summary>
    public float Room { get; init; } = 0.2f;

    /// <summary>The note that an <c>x</c> plays, and the lowest that chords may use.</summary>
    [JsonConverter(typeof(NoteConverter))]
    public int Note { get; init; } = 60;
    /// <summary>The notes to play. If null, the instrument strikes once in an effect; in music, it plays only in sections that name it.</summary>
    public Notes? Notes { get; init; }
    /// <summary>Seconds by which the notes start later than written.</summary>
    public float At { get; init; }

    public float Attack { get; init; } = 0.004f;
    /// <summary>Seconds in which a struck sound dies away; 0 for a sound that is held.</summary>
    public float Ring { get; init; }
    /// <summary>Seconds that a held note takes to end.</summary>
    public float Release { get; init; } = 0.06f;

    /// <summary>Semitones above the written note, as a curve over <see cref="BendTime"/> seconds; if that is 0, over the whole note.</summary>
    public Curve Bend { get; init; } = Curve.Zero;
    public float BendTime { get; init; }
    public float Vibrato { get; init; }
    /// <summary>Semitones between two voices; 0 for a single voice.</summary>
    public float Detune { get; init; }

    public Curve? Lowpass { get; init; }
    public Curve? Highpass { get; init; }
    public Curve? Band { get; init; }
    /// <summary>Narrowness of the band: 0.7 is wide, and 8 whistles.</summary>
    public float Narrow { get; init; } = 0.9f;

    /// <summary>For a bell: frequency of the sine that colours it, as a multiple of the note's own.</summary>
    public float Ratio { get; init; } = 4;
    /// <summary>For a bell: strength of the sine that colours it.</summary>
    public float Depth { get; init; } = 1;

    /// <summary>Seconds until a note that is held this long has died away.</summary>
    public float Seconds(float held) => Ring > 0 ? Attack + Ring : Math.Max(held, Attack) + Release;
}

/// <summary>A value that changes over a note: points at even distances, with straight lines between them.</summary>
[JsonConverter(typeof(CurveConverter))]
sealed class Curve(params float[] points)
{
    public static readonly Curve Zero = new(0);

    public float At(float part)
    {
        float place = Math.Clamp(part, 0, 1) * (points.Length - 1);
        int index = Math.Min((int)place, points.Length - 2);
        return index < 0 ? points[0] : points[index] + (points[index + 1] - points[index]) * (place - index);
    }
}
