namespace RateUs;

/// <summary>The developer's panel that asks for a rating.</summary>
public sealed class CheatRateUs : CheatPanel
{
    public CheatRateUs() : base("Rating") => AddButton("Ask", () => UIService.OpenActivityAsync(nameof(ActivityType.activity_rate_us)).Forget());
}
