using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Serialization;
using Boot;

namespace Config;

/// <summary>A JSON file of the content folder; rewards in it are written like <c>{"gem": 20}</c>.</summary>
/// <param name="name">Path in the content folder: <c>tables/features.json</c>.</param>
/// <param name="mayHoldMore">Members that nobody asks for are no mistake.</param>
public sealed class ContentFile(string name, bool mayHoldMore = false)
    : JsonFile(Path.Combine(Folder, name), $"content/{name}", mayHoldMore ? s_lenient : s_strict)
{
    static readonly JsonSerializerOptions s_strict = Options(JsonUnmappedMemberHandling.Disallow, new RewardsJson());
    static readonly JsonSerializerOptions s_lenient = Options(JsonUnmappedMemberHandling.Skip, new RewardsJson());

    /// <summary>Where the files of the game are; nothing stands for the usual place.</summary>
    [AllowNull]
    public static string Folder { get => field ??= LaunchOptions.FindContent(); set; }

    public static T Read<T>(string name) => new ContentFile(name).Read<T>();
}
