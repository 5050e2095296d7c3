using System.Text.Json;

namespace Engine;

/// <summary>The poses and animations that all figures of one build share: content/figures/poses.json and animations.json.</summary>
public sealed class FigurePlan
{
    static Dictionary<string, FigurePlan> s_plans = [];

    readonly Dictionary<string, Dictionary<string, PartPose>> _poses = [];
    readonly Dictionary<string, Animation> _animations = [];

    public Dictionary<string, float> Lag { get; private set; } = [];

    public static void Open(string folder, Action<string> log)
    {
        s_plans = [];
        Read(Path.Combine(folder, "poses.json"), log, (plan, poses) =>
        {
            foreach (var pose in poses.EnumerateObject())
                plan._poses[pose.Name] = pose.Value.EnumerateObject().ToDictionary(part => part.Name, part => PartPose.Read(part.Value));
        });
        Read(Path.Combine(folder, "animations.json"), log, (plan, entry) =>
        {
            if (entry.TryGetProperty("lag", out var lag)) plan.Lag = lag.Deserialize<Dictionary<string, float>>()!;
            foreach (var animation in entry.GetProperty("animations").EnumerateObject()) plan._animations[animation.Name] = new Animation(animation.Value);
        });
        foreach (var (name, plan) in s_plans)
            foreach (var (animation, value) in plan._animations)
                if (value.Keys.FirstOrDefault(key => !plan._poses.ContainsKey(key.Pose)) is { Pose: not null } unknown)
                    log($"{Path.Combine(folder, "animations.json")}: {name}, {animation}: there is no pose '{unknown.Pose}'");
    }

    public static FigurePlan Of(string name) => s_plans.TryGetValue(name, out var plan) ? plan : s_plans[name] = new FigurePlan();

    public bool Has(string animation) => _animations.ContainsKey(animation);

    /// <summary>An animation that the plan lacks is its "idle", or no movement at all.</summary>
    public Animation Find(string name) =>
        _animations.GetValueOrDefault(name) ?? _animations.GetValueOrDefault("idle") ?? Animation.None;

    internal PartPose Pose(string pose, string part) =>
        _poses.TryGetValue(pose, out var parts) && parts.TryGetValue(part, out var found) ? found : PartPose.Rest;

    internal bool Moves(string pose, string part) => _poses.TryGetValue(pose, out var parts) && parts.ContainsKey(part);

    static void Read(string file, Action<string> log, Action<FigurePlan, JsonElement> use)
    {
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllText(file));
            foreach (var entry in document.RootElement.EnumerateObject())
                if (entry.Value.ValueKind == JsonValueKind.Object) use(Of(entry.Name), entry.Value);
        }
        catch (Exception error) when (error is IOException or JsonException or InvalidOperationException or KeyNotFoundException)
        {
            log($"{file}: {error.Message}");
        }
    }
}

/// <summary>How one part stands against its place in the drawing. Degrees run clockwise and Y down, as in the drawing.</summary>
public readonly record struct PartPose(float Degrees, float X, float Y, float ScaleX, float ScaleY)
{
    public static readonly PartPose Rest = new(0, 0, 0, 1, 1);

    public static PartPose Lerp(PartPose from, PartPose to, float t) => new(
        from.Degrees + (to.Degrees - from.Degrees) * t, from.X + (to.X - from.X) * t, from.Y + (to.Y - from.Y) * t,
        from.ScaleX + (to.ScaleX - from.ScaleX) * t, from.ScaleY + (to.ScaleY - from.ScaleY) * t);

    internal static PartPose Read(JsonElement numbers)
    {
        float At(int place, float missing) => place < numbers.GetArrayLength() ? numbers[place].GetSingle() : missing;
        return new PartPose(At(0, 0), At(1, 0), At(2, 0), At(3, 1), At(4, 1));
    }
}

/// <summary>Poses at their times: {"loop": true, "keys": [[0, "idle-a"], [0.9, "idle-b"]], "events": {"hit": 0.2}}.</summary>
public sealed class Animation
{
    public static readonly Animation None = new();

    public readonly record struct Key(float Time, string Pose);

    Animation() => (Keys, Events) = ([], []);

    internal Animation(JsonElement entry)
    {
        Keys = [.. entry.GetProperty("keys").EnumerateArray().Select(key => new Key(key[0].GetSingle(), key[1].GetString()!))];
        Events = entry.TryGetProperty("events", out var events)
            ? [.. events.EnumerateObject().Select(each => (each.Name, each.Value.GetSingle())).OrderBy(each => each.Item2)] : [];
        Duration = Keys.Length == 0 ? 0 : Keys[^1].Time;
    }

    public Key[] Keys { get; }
    public (string Name, float Time)[] Events { get; }
    public float Duration { get; }
}
