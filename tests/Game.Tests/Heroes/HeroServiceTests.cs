/*
 * Checks the rules of HeroService without a screen: levels, ascension, effects, sale, films and
 * saves. GameTest starts a game for each test, and the constructor then subscribes to four
 * messages and writes them into _heard, so that tests can check what was announced and in which
 * order. Give supplies the money for a step, and CheatLevelHero skips the levels that do not
 * matter. The last two tests replace the save and check that the service takes over its heroes and
 * effects.
 */
using Accounts;

namespace Heroes;

public sealed class HeroServiceTests : GameTest
{
    readonly List<string> _heard = [];
    static HeroService Heroes => PlayerService.HeroService;

    /// <summary>
    /// The base constructor has already started the game, so messages from the start itself are not
    /// in _heard.
    /// </summary>
    public HeroServiceTests()
    {
        this.Sub<int>(MessageId.hero_change, id => _heard.Add($"uses {id}"));
        this.Sub<int>(MessageId.hero_enhance_level_success, id => _heard.Add($"{id} grew"));
        this.Sub(MessageId.hero_owned_effect_unlock, () => _heard.Add("effects"));
        this.Sub(MessageId.on_earn_hero, () => _heard.Add("new hero"));
    }

    static void Give(MoneyType type, int amount) => PlayerService.MoneyService.AddMoney(type, amount);

    [Fact]
    public void A_new_player_begins_with_Wick()
    {
        Assert.Equal((101, 1, 0), (Heroes.GetHeroUsing(), Heroes.GetHeroLevel(101), Heroes.GetPlayerHero(101).HeroExpOwned));
        Assert.Equal([101], Heroes.GetAllHeroesOwned());
        Assert.Equal(14, Heroes.GetMaxHeroCount());
        Assert.Equal(LogicCode.HERO_NOT_OWNED, Heroes.OnEquipHero(104).LogicCode);
        Assert.Equal(LogicCode.HERO_IS_EQUIPPED, Heroes.OnEquipHero(101).LogicCode);
        Assert.Empty(_heard);

        // The service hands out a copy: changing its level leaves the real hero at level 1.
        Heroes.GetPlayerHero(101).Level = 50;
        Assert.Equal(1, Heroes.GetHeroLevel(101));
    }

    /// <summary>
    /// Level 0 costs 50 like level 1, and level 250 costs 9500 like the last row.
    /// </summary>
    [Theory]
    [InlineData(0, 50)]
    [InlineData(1, 50)]
    [InlineData(250, 9500)]
    public void Levels_outside_the_table_cost_as_much_as_its_first_or_last_row(int level, int experience) =>
        Assert.Equal(experience, Heroes.HeroConfigData.GetHeroExpRequireOfLevel(level));

    /// <summary>
    /// A threshold counts as passed only above it: level 101 has passed 100, and level 200 has
    /// passed 190 but not 200. At level 100 none is passed, yet the first row is still returned, so
    /// callers must look at the flag.
    /// </summary>
    [Theory]
    [InlineData(100, false, 100)]
    [InlineData(101, true, 100)]
    [InlineData(111, true, 110)]
    [InlineData(200, true, 190)]
    public void The_active_ascension_is_the_last_one_that_the_hero_has_passed(int level, bool isFound, int ascension)
    {
        var (found, row) = Heroes.HeroConfigData.GetActiveAscension(level);
        Assert.Equal((isFound, ascension), (found, row.heroLevel));
    }

    [Fact]
    public void Shards_become_levels_until_the_hero_has_to_ascend()
    {
        // Both handlers capture this one variable, so it sums up all points that the events
        // report.
        var points = (Mastery: 0, Ascension: 0);
        Heroes.MasteryPointEarned += count => points.Mastery += count;
        Heroes.AscensionPointEarned += count => points.Ascension += count;
        Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, Heroes.OnEnhanceHero(101).LogicCode);

        Heroes.CheatLevelHero(101, 99);
        Give(MoneyType.exp_shard, 1000);
        // Stops at level 100; the next line shows that the missing ascension is the reason, not a
        // lack of shards.
        while (Heroes.OnEnhanceHero(101).LogicCode == LogicCode.SUCCESS) { }
        Assert.Equal(LogicCode.HERO_IS_IN_ASCENSION_STATUS, Heroes.OnEnhanceHero(101).LogicCode);
        Assert.Equal(100, Heroes.GetHeroLevel(101));
        Assert.False(Heroes.GetNoti());

        Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, Heroes.OnAscensionHero(101).LogicCode);
        Give(MoneyType.elder_stone, 10);
        Assert.Equal(LogicCode.SUCCESS, Heroes.OnAscensionHero(101).LogicCode);
        Assert.Equal(LogicCode.HERO_NOT_IN_ASCENSION_STATUS, Heroes.OnAscensionHero(101).LogicCode);
        Assert.Equal((101, 0, "0"), (Heroes.GetHeroLevel(101), Heroes.GetPlayerHero(101).HeroExpOwned,
            PlayerService.MoneyService.GetMoney(MoneyType.elder_stone).ToString()));
        // The cheat to level 99 raised no events. Level 100 then gave one mastery point and level
        // 101 one ascension point.
        Assert.Equal((1, 1), points);
        // The totals cover the whole level instead: 101 makes 100 mastery points and one ascension
        // point.
        Assert.Equal((100, 1), (Heroes.GetTotalMasteryPoint(), Heroes.GetTotalAscensionPoint()));
        // The effects are announced just before the last message, not after it.
        Assert.Equal("effects", _heard[^2]);

        // From level 101 on, each level gives an ascension point.
        while (Heroes.GetHeroLevel(101) < 103) Assert.True(Heroes.OnEnhanceHero(101).IsSuccess);
        // Levels 102 and 103 raise the ascension points from 1 to 3 and leave mastery alone.
        Assert.Equal((1, 3), points);
    }

    [Fact]
    public void Every_hero_gives_effects_to_the_company()
    {
        Assert.Empty(Heroes.GetAllActiveHeroOwnedEffects());
        Heroes.OnEarnNewHero(104);
        // Earning an owned hero again announces nothing, so the list below has one entry.
        Heroes.OnEarnNewHero(104);
        Assert.Equal(["new hero"], _heard);

        // One level short of the first effect, which the hero gives at level 10.
        Heroes.CheatLevelHero(104, 9);
        Give(MoneyType.exp_shard, 100);
        while (Heroes.GetHeroLevel(104) < 10) Heroes.OnEnhanceHero(104);
        var gift = Assert.Single(Heroes.GetAllActiveHeroOwnedEffects());
        Assert.Equal((EffectType.stat_change, (int)StatType.attack), (gift.effectType, gift.effectTargetId));
        Assert.Equal(0.01f, gift.effectValue, 5);
        // The same effect must also reach EffectService.
        Assert.Equal(gift, Assert.Single(PlayerService.EffectService.GetEffectData(EffectType.stat_change)));
    }

    /// <summary>
    /// Hero 104 is refused in spite of 9999 gems because it is not for sale; hero 102 costs 1500,
    /// checked from both sides of the limit.
    /// </summary>
    [Theory]
    [InlineData(999, 0, LogicCode.HERO_UNLOCK_CONDITION_NOT_HAVE_DATA)]
    [InlineData(104, 9999, LogicCode.HERO_CAN_NOT_BUY)]
    [InlineData(102, 1499, LogicCode.NOT_ENOUGH_RESOURCES)]
    [InlineData(102, 1500, LogicCode.SUCCESS)]
    public void Only_some_heroes_are_for_sale(int hero, int gems, int expected)
    {
        Give(MoneyType.gem, gems);
        Assert.Equal(expected, Heroes.BuyHero(hero).LogicCode);
        Assert.Equal(expected == LogicCode.SUCCESS, Heroes.IsHeroOwned(hero));
    }

    [Fact]
    public void Films_give_shards_three_times_a_day()
    {
        int paid = 0;
        for (int i = 0; i < 4; i++)
        {
            Heroes.HandleOnWatchAd(() => paid++);
            // Lets the film end before the next one is asked for.
            Installation.Pass(0.1);
        }
        Assert.Equal(3, paid);
        // Three paid films at five shards each; the fourth gives nothing.
        Assert.Equal(15, PlayerService.MoneyService.GetMoney(MoneyType.exp_shard).GetValueInInteger());

        Assert.False(Heroes.ShardFilms.CanWatch);
        Game.Clock.Shift = TimeSpan.FromDays(1);
        // The new day counts only after the loop has run for a while with the shifted clock.
        Installation.Pass(2);
        Assert.True(Heroes.ShardFilms.CanWatch);
    }

    [Fact]
    public void The_company_and_its_effects_come_back_from_the_cloud()
    {
        Installation.Link();
        Heroes.OnEarnNewHero(109);
        Heroes.CheatLevelHero(109, 60);
        Heroes.OnEquipHero(109);
        Installation.Quit();
        // Without the local saves the next start can get the heroes only from the cloud folder.
        Directory.Delete(Game.Saves, recursive: true);

        Game.Start();
        Assert.Equal((109, 60), (PlayerService.HeroService.GetHeroUsing(), PlayerService.HeroService.GetHeroLevel(109)));
        // All three come from hero 109 at level 60, since hero 101 at level 1 gives none.
        Assert.Equal(3, PlayerService.HeroService.GetAllActiveHeroOwnedEffects().Count);
    }

    [Fact]
    public void Another_save_brings_its_own_hero_and_effects()
    {
        Singleton.Of<PlayerSaveLoadService>().HeroCollection.SaveData(new PlayerHeroCollection
        {
            HeroUsing = 110,
            HeroOwned = { [110] = new PlayerHero { HeroType = 110, Level = 30 } },
        });
        // The service still holds the old heroes after the save was written; this message makes it
        // load the new ones.
        this.Pub(MessageId.select_snapshot_finish, true);
        // The effects are renewed before the hero in use is announced.
        Assert.Equal(["effects", "uses 110"], _heard);
        Assert.Equal(2, Heroes.GetAllActiveHeroOwnedEffects().Count);
    }
}
