using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Outside;

/// <summary>
/// What the stand-ins remember about this installation: one value a file, with its checksum in a second line. Each file has a copy
/// from the first write on, which counts when the file is damaged.
/// </summary>
public sealed class LocalFolder(string path, Action<string> report)
{
    const string Copy = ".bak";

    static readonly JsonSerializerOptions s_strict =
        new() { RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true };

    /// <summary>The value in a file, or null when there is none that can be understood.</summary>
    public T? Read<T>(string name) where T : class
    {
        T? value = ReadOne<T>(name), copy = ReadOne<T>(name + Copy);
        if (value == null != (copy == null)) TryWrite(name, (value ?? copy)!);
        return value ?? copy;
    }

    public void Write<T>(string name, T value) where T : class
    {
        string json = JsonSerializer.Serialize(value), text = $"{json}\n{Checksum(json)}";
        foreach (string each in new[] { name, name + Copy }) LocalFile.Write(Path.Combine(path, each), text, ".new");
    }

    /// <summary>For what can do without the disk: a full one is reported, and the next start tries again.</summary>
    public void TryWrite<T>(string name, T value) where T : class
    {
        try { Write(name, value); }
        catch (Exception error) when (IsOfDisk(error)) { report($"{name} was not saved: {error.Message}"); }
    }

    public void Delete(string name)
    {
        if (!Directory.Exists(path)) return;
        foreach (string each in new[] { name + Copy, name }) File.Delete(Path.Combine(path, each));
    }

    T? ReadOne<T>(string name) where T : class
    {
        string file = Path.Combine(path, name);
        if (!File.Exists(file)) return null;
        try
        {
            try { return Understand<T>(File.ReadAllText(file)); }
            catch (JsonException error)
            {
                File.Move(file, file + ".damaged", overwrite: true);
                report($"{file} is damaged and was set aside as {name}.damaged: {error.Message}");
            }
        }
        catch (Exception error) when (IsOfDisk(error)) { report($"{file} cannot be read: {error.Message}"); }
        return null;
    }

    // Files of earlier versions have no second line.
    static T Understand<T>(string text) where T : class
    {
        string[] lines = text.Split('\n');
        if (lines is [_, { Length: > 0 } sum, ..] && sum != Checksum(lines[0])) throw new JsonException("The checksum does not fit.");
        return JsonSerializer.Deserialize<T>(lines[0], s_strict) ?? throw new JsonException("Nothing stands there.");
    }

    static bool IsOfDisk(Exception error) => error is IOException or UnauthorizedAccessException;

    static string Checksum(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
