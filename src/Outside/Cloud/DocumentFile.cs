/*
 * Converts documents between dictionaries and JSON text, while LocalFile does the writing. Read
 * turns each failure into an answer instead of throwing, whereas Write throws if a value has no
 * JSON form. FromJson and ToJson mirror each other, so a new type needs a case in both.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Outside;

/// <summary>
/// A document as a JSON file. A number with a point or an exponent is a double, any other an integer; a time is written as
/// <c>{"$time": "2026-12-25T00:00:00Z"}</c>.
/// </summary>
static class DocumentFile
{
    const string Time = "$time", Double = "$double";

    static readonly JsonSerializerOptions s_readable = new()
    {
        WriteIndented = true,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <param name="readText">Returns a file's text without the checksum line.</param>
    public static DocumentAnswer Read(string file, Func<string, string> readText)
    {
        try
        {
            using var document = JsonDocument.Parse(readText(file),
                new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            // A root that is a list, a text or a number fails this cast and is reported as
            // damaged.
            return DocumentAnswer.Found((Dictionary<string, object?>)FromJson(document.RootElement)!);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            // Must stay before the next handler: both exceptions derive from IOException, and a
            // missing file would otherwise count as failed.
            return DocumentAnswer.Absent;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return DocumentAnswer.Failed($"{file}: {error.Message}");
        }
        catch (Exception error)
        {
            return DocumentAnswer.Damaged(LocalFile.Tell(file, error));
        }
    }

    /// <summary>
    /// The fields are converted before LocalFile is called, so an unsupported value throws before
    /// any writing starts.
    /// </summary>
    public static void Write(string file, IReadOnlyDictionary<string, object?> fields, string aside) =>
        LocalFile.Write(file, ToJson(fields)!.ToJsonString(s_readable), aside);

    /// <summary>
    /// The order matters: 3.0 must meet the case for doubles before GetInt64, and the two marked
    /// objects must be recognised before the general one makes a dictionary of them.
    /// </summary>
    static object? FromJson(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.Null => null,
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        JsonValueKind.String => json.GetString(),
        JsonValueKind.Number when json.GetRawText().AsSpan().IndexOfAny('.', 'e', 'E') >= 0 => json.GetDouble(),
        JsonValueKind.Number => json.GetInt64(),
        JsonValueKind.Array => json.EnumerateArray().Select(FromJson).ToList(),
        _ when json.TryGetProperty(Time, out var time) => time.GetDateTime().ToUniversalTime(),
        _ when json.TryGetProperty(Double, out var number) =>
            double.Parse(number.GetString()!, CultureInfo.InvariantCulture),
        _ => json.EnumerateObject().ToDictionary(field => field.Name, field => FromJson(field.Value)),
    };

    /// <summary>
    /// Strict about types: an int or a time that is not UTC throws. The marker names are refused as
    /// field names, because FromJson would take such a map for a time or a double.
    /// </summary>
    static JsonNode? ToJson(object? value) => value switch
    {
        null => null,
        string text => JsonValue.Create(text),
        long number => JsonValue.Create(number),
        bool flag => JsonValue.Create(flag),
        double number when !double.IsFinite(number) =>
            new JsonObject { [Double] = number.ToString(CultureInfo.InvariantCulture) },
        double number => Exactly(number),
        DateTime { Kind: DateTimeKind.Utc } time => new JsonObject { [Time] = time },
        IReadOnlyDictionary<string, object?> map => new JsonObject(map.Select(field =>
            field.Key is Time or Double
                ? throw new ArgumentException($"A document field cannot be named '{field.Key}'.")
                : KeyValuePair.Create(field.Key, ToJson(field.Value)))),
        IReadOnlyList<object?> list => new JsonArray([.. list.Select(ToJson)]),
        _ => throw new ArgumentException($"A document cannot hold a {value.GetType().Name} ('{value}')."),
    };

    // 3 is an integer and 3.0 a double, so a whole double keeps its point.
    static JsonNode Exactly(double number)
    {
        // 3 becomes 3.0, while 0.5 and 1E+20 already read as doubles and stay as they are. Parsing
        // the text keeps this spelling in the file.
        string text = number.ToString("R", CultureInfo.InvariantCulture);
        return JsonNode.Parse(text.AsSpan().IndexOfAny('.', 'E') < 0 ? text + ".0" : text)!;
    }
}
