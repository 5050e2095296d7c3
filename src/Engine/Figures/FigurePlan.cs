/*
 * Loads poses.json and animations.json into one static table of plans and answers lookups by name.
 * Open has to run before figures ask for animations, because it starts a new table and plans
 * fetched earlier stay as they were. Motion asks the plan for each part's pose at each key of an
 * Animation, then blends neighbouring poses with PartPose.Lerp. Unknown names lead to an empty
 * plan, the idle animation or the rest pose instead of an error.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>The poses and animations that figures with the same body plan share.</summary>
public sealed class FigurePlan
{
    static Dictionary<string, FigurePlan> s_plans = [];

    readonly Dictionary<string, Dictionary<string, PartPose>> _poses = [];
    Dictionary<string, Animation> _animations = [];

    /// <summary>
    /// Seconds by which each named part trails the animation; Motion subtracts them from the time,
    /// and a part not listed has no lag.
    /// </summary>
    public Dictionary<string, float> Lag { get; private set; } = [];

    public static void Open(string folder, Action<string> log)
    {
        s_plans = [];
        string animations = Path.Combine(folder, "animations.json");
        try
        {
            foreach (var (name, poses) in JsonFile.ReadRows<Dictionary<string, Dictionary<string, float[]>>>(Path.Combine(folder, "poses.json")))
                foreach (var (pose, parts) in poses) Of(name)._poses[pose] = parts.ToDictionary(part => part.Key, part => PartPose.Of(part.Value));
            foreach (var (name, row) in JsonFile.ReadRows<Row>(animations)) (Of(name).Lag, Of(name)._animations) = (row.Lag, row.Animations);
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            log(error.Message);
        }
        // An unknown pose is only logged, the first one per animation, and Pose later gives the
        // rest pose for it. If none is unknown, FirstOrDefault returns a default Key, whose null
        // Pose fails the pattern.
        foreach (var (name, plan) in s_plans)
            foreach (var (animation, value) in plan._animations)
                if (value.Keys.FirstOrDefault(key => !plan._poses.ContainsKey(key.Pose)) is { Pose: not null } unknown)
                    log($"{animations}: {name}, {animation}: there is no pose '{unknown.Pose}'");
    }

    /// <summary>
    /// Stores an empty plan for a new name, which lets Open merge the rows of both files into one
    /// plan.
    /// </summary>
    public static FigurePlan Of(string name) => s_plans.TryGetValue(name, out var plan) ? plan : s_plans[name] = new FigurePlan();

    public bool Has(string animation) => _animations.ContainsKey(animation);

    /// <summary>Returns "idle" if the plan lacks this animation.</summary>
    public Animation Find(string name) =>
        _animations.GetValueOrDefault(name) ?? _animations.GetValueOrDefault("idle") ?? Animation.None;

    internal PartPose Pose(string pose, string part) =>
        _poses.TryGetValue(pose, out var parts) && parts.TryGetValue(part, out var found) ? found : PartPose.Rest;

    /// <summary>
    /// Tells a part left out of a pose from one set to rest: Motion leaves a part alone if no key
    /// moves it, so a lower track shows through.
    /// </summary>
    internal bool Moves(string pose, string part) => _poses.TryGetValue(pose, out var parts) && parts.ContainsKey(part);

    sealed record Row
    {
        public Dictionary<string, float> Lag { get; init; } = [];
        public required Dictionary<string, Animation> Animations { get; init; }
    }
}

/// <summary>How a part is turned, moved and scaled. Degrees run clockwise and Y down, as in the drawing.</summary>
public readonly record struct PartPose(float Degrees, float X, float Y, float ScaleX, float ScaleY)
{
    public static readonly PartPose Rest = new(0, 0, 0, 1, 1);

    /// <summary>
    /// Degrees are not wrapped: halfway from 350 to 10 is 180, not 0.
    /// </summary>
    public static PartPose Lerp(PartPose from, PartPose to, float t) => new(
        from.Degrees + (to.Degrees - from.Degrees) * t, from.X + (to.X - from.X) * t, from.Y + (to.Y - from.Y) * t,
        from.ScaleX + (to.ScaleX - from.ScaleX) * t, from.ScaleY + (to.ScaleY - from.ScaleY) * t);

    internal static PartPose Of(float[] numbers)
    {
        // Numbers missing at the end take their rest values: [15] gives 15 degrees, no offset and
        // scale 1.
        float At(int place, float missing) => place < numbers.Length ? numbers[place] : missing;
        return new PartPose(At(0, 0), At(1, 0), At(2, 0), At(3, 1), At(4, 1));
    }
}

/// <summary>
/// Poses and named events, with their times in seconds. In animations.json:
/// {"keys": [[0, "idle-a"], [0.9, "idle-b"]], "events": {"hit": 0.2}}.
/// </summary>
public sealed class Animation
{
    public static readonly Animation None = new() { Keys = [] };

    [JsonConverter(typeof(KeyJson))]
    public readonly record struct Key(float Time, string Pose);

    public required Key[] Keys { get; init; }
    public Dictionary<string, float> Events { get; init; } = [];
    /// <summary>
    /// Relies on keys in rising order of time, as does the search in Motion.Pose.
    /// </summary>
    public float Duration => Keys.Length == 0 ? 0 : Keys[^1].Time;

    sealed class KeyJson : JsonConverter<Key>
    {
        public override Key Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            // Each Read moves one token on, and the reader has to stop on the closing bracket; a
            // third element or a null pose is refused.
            if (reader.TokenType != JsonTokenType.StartArray || !reader.Read() || !reader.TryGetSingle(out float time) || !reader.Read()
                || reader.GetString() is not { } pose || !reader.Read() || reader.TokenType != JsonTokenType.EndArray)
                throw new JsonException("A key is written like [0.2, \"attack\"].");
            return new Key(time, pose);
        }

        public override void Write(Utf8JsonWriter writer, Key key, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
