namespace Workshop;

/// <summary>The times of day at which the player plays, and for how long.</summary>
public sealed record Rhythm(params (TimeSpan From, TimeSpan Length)[] Visits)
{
    /// <summary>Twenty minutes in the morning, and twenty minutes after work.</summary>
    public static Rhythm Casual { get; } = new(
        (TimeSpan.FromHours(8), TimeSpan.FromMinutes(20)), (TimeSpan.FromHours(18), TimeSpan.FromMinutes(20)));

    /// <summary>From 8 in the morning to midnight.</summary>
    public static Rhythm AllDay { get; } = new((TimeSpan.FromHours(8), TimeSpan.FromHours(16)));

    public static Rhythm? Find(string? name) => name switch { "visits" => Casual, "days" => AllDay, _ => null };
}
