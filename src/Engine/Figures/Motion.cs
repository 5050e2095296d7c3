namespace Engine;

/// <summary>An animation as one figure plays it.</summary>
sealed class Motion(string name, Animation animation, FigurePlan plan, IEnumerable<string> parts)
{
    readonly float[] _lags = [.. parts.Select(part => plan.Lag.GetValueOrDefault(part))];

    // Poses of each part at each key; null if the animation never moves the part.
    readonly PartPose[]?[] _poses = [.. parts.Select(part => animation.Keys.Any(key => plan.Moves(key.Pose, part))
        ? animation.Keys.Select(key => plan.Pose(key.Pose, part)).ToArray() : null)];

    /// <summary>Name by which the animation was asked for, even if the figure has one of its own instead.</summary>
    public string Name => name;
    public float Duration => animation.Duration;
    public Dictionary<string, float> Events => animation.Events;

    /// <summary>Changes the pose of a part, unless the animation never moves it.</summary>
    public void Pose(int part, float time, bool loop, ref PartPose pose)
    {
        if (_poses[part] is not { } poses) return;
        time -= _lags[part];
        if (loop && time < 0) time += Duration;
        var keys = animation.Keys;
        int next = 1;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == keys.Length) pose = poses[^1];
        else
        {
            float before = keys[next - 1].Time, t = Math.Max(0, time - before) / (keys[next].Time - before);
            pose = PartPose.Lerp(poses[next - 1], poses[next], t * t * (3 - 2 * t));
        }
    }
}
