using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Outside;

/// <summary>A text in a file, with its checksum in a last line, and a copy of it beside it that counts when the file is damaged.</summary>
static class LocalFile
{
    /// <summary>Ending of the copy.</summary>
    public const string Copy = ".bak";

    static readonly JsonSerializerOptions s_byHand = new() { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// The name of a file for any text. Names come from players, accounts and saves, so nothing in them may mean anything to the file system.
    /// </summary>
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

    /// <summary>Writes the text aside, flushes it and puts it in place, so that a crash leaves the old file or the new one.</summary>
    /// <param name="aside">Ending of the name until then. Each who may write the file at the same time needs his own.</param>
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

    /// <summary>The text of a file or of its copy. Throws when it is not the one that was written.</summary>
    public static string Read(string place)
    {
        string text = File.ReadAllText(place);
        int end = text.LastIndexOf('\n');
        // Files of the first versions end with their JSON.
        if (end < 0 || text[(end + 1)..] is "" or "}") return text;
        return text[(end + 1)..] == Checksum(text[..end]) ? text[..end] : throw new InvalidDataException("The checksum does not fit.");
    }

    /// <summary>What the operator has written by hand, where comments are welcome. Nothing, and a report, if it cannot be understood.</summary>
    public static Dictionary<string, JsonElement>? ReadByHand(string file, Action<string> report)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllBytes(file), s_byHand) ?? throw new JsonException("Nothing stands there.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            report($"{file} does not count until this is mended: {error.Message}");
            return null;
        }
    }

    public static void Delete(string file)
    {
        if (!Directory.Exists(Path.GetDirectoryName(file))) return;
        foreach (string place in new[] { file + Copy, file }) File.Delete(place);
    }

    static string Checksum(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
