using Campaign;

namespace UI;

/// <summary>A short text about how a fight ended. It closes by itself.</summary>
public abstract class ActivityCampaignResult : Activity
{
    const float Shown = 1;

    protected override void OnEnabled() => HideLater().Forget();

    async Task HideLater()
    {
        await Wait.RealSeconds(Shown, Lifetime);
        await UIService.CloseActivityAsync(this);
    }
}

public sealed class ActivityCampaignWin : ActivityCampaignResult
{
    /// <summary>Distance from the top and scale at which the words fit above the lamp on the road.</summary>
    const float Middle = 282, Small = 0.56f;

    readonly Widget _place;
    readonly Image _ribbon;

    public ActivityCampaignWin()
    {
        TakesTouches = false;
        _place = Add(new Widget().Anchored(0.5f, 1, 620, 104, 0, -Middle));
        _place.Object.Scale = new Vector2(Small);
        _ribbon = _place.Add(Pieces.Title(out _, GetLocalizedString("lamp_is_lit")).Fill());
    }

    public override Task Initialize(object?[] args)
    {
        _place.AnchoredPosition = new Vector2((float)args[0]!, -Middle);
        return Task.CompletedTask;
    }

    public override void DidShow(object?[] args) => _ribbon.Punch(0.25f, 0.3f);
}

static class Defeat
{
    const float Close = 0.2f;

    /// <summary>Says how close the fight against a boss was, or gives a word of comfort.</summary>
    /// <param name="comfort">Key of the comforting text.</param>
    public static string Describe(string comfort)
    {
        if (PlayerService.CampaignService.LostBoss is not { } boss) return GetLocalizedString(comfort);
        var (name, percent) = (GetLocalizedString($"enemy_name_{boss.EnemyType}"), Math.Max(1, MathF.Round(boss.HealthLeft * 100)));
        return GetLocalizedString(boss.HealthLeft <= Close ? "boss_was_close" : "boss_had_left", name, percent);
    }

    /// <summary>Says what helps soonest after a defeat: another try, boosters, or a stat to train.</summary>
    public static string Advise() => GetLocalizedString(PlayerService.CampaignService.LostBoss switch
    {
        { Remedy: Remedy.another_try } => "another_try_may_do",
        { Remedy: Remedy.boosters } => "boosters_needed",
        var boss => $"more_{boss?.Missing ?? StatType.health}_needed",
    });
}

public sealed class ActivityCampaignDefeated : ActivityCampaignResult
{
    public ActivityCampaignDefeated() => TakesTouches = false;

    /// <summary>The result is a short message, so that the next message replaces it.</summary>
    public override void DidShow(object?[] args) => UIService.ShowToastNotification(Defeat.Describe("defeated_by_enemy"), isOfRoad: true);
}
