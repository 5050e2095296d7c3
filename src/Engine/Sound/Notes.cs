using System.Text.Json.Serialization;

namespace Engine.Sound;

/// <summary>
/// A line of notes, with one word for each step: <c>F#5</c> or <c>D4+A4</c> is played, <c>-</c> holds the note before it, <c>.</c> is silence,
/// <c>x</c> strikes the instrument's own note, <c>1 3 5 8</c> are degrees of the current chord, <c>*</c> is the whole chord, and <c>|</c> is a bar
/// line.
/// </summary>
[JsonConverter(typeof(NotesConverter))]
sealed class Notes
{
    public enum Kind { Pitches, Strike, Degree, Chord }

    public readonly record struct Word(Kind Kind, int Step, int Held, int Degree = 0, params int[] Pitches);

    public static readonly Notes Strike = new([new(Kind.Strike, 0, 1)], 1, [], 0);

    Notes(List<Word> words, int steps, List<(int, int)> bars, int offset)
    {
        Words = words;
        Steps = steps;
        Bars = bars;
        Offset = offset;
    }

    public IReadOnlyList<Word> Words { get; }
    public int Steps { get; }
    /// <summary>For each bar line: the step after it, and the line's place in the file.</summary>
    public IReadOnlyList<(int Step, int Offset)> Bars { get; }
    /// <summary>Place of the notes in the file, for messages.</summary>
    public int Offset { get; }

    public static Notes Parse(string text, int offset)
    {
        var words = new List<Word>();
        var bars = new List<(int, int)>();
        int step = 0;
        bool silent = true;
        foreach (var (word, place) in Split(text))
        {
            if (word == "|")
            {
                bars.Add((step, offset + place));
                continue;
            }
            if (word == "-")
            {
                if (silent) throw new PatchException(offset + place, "'-' holds the note before it, but there is none");
                words[^1] = words[^1] with { Held = words[^1].Held + 1 };
            }
            else if (word != ".")
            {
                words.Add(word switch
                {
                    "x" => new(Kind.Strike, step, 1),
                    "*" => new(Kind.Chord, step, 1),
                    _ when int.TryParse(word, out int degree) && degree > 0 => new(Kind.Degree, step, 1, degree),
                    _ => new(Kind.Pitches, step, 1, 0, [.. word.Split('+').Select(one => Pitch(one, offset + place))]),
                });
            }
            silent = word == ".";
            step++;
        }
        if (step == 0) throw new PatchException(offset, "there are no notes; write '.' for silence");
        return new(words, step, bars, offset);
    }

    /// <summary>Number of a written note, in semitones: C4 is 60.</summary>
    public static int Pitch(string note, int offset)
    {
        int letter = note.Length < 2 ? -1 : "C D EF G A B".IndexOf(note[0]);
        int sharp = letter < 0 ? 0 : note[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        if (letter < 0 || note[0] == ' ' || !int.TryParse(note.AsSpan(sharp == 0 ? 1 : 2), out int octave) || octave is < 0 or > 9)
            throw new PatchException(offset, $"'{note}' is no note; write one like F#5");
        return letter + sharp + 12 * (octave + 1);
    }

    public static IEnumerable<(string Word, int Place)> Split(string text)
    {
        for (int at = 0; at < text.Length;)
        {
            if (text[at] == ' ')
            {
                at++;
                continue;
            }
            int end = text.IndexOf(' ', at);
            if (end < 0) end = text.Length;
            yield return (text[at..end], at);
            at = end;
        }
    }
}
