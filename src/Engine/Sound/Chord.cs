namespace Engine.Sound;

/// <summary>A chord as musicians write it: <c>D</c>, <c>Em7</c>, <c>A/C#</c>.</summary>
sealed class Chord
{
    /// <summary>Semitones from the root to the other notes.</summary>
    static readonly Dictionary<string, (int Third, int Fifth, int? Seventh)> s_kinds = new()
    {
        [""] = (4, 7, null),
        ["m"] = (3, 7, null),
        ["7"] = (4, 7, 10),
        ["m7"] = (3, 7, 10),
        ["maj7"] = (4, 7, 11),
        ["sus2"] = (2, 7, null),
        ["sus4"] = (5, 7, null),
    };

    readonly int _root, _bass, _third, _fifth;
    readonly int? _seventh;

    Chord(int root, int bass, (int Third, int Fifth, int? Seventh) kind)
    {
        (_root, _bass) = (root, bass);
        (_third, _fifth, _seventh) = kind;
    }

    public static Chord Parse(string text, int offset)
    {
        string[] name = text.Split('/');
        int letters = name[0].Length > 1 && name[0][1] is '#' or 'b' ? 2 : 1;
        if (!s_kinds.TryGetValue(name[0][letters..], out var kind))
            throw new PatchException(offset, $"'{text}' is no chord known here; write one like Em7 or A/C#");
        int root = Notes.Pitch(name[0][..letters] + "0", offset);
        return new(root, name.Length > 1 ? Notes.Pitch(name[1] + "0", offset) : root, kind);
    }

    /// <summary>Returns the pitch of a degree of the chord: 1 is the bass, 3 the third, 8 the root above.</summary>
    public int Degree(int degree, int lowest)
    {
        if (degree == 1) return Above(_bass, lowest);
        int[] scale = [0, 2, _third, 5, _fifth, 9, _seventh ?? 12];
        return Above(_root, lowest) + scale[(degree - 1) % 7] + 12 * ((degree - 1) / 7);
    }

    /// <summary>Returns the chord's notes within one octave, so that the voices move little from chord to chord.</summary>
    public int[] Close(int lowest) =>
        [.. new[] { 0, _third, _fifth, _seventh ?? 0 }.Distinct().Select(step => Above(_root + step, lowest))];

    static int Above(int note, int lowest) => lowest + ((note - lowest) % 12 + 12) % 12;
}
