using Boot;

namespace RateUs;

/// <summary>The moments at which the player was asked to rate the game.</summary>
public sealed class PlayerRateUsCollection : BasePlayerComponent
{
    [CloudField("TRIGGERED_CONDITION")] public List<RateUsConditionType> TriggeredConditions { get; set; } = [];
    /// <summary>Whether the player has opened the rating or support page.</summary>
    [CloudField("is_rated")] public bool IsRated { get; set; }
}

/// <summary>Asks the player to rate the game, once at each of a few good moments, until the player opens the rating or support page.</summary>
public sealed class RateUsService : PlayerServiceBase<PlayerRateUsCollection>
{
    readonly List<RateUsConditionType> _waiting = [];

    public RateUsService()
    {
        CreateOrLoadPlayerCollection();
        if (Host.Settings.RatePage == "") return;
        var moments = Singleton.Of<LoadResourceService>().LoadCsv<RateUsConfigData>();
        if (moments.Rarity is { } rarity)
            this.Sub<RarityEnum[]>(MessageId.rate_us_summon_item_rarity, drawn =>
            {
                if (drawn.Contains(rarity)) Trigger(RateUsConditionType.summon_item_rarity);
            });
        if (moments.Stage is { } stage)
            this.Sub<bool>(MessageId.campaign_stage_change, isWon =>
            {
                if (isWon && PlayerService.CampaignService.GetCurrentStage() > stage) Trigger(RateUsConditionType.pass_map_campaign);
            });
        if (moments.Seconds is { } seconds) TriggerAfter(seconds).Forget();
    }

    public void RateGame()
    {
        Collection.IsRated = true;
        SavePlayerCollection();
    }

    async Task TriggerAfter(float seconds)
    {
        await Wait.RealSeconds(seconds);
        Trigger(RateUsConditionType.play_continuously);
    }

    void Trigger(RateUsConditionType condition)
    {
        if (Collection.IsRated || Collection.TriggeredConditions.Contains(condition) || _waiting.Contains(condition)) return;
        _waiting.Add(condition);
        this.Pub(MessageId.rate_us_due);
    }

    /// <summary>Asks once, even if several moments have come since the last question.</summary>
    public async Task<bool> AskIfDue()
    {
        if (_waiting.Count == 0 || Collection.IsRated) return false;
        Collection.TriggeredConditions.AddRange(_waiting);
        SavePlayerCollection();
        _waiting.Clear();
        return await UIService.OpenActivityAsync(nameof(ActivityType.activity_rate_us));
    }
}
