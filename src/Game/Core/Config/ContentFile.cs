using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Boot;

namespace Config;

/// <summary>A JSON file of the content folder; rewards in it are written like <c>{"gem": 20}</c>.</summary>
/// <param name="name">Path in the content folder, such as <c>tables/hours.json</c>.</param>
/// <param name="mayHoldMore">Whether the file may have members that the code does not read.</param>
public sealed class ContentFile(string name, bool mayHoldMore = false)
    : JsonFile(Path.Combine(Folder, name), $"content/{name}", mayHoldMore ? s_lenient : s_strict)
{
    static readonly JsonSerializerOptions s_strict = new(Options(JsonUnmappedMemberHandling.Disallow, new RewardsJson()))
    {
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { AllowName } },
    };
    static readonly JsonSerializerOptions s_lenient = Options(JsonUnmappedMemberHandling.Skip, new RewardsJson());

    /// <summary>Folder with the game's files.</summary>
    [AllowNull]
    public static string Folder { get => field ??= LaunchOptions.FindContent(); set; }

    public static T Read<T>(string name) => new ContentFile(name).Read<T>();

    /// <summary>Allows each row a member "name" for people who read the file. The game ignores it.</summary>
    static void AllowName(JsonTypeInfo row)
    {
        const string Name = "name";
        if (row.Kind != JsonTypeInfoKind.Object || row.Properties.Any(member => member.Name.Equals(Name, StringComparison.OrdinalIgnoreCase))) return;
        var name = row.CreateJsonPropertyInfo(typeof(string), Name);
        name.Set = (_, _) => { };
        row.Properties.Add(name);
    }
}
