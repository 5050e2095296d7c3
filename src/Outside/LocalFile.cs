using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Outside;

/// <summary>Stores a text in a file, with its checksum in the last line. A copy beside it is used if the file is damaged.</summary>
static class LocalFile
{
    public const string Copy = ".bak";

    static readonly JsonSerializerOptions s_byHand = new() { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Makes a safe file name from any text, such as one from a player or a save file.</summary>
    public static string NameOf(string text)
    {
        if (text.Length == 0) throw new ArgumentException("A file needs a name.");
        var name = new StringBuilder();
        foreach (byte letter in Encoding.UTF8.GetBytes(text))
        {
            if (letter is >= (byte)'a' and <= (byte)'z' or >= (byte)'0' and <= (byte)'9' or (byte)'_' or (byte)'-') name.Append((char)letter);
            else name.Append('%').Append(letter.ToString("X2"));
        }
        return name.ToString();
    }

    /// <summary>Writes to a temporary file first, so that a crash leaves the old file or the new one.</summary>
    /// <param name="aside">Suffix of the temporary file. Installations that may write the file at the same time need different ones.</param>
    public static void Write(string file, string text, string aside)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        foreach (string place in new[] { file, file + Copy })
        {
            using (var stream = new FileStream(place + aside, FileMode.Create, FileAccess.Write))
            {
                stream.Write(Encoding.UTF8.GetBytes($"{text}\n{Checksum(text)}"));
                stream.Flush(flushToDisk: place == file);
            }
            File.Move(place + aside, place, overwrite: true);
        }
    }

    /// <summary>Reads only this file, and never its copy. Throws if the checksum does not match.</summary>
    public static string Read(string place)
    {
        string text = File.ReadAllText(place);
        int end = text.LastIndexOf('\n');
        // Files of the first versions have no checksum and end with their JSON.
        if (end < 0 || text[(end + 1)..] is "" or "}") return text;
        return text[(end + 1)..] == Checksum(text[..end]) ? text[..end] : throw new InvalidDataException("The checksum does not match.");
    }

    /// <summary>Reads a JSON file that the operator writes by hand. If that fails, reports the reason and returns null.</summary>
    public static Dictionary<string, JsonElement>? ReadByHand(string file, Action<string> report)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllBytes(file), s_byHand) ?? throw new JsonException("The value is null.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            report($"A file of the operator is ignored until this is fixed: {Tell(file, error)}");
            return null;
        }
    }

    /// <summary>Rows and columns are counted from 1, as in editors.</summary>
    public static string Tell(string file, Exception error) => error is JsonException { LineNumber: { } row, BytePositionInLine: { } column }
        ? $"{file}, row {row + 1}, column {column + 1}: {error.Message.Split(" Path: ")[0].Split(" LineNumber: ")[0]}"
        : $"{file}: {error.Message}";

    public static void Delete(string file)
    {
        if (!Directory.Exists(Path.GetDirectoryName(file))) return;
        foreach (string place in new[] { file + Copy, file }) File.Delete(place);
    }

    static string Checksum(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
