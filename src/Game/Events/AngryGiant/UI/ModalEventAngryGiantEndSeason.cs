namespace AngryGiant;

/// <summary>Shows the end of a season: the giant sleeps on the pillow of the player's next league.</summary>
public sealed class ModalEventAngryGiantEndSeason : Modal
{
    public override bool IsOpaque => true;

    public override Task Initialize(object?[] args)
    {
        if (args is not [EventAngryGiantEnterModeMessage season, ..]) return Task.CompletedTask;
        var page = Add(new GiantPage(GetLocalizedString("league_season_over"), season.newRank, isAsleep: true, season.rewards, GoOn));
        page.AddMedal(season.rankNumber);
        if (season.oldRank != season.newRank)
            page.Line.AddAll(new Image(LoadSpriteService.LoadAngryGiantRankIcon(season.oldRank)) { KeepShape = true, Alpha = 0.8f }.Sized(120, 110),
                new Image("icons/arrow") { KeepShape = true }.Sized(70, 110));
        page.Line.Add(GiantPage.Word(GetLocalizedString($"{season.newRank}"), Palette.Accent));
        page.Note.Text = GetLocalizedString(season.wasAway ? "league_away"
            : season.newRank > season.oldRank ? "league_promote"
            : season.newRank < season.oldRank ? "league_demote" : "league_maintain");
        return Task.CompletedTask;
    }

    void GoOn() => ToLeague().Forget();

    /// <summary>Only the page's button returns to the league. A player who closes the page in another way wants to leave.</summary>
    async Task ToLeague()
    {
        await UIService.CloseModalAsync(playAnimation: false);
        await ModalEventAngryGiantMain.Visit();
    }
}

/// <summary>Shows the result of a fight.</summary>
public sealed class ModalEventAngryGiantReward : Modal
{
    public override bool IsOpaque => true;

    /// <summary>Opens the league, or the end of its season, and the fight's result over it.</summary>
    public static async Task Show(AngryGiantFightResult song)
    {
        await ModalEventAngryGiantMain.Visit(song.OldPlace);
        await UIService.Surprise(() => UIService.OpenModalAsync(ModalType.modal_event_angry_giant_reward, args: song));
    }

    public override Task Initialize(object?[] args)
    {
        if (args is not [AngryGiantFightResult song, ..]) return Task.CompletedTask;
        string title = GetLocalizedString(song.IsWon ? "giant_sleeps" : "giant_is_awake");
        Add(new GiantPage(title, PlayerService.EventAngryGiantService.GetRank(), song.IsWon, song.Rewards, () => UIService.CloseModal(this)))
            .Line.AddAll(new Image("icons/trophy") { KeepShape = true }.Sized(96, 110), GiantPage.Word($"+{song.Trophies}", Palette.Text));
        return Task.CompletedTask;
    }
}
