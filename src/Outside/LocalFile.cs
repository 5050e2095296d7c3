using System.Text.Json;

namespace Outside;

/// <summary>Files of the local stand-ins.</summary>
static class LocalFile
{
    /// <summary>The value in a file, or null when there is none. A damaged file is set aside for a person to look at.</summary>
    public static T? Read<T>(string file) where T : class
    {
        if (!File.Exists(file)) return null;
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllBytes(file));
        }
        catch (JsonException)
        {
            File.Move(file, file + ".damaged", overwrite: true);
            return null;
        }
    }

    public static void Write<T>(string file, T value) where T : class => Write(file, JsonSerializer.Serialize(value));

    /// <summary>Writes the text aside, flushes it and puts it in place, so that a crash leaves the old file or the new one.</summary>
    public static void Write(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        string aside = file + ".new";
        using (var stream = new FileStream(aside, FileMode.Create, FileAccess.Write))
        {
            stream.Write(System.Text.Encoding.UTF8.GetBytes(text));
            stream.Flush(flushToDisk: true);
        }
        File.Move(aside, file, overwrite: true);
    }
}
