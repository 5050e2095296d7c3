using System.Text.Json;

namespace Outside;

/// <summary>Stores what the local services remember about this installation, one value per file. A damaged file is set aside.</summary>
public sealed class LocalFolder(string path, Action<string> report)
{
    static readonly JsonSerializerOptions s_strict =
        new() { RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true };

    /// <summary>Text of each file, to restore files that somebody deletes.</summary>
    readonly Dictionary<string, string> _texts = [];

    /// <summary>Called with a sentence that says what is wrong with a file.</summary>
    public Action<string> Report => report;

    /// <summary>Reads the file or, if it can't be used, its copy.</summary>
    /// <param name="isSound">Returns false for a value that the game cannot have written.</param>
    public T? Read<T>(string name, Func<T, bool> isSound) where T : class
    {
        T? value = ReadOne(name, Understand), copy = ReadOne(name + LocalFile.Copy, Understand);
        if (value == null != (copy == null)) TryWrite(name, (value ?? copy)!);
        if ((value ?? copy) is { } found) _texts[name] = JsonSerializer.Serialize(found);
        return value ?? copy;

        T Understand(string text) => JsonSerializer.Deserialize<T>(text, s_strict) is { } read && isSound(read)
            ? read : throw new JsonException("It holds an impossible value.");
    }

    /// <summary>Reads a file that is not JSON.</summary>
    public string? ReadText(string name) => ReadOne(name, text => text.Trim());

    public void Write<T>(string name, T value) where T : class
    {
        string text = JsonSerializer.Serialize(value);
        LocalFile.Write(Path.Combine(path, name), text, ".new");
        _texts[name] = text;
    }

    /// <summary>Restores files that somebody has deleted while the game runs.</summary>
    public void WriteAgain()
    {
        foreach (var (name, text) in _texts)
        {
            string file = Path.Combine(path, name);
            if (!File.Exists(file)) Try(name, () => LocalFile.Write(file, text, ".new"));
        }
    }

    /// <summary>A failure is only reported, since the next start tries again.</summary>
    public void TryWrite<T>(string name, T value) where T : class => Try(name, () => Write(name, value));

    public void Delete(string name)
    {
        _texts.Remove(name);
        LocalFile.Delete(Path.Combine(path, name));
    }

    void Try(string name, Action write)
    {
        try { write(); }
        catch (Exception error) when (IsOfDisk(error)) { report($"{name} was not saved: {error.Message}"); }
    }

    T? ReadOne<T>(string name, Func<string, T> understand) where T : class
    {
        string file = Path.Combine(path, name);
        if (!File.Exists(file)) return null;
        try
        {
            try { return understand(LocalFile.Read(file)); }
            catch (Exception error) when (error is JsonException or InvalidDataException)
            {
                File.Move(file, file + ".damaged", overwrite: true);
                report($"{file} is damaged and was set aside as {name}.damaged: {error.Message}");
            }
        }
        catch (Exception error) when (IsOfDisk(error)) { report($"{file} cannot be read: {error.Message}"); }
        return null;
    }

    static bool IsOfDisk(Exception error) => error is IOException or UnauthorizedAccessException;
}
