/*
 * Works out when, how high and how loud each note of a patch sounds, in seconds and semitones.
 * There are two ways in: one Of follows an effect through its chain of bases, the other lays the
 * sections of a piece of music end to end and fits each instrument's line to the chords. Both
 * collect notes in a list and hand it to the private constructor, which checks the whole before a
 * Score exists. Mistakes are thrown as PatchException, so Of should run inside PatchReader.Read,
 * which adds the file and the row.
 */
namespace Engine.Sound;

/// <summary>All notes of a patch, with their times.</summary>
sealed class Score
{
    /// <summary>Seconds of reverb after the last note of an effect.</summary>
    public const float Tail = 0.4f;

    const float LongestSeconds = 300;

    /// <summary>
    /// Held and Start are in seconds, Loud is a factor. Pitch is a float because a base may be
    /// moved by a fraction of a semitone.
    /// </summary>
    public readonly record struct Note(Tone Tone, float Pitch, float Held, float Start, float Loud);

    Score(List<Note> notes, float seconds, float volume, bool loops)
    {
        if (notes.Count == 0) throw new PatchException(0, "nothing in this patch makes a sound");
        // The comparisons are negated so that NaN, which fails each of them, is refused too.
        if (!(seconds <= LongestSeconds) || notes.Exists(note => !(note.Start >= 0 && note.Tone is { Attack: >= 0, Ring: >= 0, Release: >= 0 })))
            throw new PatchException(0, $"times must not be negative, and all together at most {LongestSeconds} seconds");
        (Notes, Seconds, Volume, Loops) = (notes, seconds, volume, loops);
        // One such note is enough, but only the first word of its tone's own notes is looked at. A
        // tone without notes does not count.
        IsTuned = notes.Exists(note => note.Tone is { Voice: Voice.Bell or Voice.Pluck, Notes.Words: [{ Kind: Sound.Notes.Kind.Pitches }, ..] });
    }

    /// <summary>
    /// In the order of writing, part by part or section by section and tone by tone, so not sorted
    /// by start.
    /// </summary>
    public IReadOnlyList<Note> Notes { get; }
    /// <summary>
    /// For effects this includes the Tail; for music it is exactly the length of the steps, so that
    /// the repetition stays in time.
    /// </summary>
    public float Seconds { get; }
    public float Volume { get; }
    /// <summary>Seconds for which the sound is not played again.</summary>
    public float Rest { get; private init; }
    public bool Loops { get; }
    /// <summary>Whether bells or strings play written notes, which must be in tune with the music.</summary>
    public bool IsTuned { get; }

    public static Score Of(EffectPatch patch, Func<Name, EffectPatch> other)
    {
        var notes = new List<Note>();
        float rest = 0f;
        // The right side is evaluated before part changes, so each patch moves its base, not
        // itself. If a patch has pitch 3 and its base pitch 2, the base sounds 3 higher and the
        // base of that 5 higher.
        for (var (part, pitch) = (patch, 0f); ; (part, pitch) = (other(part.Base), pitch + part.Pitch))
        {
            // The longest rest in the chain wins, whereas the volume comes from the first patch
            // alone.
            rest = Math.Max(rest, part.Rest);
            foreach (var tone in part.Tones)
            {
                foreach (var word in (tone.Notes ?? Sound.Notes.Strike).Words)
                {
                    int[] pitches = word.Kind switch
                    {
                        Sound.Notes.Kind.Pitches => word.Pitches,
                        Sound.Notes.Kind.Strike => [tone.Note],
                        _ => throw new PatchException(tone.Notes!.Offset, "'*' and degrees such as 1 need chords, which only music has"),
                    };
                    foreach (int one in pitches)
                        notes.Add(new(tone, one + pitch, word.Held * part.Step, tone.At + word.Step * part.Step, 1));
                }
            }
            if (part.Base is null) break;
        }
        // An early long note may outlast the last one, so all ends are compared. DefaultIfEmpty
        // keeps Max from throwing on an empty list, which the constructor then reports.
        float end = notes.Select(note => note.Start + note.Tone.Seconds(note.Held)).DefaultIfEmpty().Max();
        return new(notes, end + Tail, patch.Volume, loops: false) { Rest = rest };
    }

    public static Score Of(MusicPatch patch)
    {
        if (patch.Tempo <= 0 || patch.Bar <= 0) throw new PatchException(0, "tempo and bar must be above 0");
        var notes = new List<Note>();
        // An eighth note is half of 60 / Tempo seconds: at tempo 120, a step lasts 0.25 s.
        float step = 30 / patch.Tempo;
        int start = 0;
        foreach (var (name, place) in Sound.Notes.Split(patch.Play.Text))
        {
            var section = Find(patch, new(name, patch.Play.Offset + place));
            var chords = Inherited(patch, section, one => one.Chords)
                ?? throw new PatchException(patch.Play.Offset + place, $"section '{name}' has no chords");
            int steps = chords.Length * patch.Bar;
            // The loop below goes through the tones, so a misspelt instrument would otherwise be
            // passed over in silence.
            foreach (var named in section.Notes.Where(line => !patch.Tones.ContainsKey(line.Key)))
                throw new PatchException(named.Value.Offset, $"there is no instrument '{named.Key}' among the tones");
            foreach (var (instrument, tone) in patch.Tones)
            {
                // The section's own line comes first, then those along Like, then the tone's.
                // Without any, the instrument is silent here, unlike in effects, where it is
                // struck once.
                var line = Inherited(patch, section, one => one.Notes.GetValueOrDefault(instrument)) ?? tone.Notes;
                if (line is null) continue;
                CheckBars(line, patch.Bar);
                // The last repetition is cut at the end of the section: a line of 16 steps in a
                // section of 24 starts again at 16, and only its words before step 8 are written.
                for (int turn = 0; turn < steps; turn += line.Steps)
                    foreach (var word in line.Words)
                        if (turn + word.Step < steps) Write(notes, tone, word, turn + word.Step, start, step, chords, patch.Bar);
            }
            start += steps;
        }
        return new(notes, start * step, patch.Volume, loops: true);
    }

    static void Write(List<Note> notes, Tone tone, Notes.Word word, int at, int start, float step, Chord[][] chords, int bar)
    {
        int within = at % bar;
        // Integer division shares out the bar. With 8 steps and 3 chords, steps 0 to 2 get the
        // first, 3 to 5 the second, 6 and 7 the third.
        var chord = chords[at / bar][within * chords[at / bar].Length / bar];
        int[] pitches = word.Kind switch
        {
            Sound.Notes.Kind.Pitches => word.Pitches,
            Sound.Notes.Kind.Strike => [tone.Note],
            Sound.Notes.Kind.Degree => [chord.Degree(word.Degree, tone.Note)],
            _ => chord.Close(tone.Note),
        };
        // As if played by hand, notes on the beat are louder, most are a little late, and those of a chord start one after the other.
        float loud = within == 0 ? 1 : within % 2 == 0 ? 0.9f : 0.8f;
        // The delay follows a fixed pattern, not chance: steps 0 to 4 are 0, 3, 6, 1.5 and 4.5 ms
        // late, then it repeats. The same patch thus gives the same score.
        float late = tone.At + (start + at) * 7 % 5 * 0.0015f;
        for (int i = 0; i < pitches.Length; i++)
            notes.Add(new(tone, pitches[i], word.Held * step, (start + at) * step + late + i * 0.012f, loud));
    }

    static MusicPatch.Section Find(MusicPatch patch, Name name) => patch.Sections.GetValueOrDefault(name.Text)
        ?? throw new PatchException(name.Offset, $"there is no section '{name.Text}'");

    static T? Inherited<T>(MusicPatch patch, MusicPatch.Section section, Func<MusicPatch.Section, T?> member) where T : class
    {
        for (int depth = 0; ; depth++)
        {
            if (member(section) is { } found) return found;
            if (section.Like is null) return null;
            // A chain without a circle has at most Count sections, so a further link after Count
            // steps proves that one came twice.
            if (depth == patch.Sections.Count) throw new PatchException(section.Like.Offset, "these sections refer to each other in a circle");
            section = Find(patch, section.Like);
        }
    }

    /// <summary>Throws if a bar has a wrong number of steps. A line without bar lines may be shorter if its repetitions fill the bar.</summary>
    static void CheckBars(Notes line, int bar)
    {
        // In a bar of 8, a line of 4 steps passes here. One of 16 needs bar lines, or it counts as
        // a single bar that is too long.
        if (line.Bars.Count == 0 && bar % line.Steps == 0) return;
        int from = 0;
        foreach (var (step, offset) in line.Bars.Append((line.Steps, line.Offset)))
        {
            // An empty bar is allowed, so a line may end with a bar line: with lines at 8 and 16
            // of 16 steps, the lengths are 8, 8 and 0.
            if (step - from != bar && step != from) throw new PatchException(offset, $"this bar has {step - from} steps instead of {bar}");
            from = step;
        }
    }
}
