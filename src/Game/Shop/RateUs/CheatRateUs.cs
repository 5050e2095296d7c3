namespace RateUs;

/// <summary>The developer's panel with a button that asks the player to rate the game.</summary>
public sealed class CheatRateUs : CheatPanel
{
    public CheatRateUs() : base("Rating") => AddButton("Ask", () => UIService.OpenActivityAsync(nameof(ActivityType.activity_rate_us)).Forget());
}
