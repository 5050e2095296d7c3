using System.Text.Json.Serialization;

namespace Engine.Sound;

/// <summary>A sound effect: instruments that play together, each with a few notes.</summary>
sealed class EffectPatch
{
    /// <summary>Another patch, in the folder <c>base</c>, whose instruments play along.</summary>
    public Name? Base { get; init; }
    /// <summary>Semitones by which the instruments of the base are moved.</summary>
    public float Pitch { get; init; }
    /// <summary>Factor on the common loudness of all effects. Below 1 for sounds that are heard all the time.</summary>
    public float Volume { get; init; } = 1;
    /// <summary>Seconds for which the sound is not played again, for events that happen many times a second.</summary>
    public float Rest { get; init; }
    /// <summary>Seconds for each step of the notes.</summary>
    public float Step { get; init; } = 0.1f;
    public Tone[] Tones { get; init; } = [];
}

/// <summary>A piece of music that is repeated for ever.</summary>
sealed class MusicPatch
{
    /// <summary>Quarter notes per minute. A step is an eighth note.</summary>
    public required float Tempo { get; init; }
    /// <summary>Steps in a bar.</summary>
    public int Bar { get; init; } = 8;
    public float Volume { get; init; } = 1;
    public required Dictionary<string, Tone> Tones { get; init; }
    public required Dictionary<string, Section> Sections { get; init; }
    /// <summary>Names of the sections in the order in which they are played.</summary>
    public required Name Play { get; init; }

    public sealed class Section
    {
        /// <summary>The section from which this one takes everything that it lacks.</summary>
        public Name? Like { get; init; }
        /// <summary>Chords, with bar lines between the bars. The chords of a bar share it equally.</summary>
        [JsonConverter(typeof(ChordsConverter))]
        public Chord[][]? Chords { get; init; }
        /// <summary>Notes that an instrument plays in this section instead of its own. If shorter than the section, they are repeated.</summary>
        public Dictionary<string, Notes> Notes { get; init; } = [];
    }
}
