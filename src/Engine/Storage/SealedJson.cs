using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>The text of a save file: {"name":value,"checksum":"..."}, with one or more values. An entry is one "name":value of it.</summary>
static class SealedJson
{
    const string Checksum = "checksum";
    const int ChecksumLength = 16;

    /// <summary>Returns the value as an entry. The entry of null deletes the stored value.</summary>
    public static string Encode<T>(string name, T value) => $"\"{Checked(name)}\":{JsonSerializer.Serialize(value, SaveJson.Options)}";

    /// <summary>Returns the name, which is also part of a file name, or throws.</summary>
    public static string Checked(string name) =>
        name.Length > 0 && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-')
            ? name
            : throw new ArgumentException($"'{name}' is no name for a save file: use letters, digits, '_' and '-'.", nameof(name));

    public static bool IsDeletion(string entry) => entry.EndsWith(":null", StringComparison.Ordinal);

    public static byte[] Seal(IEnumerable<string> entries)
    {
        byte[] values = Encoding.UTF8.GetBytes($"{{{string.Join(',', entries)},");
        return [.. values, .. SealOf(values)];
    }

    public static bool IsSealed(ReadOnlySpan<byte> content)
    {
        int end = content.Length - SealOf([]).Length;
        return end > 0 && content[end..].SequenceEqual(SealOf(content[..end]));
    }

    /// <summary>Returns the values in a file. Throws if it is damaged.</summary>
    public static Dictionary<string, JsonElement> Unseal(byte[] content)
    {
        var values = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(content)!;
        // Early versions wrote no checksum. But a text among the values is a checksum with a damaged name: no real value is a text.
        bool isWhole = values.Remove(Checksum) ? IsSealed(content) : values.Values.All(value => value.ValueKind != JsonValueKind.String);
        return isWhole ? values : throw new JsonException("The checksum does not match.");
    }

    /// <summary>Returns the value as far as it can be read and repaired, and what was wrong.</summary>
    public static T? Read<T>(string name, byte[] content, out string? fault) where T : class
    {
        try
        {
            return Mending.Read<T>(Unseal(content)[name], out fault);
        }
        catch (Exception error)
        {
            fault = error.Message;
            return null;
        }
    }

    static byte[] SealOf(ReadOnlySpan<byte> values) =>
        Encoding.ASCII.GetBytes($"\"{Checksum}\":\"{Convert.ToHexString(SHA256.HashData(values))[..ChecksumLength]}\"}}");
}
