using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Boot;

namespace Config;

/// <summary>
/// A JSON file of the content folder. What is wrong in it is told with file, row and column. A place in it is written like
/// <c>heroes.rows[3].rarity</c>.
/// </summary>
public sealed class ContentFile
{
    private static readonly JsonReaderOptions s_reading = new() { CommentHandling = JsonCommentHandling.Skip };
    private static readonly JsonSerializerOptions s_strict = Options(JsonUnmappedMemberHandling.Disallow);
    private static readonly JsonSerializerOptions s_lenient = Options(JsonUnmappedMemberHandling.Skip);

    private readonly byte[] _text;
    private readonly JsonSerializerOptions _options;

    /// <param name="name">Path in the content folder: <c>tables/features.json</c>.</param>
    /// <param name="mayHoldMore">Members that nobody asks for are no mistake.</param>
    public ContentFile(string name, bool mayHoldMore = false)
    {
        Name = $"content/{name}";
        _options = mayHoldMore ? s_lenient : s_strict;
        _text = File.ReadAllBytes(Path.Combine(Folder, name));
    }

    /// <summary>Where the files of the game are; nothing stands for the usual place.</summary>
    [AllowNull]
    public static string Folder { get => field ??= LaunchOptions.FindContent(); set; }

    public string Name { get; }

    public static T Read<T>(string name) => new ContentFile(name).Read<T>();

    /// <summary>What stands at a place, or the whole file.</summary>
    public T ReadAt<T>(string place)
    {
        var (start, end) = Find(place);
        try
        {
            return JsonSerializer.Deserialize<T>(_text.AsSpan(start..end), _options)
                ?? throw Fault(place, "nothing stands here");
        }
        catch (JsonException error)
        {
            throw Broken(start, error, place + error.Path?[1..]);
        }
    }

    public T Read<T>() => ReadAt<T>("");

    /// <summary>The message that something is wrong at a place.</summary>
    public InvalidDataException Fault(string place, string message) => new($"{Position(Find(place).Start, 0, 0)}, {place}: {message}");

    private InvalidDataException Broken(int start, JsonException error, string place)
    {
        var position = Position(start, (int)(error.LineNumber ?? 0), (int)(error.BytePositionInLine ?? 0));
        var message = error.Message.Split(" Path: ")[0].Split(" LineNumber: ")[0];
        return new(place.Length == 0 ? $"{position}: {message}" : $"{position}, {place.TrimStart('.')}: {message}", error);
    }

    private string Position(int start, int rowsBelow, int column)
    {
        var before = _text.AsSpan(0, start);
        if (rowsBelow == 0) column += start - (before.LastIndexOf((byte)'\n') + 1);
        return string.Create(CultureInfo.InvariantCulture, $"{Name}, row {before.Count((byte)'\n') + rowsBelow + 1}, column {column + 1}");
    }

    private (int Start, int End) Find(string place)
    {
        var reader = new Utf8JsonReader(_text, s_reading);
        try
        {
            reader.Read();
            foreach (var step in place.Split(['.', '['], StringSplitOptions.RemoveEmptyEntries))
            {
                var isFound = step[^1] == ']'
                    ? FindItem(ref reader, int.Parse(step[..^1], CultureInfo.InvariantCulture))
                    : FindMember(ref reader, step);
                if (isFound) continue;
                throw new InvalidDataException($"{Position((int)reader.TokenStartIndex, 0, 0)}: '{step}' of '{place}' is missing.");
            }
            var start = (int)reader.TokenStartIndex;
            reader.Skip();
            return (start, (int)reader.BytesConsumed);
        }
        catch (JsonException error)
        {
            throw Broken(0, error, place);
        }
    }

    private static bool FindMember(ref Utf8JsonReader reader, string name)
    {
        if (reader.TokenType != JsonTokenType.StartObject) return false;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var isFound = reader.ValueTextEquals(name);
            reader.Read();
            if (isFound) return true;
            reader.Skip();
        }
        return false;
    }

    private static bool FindItem(ref Utf8JsonReader reader, int index)
    {
        if (reader.TokenType != JsonTokenType.StartArray) return false;
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            if (index-- == 0) return true;
            reader.Skip();
        }
        return false;
    }

    private static JsonSerializerOptions Options(JsonUnmappedMemberHandling unmapped) => new()
    {
        PropertyNameCaseInsensitive = true,
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = unmapped,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new JsonStringEnumConverter(), new RewardsJson() },
    };
}
