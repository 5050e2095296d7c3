using System.Text.Json.Serialization;

namespace Engine.Sound;

/// <summary>A sound effect: instruments that each play a few notes together.</summary>
sealed class EffectPatch
{
    /// <summary>Another patch, in the folder <c>base</c>, whose instruments play along.</summary>
    public Name? Base { get; init; }
    /// <summary>Semitones by which the instruments of the base are moved.</summary>
    public float Pitch { get; init; }
    /// <summary>Share of the common loudness, for sounds that are heard all the time.</summary>
    public float Volume { get; init; } = 1;
    /// <summary>Seconds in which the sound is not played again, for things that happen many times a second. The base may ask for more.</summary>
    public float Rest { get; init; }
    /// <summary>Seconds a step.</summary>
    public float Step { get; init; } = 0.1f;
    public Tone[] Tones { get; init; } = [];
}

/// <summary>A piece of music that goes round for ever.</summary>
sealed class MusicPatch
{
    /// <summary>Quarters a minute; a step is an eighth.</summary>
    public required float Tempo { get; init; }
    /// <summary>Steps a bar.</summary>
    public int Bar { get; init; } = 8;
    public float Volume { get; init; } = 1;
    public required Dictionary<string, Tone> Tones { get; init; }
    public required Dictionary<string, Section> Sections { get; init; }
    /// <summary>The names of the sections in the order in which they are played.</summary>
    public required Name Play { get; init; }

    public sealed class Section
    {
        /// <summary>The section that this one varies, and from which it takes everything that it lacks itself.</summary>
        public Name? Like { get; init; }
        /// <summary>Chords between bar lines; those of one bar share it evenly.</summary>
        [JsonConverter(typeof(ChordsConverter))]
        public Chord[][]? Chords { get; init; }
        /// <summary>Notes that an instrument plays instead of its own. A shorter line is repeated.</summary>
        public Dictionary<string, Notes> Notes { get; init; } = [];
    }
}
