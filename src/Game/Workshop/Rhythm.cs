namespace Workshop;

/// <summary>The times of day at which the player plays, and for how long.</summary>
public sealed record Rhythm(params (TimeSpan From, TimeSpan Length)[] Visits)
{
    public static Rhythm Casual { get; } = new(
        (TimeSpan.FromHours(8), TimeSpan.FromMinutes(20)), (TimeSpan.FromHours(18), TimeSpan.FromMinutes(20)));

    public static Rhythm AllDay { get; } = new((TimeSpan.FromHours(8), TimeSpan.FromHours(16)));

    public static Rhythm? Find(string? name) => name switch { "visits" => Casual, "days" => AllDay, _ => null };
}
