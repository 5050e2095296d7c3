using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>
/// A JSON file written by hand. Errors are reported with file, row and column. A place in the file is written like
/// <c>heroes.rows[3].rarity</c>.
/// </summary>
/// <param name="name">Name of the file in messages; its path if null.</param>
/// <param name="options">If null, comments are allowed, and an unknown member is a mistake.</param>
public class JsonFile(string path, string? name = null, JsonSerializerOptions? options = null)
{
    static readonly JsonReaderOptions s_reading = new() { CommentHandling = JsonCommentHandling.Skip };
    static readonly JsonSerializerOptions s_strict = Options(JsonUnmappedMemberHandling.Disallow);

    readonly byte[] _text = File.ReadAllBytes(path);
    readonly JsonSerializerOptions _options = options ?? s_strict;

    public string Name { get; } = name ?? path;

    /// <summary>Reads the value at a place, or the whole file if the place is empty.</summary>
    public T ReadAt<T>(string place) => (T)ReadAt(place, typeof(T));

    public object ReadAt(string place, Type type)
    {
        var (start, end) = Find(place);
        try
        {
            return JsonSerializer.Deserialize(_text.AsSpan(start..end), type, _options)
                ?? throw Fault(place, "the value is null");
        }
        catch (JsonException error)
        {
            throw Broken(start, error, place + error.Path?[1..]);
        }
    }

    public T Read<T>() => ReadAt<T>("");

    /// <summary>Returns the exception for a mistake at a place.</summary>
    public InvalidDataException Fault(string place, string message) => new($"{Position(Find(place).Start, 0, 0)}, {place}: {message}");

    InvalidDataException Broken(int start, JsonException error, string place)
    {
        string position = Position(start, (int)(error.LineNumber ?? 0), (int)(error.BytePositionInLine ?? 0));
        string message = error.Message.Split(" Path: ")[0].Split(" LineNumber: ")[0];
        return new(place.Length == 0 ? $"{position}: {message}" : $"{position}, {place.TrimStart('.')}: {message}", error);
    }

    string Position(int start, int rowsBelow, int column)
    {
        var before = _text.AsSpan(0, start);
        if (rowsBelow == 0) column += start - (before.LastIndexOf((byte)'\n') + 1);
        return string.Create(CultureInfo.InvariantCulture, $"{Name}, row {before.Count((byte)'\n') + rowsBelow + 1}, column {column + 1}");
    }

    (int Start, int End) Find(string place)
    {
        var reader = new Utf8JsonReader(_text, s_reading);
        try
        {
            reader.Read();
            foreach (string step in place.Split(['.', '['], StringSplitOptions.RemoveEmptyEntries))
            {
                bool isFound = step[^1] == ']'
                    ? FindItem(ref reader, int.Parse(step[..^1], CultureInfo.InvariantCulture))
                    : FindMember(ref reader, step);
                if (isFound) continue;
                throw new InvalidDataException($"{Position((int)reader.TokenStartIndex, 0, 0)}: '{step}' of '{place}' is missing.");
            }
            int start = (int)reader.TokenStartIndex;
            reader.Skip();
            return (start, (int)reader.BytesConsumed);
        }
        catch (JsonException error)
        {
            throw Broken(0, error, place);
        }
    }

    static bool FindMember(ref Utf8JsonReader reader, string name)
    {
        if (reader.TokenType != JsonTokenType.StartObject) return false;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            bool isFound = reader.ValueTextEquals(name);
            reader.Read();
            if (isFound) return true;
            reader.Skip();
        }
        return false;
    }

    static bool FindItem(ref Utf8JsonReader reader, int index)
    {
        if (reader.TokenType != JsonTokenType.StartArray) return false;
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            if (index-- == 0) return true;
            reader.Skip();
        }
        return false;
    }

    public static JsonSerializerOptions Options(JsonUnmappedMemberHandling unmapped, params ReadOnlySpan<JsonConverter> converters)
    {
        var options = new JsonSerializerOptions
        {
            PropertyNameCaseInsensitive = true,
            IncludeFields = true,
            ReadCommentHandling = JsonCommentHandling.Skip,
            UnmappedMemberHandling = unmapped,
            RespectNullableAnnotations = true,
            RespectRequiredConstructorParameters = true,
            Converters = { new JsonStringEnumConverter() }
        };
        foreach (var converter in converters) options.Converters.Add(converter);
        return options;
    }

    /// <summary>Like <see cref="ReadRows{T}()"/>, but a missing file has no rows.</summary>
    public static Dictionary<string, T> ReadRows<T>(string path) => File.Exists(path) ? new JsonFile(path).ReadRows<T>() : [];

    /// <summary>Reads the file's members as rows of one type. Members that are only a text are remarks, and are skipped.</summary>
    public Dictionary<string, T> ReadRows<T>()
    {
        Dictionary<string, T> rows = [];
        foreach (var (name, value) in Read<Dictionary<string, JsonElement>>())
        {
            if (value.ValueKind == JsonValueKind.String) continue;
            try { rows[name] = value.Deserialize<T>(_options)!; }
            catch (JsonException) { rows[name] = ReadAt<T>(name); }   // fails again, with the exact place
        }
        return rows;
    }
}
