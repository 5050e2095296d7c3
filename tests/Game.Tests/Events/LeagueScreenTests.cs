/*
 * Plays the giant's league through its views: a test opens modals, taps buttons by name, lets the
 * room run for some seconds and then checks the current modal, the game mode, the keys and the
 * trophies. BeginSong leads from the list of events into a fight, and Win ends that fight with one
 * blow. A tap, a blow or a shift of the clock shows its effect on the screen only after Room.Run,
 * so the order of act, run and check matters. The services and the battle are static, while the
 * room is made anew for each test and disposed after it.
 */
using AngryGiant;
using Views;

namespace Events;

/// <summary>
/// xunit runs the classes of one collection one after another, which the static services and the
/// one battle instance need.
/// </summary>
[Collection("Game")]
public sealed class LeagueScreenTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    public void Dispose() => _room.Dispose();

    static EventAngryGiantService League => PlayerService.EventAngryGiantService;
    static ManagerModeBase Battle => ManagerModeBase.Instance!;
    static int Scrolls => PlayerService.MoneyService.GetMoney(MoneyType.event_angry_giant_key).GetValueInInteger();

    /// <summary>
    /// Looks only in the modal in front, so the right one must be open before the call. The second
    /// that runs afterwards lets the tap take effect.
    /// </summary>
    void Tap(string name)
    {
        _room.Tap(Room.Named(Room.Modals.Current!, name));
        Room.Run(1);
    }

    void BeginSong()
    {
        // With so much health a fight ends here by a win, by leaving or by the clock, and not by
        // the player's death.
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.health, 1_000_000);
        UIService.OpenModalAsync(ModalType.modal_events).Forget();
        Room.Run(1);
        Tap($"{EventType.event_angry_giant}");
        Assert.IsType<ModalEventAngryGiantMain>(Room.Modals.Current);
        Tap("battle");
        Assert.Equal(GameplayMode.event_angry_giant, Battle.gameplayMode);
    }

    /// <summary>
    /// Needs a fight that has begun, as Single throws unless exactly one enemy stands. The blow is
    /// dealt in the player's name and goes through the battle's own handling of damage, so the
    /// victory follows as in play.
    /// </summary>
    static void Win()
    {
        var giant = Battle.GetListEnemies().Single();
        Battle.OnAgentTakeDamage(giant.InstanceId, new DamageTransfer(new BigNumber(UnitType.H, 1f), false, Battle.Player!, giant));
    }

    [Fact]
    public void A_won_fight_shows_its_reward_and_the_player_climbs()
    {
        BeginSong();
        // Level with the first in the ranking, the player passes him with the trophies of the win.
        League.CheatSetTrophy(League.GetRankingPlayers()[0].CurrentTrophy);
        Win();
        // After the victory, neither the clock nor the back key changes anything.
        this.Pub(MessageId.event_angry_giant_battle_run_out_of_time);
        Touch.GoBack();
        // The win raised the level from 1 to 2 and took one of three keys. A second result, from
        // the clock or the back key, would change these numbers.
        Assert.Equal((2, 2), (League.GetBattleLevel(), Scrolls));
        Room.Run(4);
        Assert.Equal(GameplayMode.campaign, Battle.gameplayMode);
        Assert.IsType<ModalEventAngryGiantReward>(Room.Modals.Current);
        Tap("take");
        Assert.IsType<ModalEventAngryGiantMain>(Room.Modals.Current);
        Assert.Equal((2, 2), (League.GetBattleLevel(), Scrolls));
        Room.Run(1);
        // The heights come in the order of the rows. If their reverse equals the descending order,
        // no row stands above the one before it: 0, 90, 180 passes, while 0, 180, 90 gives 180,
        // 90, 0 against 90, 180, 0.
        var rows = Room.Modals.Current!.Object.GetAllInChildren<RankRow>().ConvertAll(row => row.CanvasRect.Top);
        Assert.Equal(rows.OrderDescending(), rows.AsEnumerable().Reverse());
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void The_leagues_pack_brings_more_keys_and_more_candy()
    {
        League.OnEnterEventCalculate();
        PlayerService.IAPService.PurchasePack("lw_special_11");
        Room.Run(0.5);
        _room.Buy();
        Room.Run(1);
        // The pack adds two keys to the three of the first day, and 500 candy to none.
        Assert.Equal((5, 500, true), (Scrolls, Candy(), League.IsPurchaseSpecialPack));
        League.OnBattleWin();
        // A win at level 1 pays 20 candy without the pack and 30 with it.
        Assert.Equal(530, Candy());
        Assert.Empty(_room.Errors);

        static int Candy() => PlayerService.MoneyService.GetMoney(MoneyType.candy).GetValueInInteger();
    }

    [Fact]
    public void Leaving_a_fight_costs_nothing_and_running_out_of_time_pays_a_little()
    {
        BeginSong();
        Touch.GoBack();
        Touch.GoBack();
        Room.Run(1);
        Assert.Equal((GameplayMode.campaign, 3, 0), (Battle.gameplayMode, Scrolls, League.GetPlayerTrophy()));
        Tap("battle");
        Room.Run(League.GetBattleTime() + 5);
        // Running out of time counts as a defeat: one of the three keys is gone, 2 trophies are
        // paid and the level stays at 1.
        Assert.Equal((GameplayMode.campaign, 2, 2, 1), (Battle.gameplayMode, Scrolls, League.GetPlayerTrophy(), League.GetBattleLevel()));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void The_end_of_a_season_is_shown_at_once_if_the_league_is_open()
    {
        ModalEventAngryGiantMain.Visit().Forget();
        Room.Run(1);
        // Five seconds before the end, so that the season ends in the middle of the ten seconds
        // that run next, with the league open.
        _room.Clock.Shift += EventAngryGiantService.GetRemainTimeToEndSeason() - TimeSpan.FromSeconds(5);
        Room.Run(10);
        Assert.IsType<ModalEventAngryGiantEndSeason>(Room.Modals.Current);
        // The league's own modal must be gone and not lie under the result.
        Assert.Single(Room.Modals.Views);
        Touch.GoBack();
        Room.Run(1);
        Assert.Null(Room.Modals.Current);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void The_leagues_poster_shows_what_has_changed_and_stays_for_the_next_season()
    {
        UIService.OpenModalAsync(ModalType.modal_events).Forget();
        Room.Run(1);
        Tap($"{EventType.event_angry_giant}");
        Touch.GoBack();
        Room.Run(1);
        Assert.Contains(Texts(), text => text.Contains("10"));
        _room.Clock.Shift += EventAngryGiantService.GetRemainTimeToEndSeason();
        Room.Run(3);
        // Three seconds into a new season of seven days, a little less than the full week remains.
        Assert.Contains("6 d 23 h", Texts());
        Assert.Empty(_room.Errors);

        static List<string> Texts() => Room.Named(Room.Modals.Current!, $"{EventType.event_angry_giant}").Object.GetAllInChildren<Label>().ConvertAll(label => label.Text);
    }

    [Fact]
    public void A_season_that_ends_during_a_film_is_shown_and_the_key_is_kept()
    {
        ModalEventAngryGiantMain.Visit().Forget();
        Room.Run(1);
        PlayerService.MoneyService.SetMoney(MoneyType.event_angry_giant_key, BigNumber.Zero);
        Room.Run(1);
        _room.Clock.Shift += EventAngryGiantService.GetRemainTimeToEndSeason() - TimeSpan.FromSeconds(2);
        Tap("film");
        Room.Run(8);
        Assert.IsType<ModalEventAngryGiantEndSeason>(Room.Modals.Current);
        // A new day fills the keys up to three only, so a fourth shows that the one earned by the
        // film was not lost.
        Assert.Equal((GameplayMode.campaign, 4), (Battle.gameplayMode, Scrolls));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_fight_still_counts_if_the_season_ends_during_it_and_the_result_is_shown_afterwards()
    {
        BeginSong();
        _room.Clock.Shift += EventAngryGiantService.GetRemainTimeToEndSeason();
        Room.Run(1);
        // The season is over by the clock but not yet settled, so these trophies still count for
        // it. They bring the player from tin to bronze.
        League.CheatSetTrophy(10_000);
        Win();
        Room.Run(4);
        Tap("take");
        Assert.IsType<ModalEventAngryGiantEndSeason>(Room.Modals.Current);
        Assert.Equal((EventAngryGiantRankType.bronze, 0, 1), (League.GetRank(), League.GetPlayerTrophy(), League.GetBattleLevel()));
        Tap("take");
        Assert.IsType<ModalEventAngryGiantMain>(Room.Modals.Current);
        // The league was already open before the fight, and coming back must not stack a second
        // one on it.
        Assert.Single(Room.Modals.Views.OfType<ModalEventAngryGiantMain>());
        Assert.Empty(_room.Errors);
    }
}
