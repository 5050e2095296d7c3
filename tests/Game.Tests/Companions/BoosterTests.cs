/*
 * Checks the timed boosters and the friendship level that grows with watched films, through the
 * services and through the booster modal. Boosters run on time passed to UpdateRealTime, so a test
 * ends them by handing over a whole duration instead of waiting. Results are read from the attack
 * stat and compared with its value before the boosters. The Room is prepared with open gates and a
 * film that succeeds at once.
 */
using Booster;
using Views;

namespace Companions;

[Collection("Game")]
public sealed class BoosterTests : IDisposable
{
    readonly Room _room = new(prepare: () =>
    {
        Gates.OpenAll();
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
    });

    public void Dispose() => _room.Dispose();

    static BoosterService Boosters => PlayerService.BoosterService;
    static BoosterVipService Friends => PlayerService.BoosterVipService;
    static PlayerBooster Coals => Boosters.GetPlayerBooster(BoosterType.attack);
    static double Attack => PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack).GetValueInDouble();

    /// <summary>
    /// Passing the full duration ends a running booster however much of its time is already used.
    /// </summary>
    static void BurnDown() => Boosters.UpdateRealTime((float)Boosters.Config.Duration.TotalSeconds);

    [Fact]
    public void Every_second_use_makes_a_booster_stronger_until_the_last_level()
    {
        // The attack from the stat adv_atk has to grow, too.
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.adv_atk, 100);
        double bare = Attack;
        for (int time = 1; time <= 70; time++)
        {
            Assert.True(Boosters.OnReceiveBooster(BoosterType.attack).IsSuccess);
            Boosters.UpdateRealTime(10);
            Assert.Equal(LogicCode.BOOSTER_IS_IN_USE_TIME, Boosters.OnReceiveBooster(BoosterType.attack).LogicCode);
            // Levels rise at uses 2, 4, 6 and so on, up to level 30 at use 58. From use 59 the
            // counter stays at 1, since there is no further level to count towards.
            int level = Math.Min(30, 1 + time / 2);
            Assert.Equal((level, level == 30 && time > 58 ? 1 : time % 2, 1790), (Coals.Level, Coals.NumberUseBuff, Coals.RemainTimeUse));
            // Level 1 gives 40% more attack and a further level one point more, so level 30 gives
            // 1.4 + 0.29 = 1.69 times the bare attack.
            Assert.Equal(bare * (1.4 + 0.01 * (level - 1)), Attack, 3);
            BurnDown();
            Assert.Equal(bare, Attack, 3);
        }
    }

    [Fact]
    public void A_booster_is_free_once_and_then_costs_a_film()
    {
        _room.Tap(Room.Named(Scene.Find<ActivityHubMainMenu>()!, "booster"));
        Room.Run(0.5);
        var row = Room.Named(Room.Modals.Current!, "attack");
        Assert.Equal((true, false), Offers());
        _room.Tap(Room.Named(row, "free"));
        Room.Run(0.5);
        Assert.Equal((true, false, false), (Coals.IsRunning, Offers().IsFree, Offers().IsForFilm));

        _room.Reopen(TimeSpan.FromMinutes(2));
        // The two minutes away are not taken off: 1800 seconds less 120 would fall below this
        // range.
        Assert.InRange(Coals.RemainTimeUse, 1790, 1800);
        UIService.OpenModalAsync(ModalType.modal_booster).Forget();
        Room.Run(0.5);
        BurnDown();
        Room.Run(0.5);
        // Reopening replaces the screen, so the row has to be looked up again. Offers reads this
        // same variable and follows it.
        row = Room.Named(Room.Modals.Current!, "attack");
        Assert.Equal((false, true), Offers());
        _room.Tap(Room.Named(row, "film"));
        Room.Run(3);
        // This is the second use, hence level 2, but the first film, because the free use did not
        // count as one.
        Assert.Equal((true, 2, 1), (Coals.IsRunning, Coals.Level, PlayerService.AdsService.GetAdCount()));
        Assert.Empty(_room.Errors);

        (bool IsFree, bool IsForFilm) Offers() => (Room.Named(row, "free").Visible, Room.Named(row, "film").Visible);
    }

    [Fact]
    public void Automatic_boosters_restart_and_count_as_films()
    {
        double bare = Attack;
        int levels = 0;
        this.Sub(MessageId.booster_vip_level_up, () => levels++);
        ResourceService.Add(new ResourceItem(ResourceType.auto_booster, 0, 1), EarnSource.shop, null, ResourceFromType.iap);
        Boosters.UpdateRealTime(1);
        Assert.Equal((3, 0), (PlayerService.AdsService.GetAdCount(), Friends.Level));
        Assert.Equal(bare * 1.4, Attack, 3);
        BurnDown();
        // One update both ends the boosters and starts them again. That brings the films from 3 to
        // 6, past the 5 that friendship level 1 takes, and the attack booster to level 2, hence
        // 1.41 * 1.02 below.
        Assert.Equal((6, 1, 1), (PlayerService.AdsService.GetAdCount(), Friends.Level, levels));
        Assert.Equal(bare * 1.41 * 1.02, Attack, 3);
    }

    [Theory]
    [InlineData(4, 0)]
    [InlineData(5, 1)]
    [InlineData(30, 3)]
    [InlineData(519, 10)]
    [InlineData(520, 11)]
    [InlineData(640, 12)]
    public void Friendship_grows_with_every_film_and_has_no_highest_level(int films, int level)
    {
        // The attack from the stat adv_atk has to grow, too.
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.adv_atk, 100);
        double bare = Attack;
        for (int film = 0; film < films; film++) PlayerService.AdsService.IncreaseNumberWatchAds();
        Assert.Equal(level, Friends.Level);
        // Level 0 has no effects at all, rather than effects of zero. Level 3 gives 0.06 and 0.03,
        // cast to float because the effect values are floats.
        Assert.Equal(level == 0 ? [] : [(float)(0.02 * level), (float)(0.01 * level)], Friends.GetEffects().Select(effect => effect.effectValue));
        PlayerService.EffectService.ReloadEffects();
        Assert.Equal(bare * (1 + 0.02 * level), Attack, 3);
    }
}
