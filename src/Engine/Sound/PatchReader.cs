/*
 * Turns the JSON file of a sound into whatever object the caller builds from it, and turns
 * mistakes into an InvalidDataException that names file, row and column. PatchReader.Read parses
 * the bytes and calls the make function in one try block, so mistakes found while parsing and
 * while building are placed alike. The converters handle values with a notation of their own, such
 * as notes and chords. They take texts through PatchConverter.Lines and throw a PatchException
 * with a byte offset, from which Read works out row and column.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine.Sound;

/// <summary>A mistake in a patch (a sound's JSON file), and the byte where it is.</summary>
sealed class PatchException(int offset, string message) : Exception(message)
{
    /// <summary>
    /// Counted in bytes from 0 at the start of the file. A mistake without a place of its own uses
    /// 0, which is shown as row 1, column 1.
    /// </summary>
    public int Offset { get; } = offset;
}

/// <summary>The name of another patch or section, and its place in the file, for messages.</summary>
[JsonConverter(typeof(NameConverter))]
sealed record Name(string Text, int Offset);

/// <summary>Reads patches, and reports mistakes with file, row and column.</summary>
static class PatchReader
{
    /// <summary>
    /// Disallow turns an unknown key into an error; otherwise a misspelt one would silently leave
    /// its member at the default. No converters are listed here, so each must be named by an
    /// attribute on a type or member.
    /// </summary>
    static readonly JsonSerializerOptions s_options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    /// <exception cref="InvalidDataException">The patch has a mistake. The message is for its author.</exception>
    public static TMade Read<TPatch, TMade>(string file, Func<TPatch, TMade> make)
    {
        byte[] text = File.ReadAllBytes(file);
        try
        {
            // Deserialize gives null if the file holds just the literal null. If make reads a
            // second patch, a mistake there arrives as an InvalidDataException, which neither
            // catch takes, so the message keeps the name of that other file.
            return make(JsonSerializer.Deserialize<TPatch>(text, s_options) ?? throw new PatchException(0, "the patch is empty"));
        }
        catch (JsonException error)
        {
            string message = error.Message;
            // JsonException appends its path and position to the message. They are cut off,
            // because Broken states the place itself.
            int end = message.IndexOf(" Path: ", StringComparison.Ordinal);
            throw Broken(file, (int)(error.LineNumber ?? 0), (int)(error.BytePositionInLine ?? 0), end < 0 ? message : message[..end]);
        }
        catch (PatchException error)
        {
            var before = text.AsSpan(0, Math.Clamp(error.Offset, 0, text.Length));
            // The column is the distance from the last line break. With offset 12 and a break at
            // byte 9, it is 12 - 9 - 1 = 2, and the break counts as row 1; Broken shows row 2,
            // column 3. In the first row LastIndexOf gives -1, so the column is the offset itself.
            throw Broken(file, before.Count((byte)'\n'), before.Length - before.LastIndexOf((byte)'\n') - 1, error.Message);
        }
    }

    static InvalidDataException Broken(string file, int row, int column, string message) =>
        new($"{file}, row {row + 1}, column {column + 1}: {message}");
}

abstract class PatchConverter<T> : JsonConverter<T>
{
    public sealed override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => throw new NotSupportedException();

    /// <summary>
    /// Reads a text, or a list of texts. The characters between them become spaces, so that places in the result match those in the file.
    /// </summary>
    protected static (string Text, int Offset) Lines(ref Utf8JsonReader reader)
    {
        if (reader.TokenType == JsonTokenType.String) return (reader.GetString()!, (int)reader.TokenStartIndex + 1);
        if (reader.TokenType != JsonTokenType.StartArray) throw new PatchException((int)reader.TokenStartIndex, "this must be a text");
        int offset = (int)reader.TokenStartIndex;
        var text = new StringBuilder();
        // Pads until the index in the text equals the distance from the bracket. For ["a","b"]
        // with the bracket at byte 100, 'a' gets index 2 and 'b' index 6, as b is byte 106. The
        // padding is counted from the present length, so an escape in one string does not shift
        // the next.
        while (reader.Read() && reader.TokenType == JsonTokenType.String)
            text.Append(' ', (int)reader.TokenStartIndex + 1 - offset - text.Length).Append(reader.GetString());
        if (reader.TokenType != JsonTokenType.EndArray) throw new PatchException((int)reader.TokenStartIndex, "this must be a text");
        return (text.ToString(), offset);
    }
}

sealed class NameConverter : PatchConverter<Name>
{
    public override Name Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var (text, offset) = Lines(ref reader);
        return new(text, offset);
    }
}

sealed class VoiceConverter : PatchConverter<Voice>
{
    public override Voice Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var (text, offset) = Lines(ref reader);
        // Compares names instead of using Enum.TryParse, which would also accept numbers.
        foreach (var voice in Enum.GetValues<Voice>())
            if (voice.ToString().Equals(text, StringComparison.OrdinalIgnoreCase)) return voice;
        throw new PatchException(offset, $"'{text}' is no voice; there are {string.Join(", ", Enum.GetNames<Voice>()).ToLowerInvariant()}");
    }
}

sealed class NotesConverter : PatchConverter<Notes>
{
    public override Notes Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var (text, offset) = Lines(ref reader);
        return Notes.Parse(text, offset);
    }
}

sealed class NoteConverter : PatchConverter<int>
{
    public override int Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var (text, offset) = Lines(ref reader);
        return Notes.Pitch(text, offset);
    }
}

sealed class ChordsConverter : PatchConverter<Chord[][]>
{
    public override Chord[][] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var (text, offset) = Lines(ref reader);
        // Starts with one open bar, and each '|' opens another. A bar line at either end, two in a
        // row or an empty text therefore leave an empty bar, which is refused below. Score.Write
        // relies on this: it picks a chord from each bar without checking for none.
        var bars = new List<List<Chord>> { new() };
        foreach (var (word, place) in Notes.Split(text))
        {
            if (word == "|") bars.Add([]);
            else bars[^1].Add(Chord.Parse(word, offset + place));
        }
        if (bars.Exists(bar => bar.Count == 0)) throw new PatchException(offset, "there is a bar without a chord");
        return [.. bars.Select(bar => bar.ToArray())];
    }
}

sealed class CurveConverter : PatchConverter<Curve>
{
    public override Curve Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType == JsonTokenType.Number) return new(reader.GetSingle());
        // Kept before the list is read, since Deserialize moves the reader to the closing bracket.
        // Other kinds of value become an empty list and so get the same message as one.
        int offset = (int)reader.TokenStartIndex;
        float[] points = reader.TokenType == JsonTokenType.StartArray ? JsonSerializer.Deserialize<float[]>(ref reader, options)! : [];
        return points.Length > 0 ? new(points) : throw new PatchException(offset, "this must be a number or a list of numbers");
    }
}
