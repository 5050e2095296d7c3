/*
 * Checks summoning: how rarities are drawn, how the level grows, what a summon costs, and what
 * films and chests bring. The tests call the service directly, mostly for skills, and compare its
 * answers with the gems and skill copies the player then owns. Waits are passed by shifting the
 * game's clock and letting the installation run briefly.
 */
using Gacha;

namespace Shop;

public sealed class GachaTests : GameTest
{
    static readonly GachaKind s_skills = GachaKind.All[(int)GachaType.skill];

    public GachaTests() => Gates.OpenAll();

    static GachaService Summons => PlayerService.GachaService;
    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
    /// <summary>
    /// Adds up the copies of each owned skill. In the test of costs this equals the number of drawn
    /// items, so the first copy of a skill counts like the later ones.
    /// </summary>
    static int Copies => PlayerService.SkillService.Skills.OwnedIds.Sum(PlayerService.SkillService.GetSkillFragmentOwned);

    [Fact]
    public void Summoned_rarities_follow_the_rates_of_each_level()
    {
        const int Draws = 100_000;
        for (int level = 1; level <= Summons.GachaConfigData.MaxLevel; level++)
        {
            float[] rates = Summons.GachaConfigData.GetRates(level);
            int[] counts = new int[rates.Length];
            for (int i = 0; i < Draws; i++) counts[(int)GachaService.GetRarityGacha(rates)]++;
            for (int rarity = 0; rarity < rates.Length; rarity++)
            {
                // Rates are percentages, and the spread is the standard deviation of a binomial
                // count. A rate of 50 gives 50,000 draws with a spread of about 158, so 49,209 to
                // 50,791 pass. Five spreads make a chance failure very rare, while a rate of 0 has
                // no spread and allows not a single draw.
                double share = rates[rarity] / 100, spread = Math.Sqrt(Draws * share * (1 - share));
                Assert.InRange(counts[rarity], Draws * share - 5 * spread, Draws * share + 5 * spread);
            }
        }
    }

    /// <summary>
    /// The cases sit on both sides of a level's edge. Level 2 begins at 35 items, so 114 leaves 114
    /// - 35 = 79. At level 10, the last one tested, the rest simply goes on growing: 9000 - 6265 =
    /// 2735.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(34, 1, 34)]
    [InlineData(35, 2, 0)]
    [InlineData(114, 2, 79)]
    [InlineData(6264, 9, 2199)]
    [InlineData(6265, 10, 0)]
    [InlineData(9000, 10, 2735)]
    public void The_summoning_level_follows_from_the_number_of_summoned_items(int things, int level, int beyond) =>
        Assert.Equal((level, beyond), (Summons.GetLevelGacha(things, out int left), left));

    [Fact]
    public void A_summon_costs_what_it_says_and_brings_what_it_shows()
    {
        // Enough for summons worth 1,200 gems, which leaves 299. Once these have brought 46 items,
        // the next summon must be refused and take nothing.
        PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(1499));
        var known = new HashSet<ResourceItem>();
        int copies = 0;
        foreach (var summon in new[] { Summons.GachaPremium, Summons.GachaNormal, Summons.GachaNormal })
        {
            var (code, drawn) = summon(s_skills);
            Assert.Equal(copies == 46 ? LogicCode.NOT_ENOUGH_RESOURCES : LogicCode.SUCCESS, code);
            // Add returns true for the first item of its kind and false afterwards. The set lives
            // through all the summons, so a skill from an earlier one must no longer be marked as
            // new.
            Assert.All(drawn, data => Assert.Equal(known.Add(data.ResourceItem), data.IsNew));
            copies += drawn.Count;
        }
        Assert.Equal((299, 46, 46), (Gems, Copies, Summons.GetNumberOfGacha(GachaType.skill)));
        // 46 items are past the 35 that level 2 needs.
        Assert.Equal(2, Summons.GetMaxLevelGacha());

        // Costs, copies and the count must be stored by now, as they are read again after the
        // restart.
        Game.Kill();
        Game.Start();
        Assert.Equal((299, 46, 46), (Gems, Copies, Summons.GetNumberOfGacha(GachaType.skill)));
    }

    [Fact]
    public void Three_films_a_day_pay_for_summons_each_larger_than_the_last()
    {
        var films = Summons.FilmsOf(GachaType.skill);
        int came = 0;
        for (int film = 0; film < 4; film++)
        {
            Assert.Equal(ShowNotificationType.ad, films.Mark);
            // The second film has to wait, so only the first pays.
            for (int i = 0; i < 2; i++)
            {
                Summons.WatchAd(s_skills, drawn => came += drawn.Count);
                Accounts.Installation.Pass(0.1);
            }
            // The films bring 10, 11, 12 and, on the next day, 13 items: midnight frees the films
            // but doesn't reset the size. If both calls had paid in the first round, 21 would have
            // come.
            Assert.Equal(10 + film, came);
            came = 0;
            Assert.Equal(film == 2 ? LogicCode.REACH_MAX_NUMBER_WATCH_AD : LogicCode.AD_IN_COUNT_DOWN, films.Check());
            Game.Clock.Shift += film == 2 ? TimeSpan.FromDays(1) : TimeSpan.FromMinutes(10);
            Accounts.Installation.Pass(2);
        }
        // After four films the next summon has 14 items, so 21 more would reach 35. The other 19
        // show that the size stops there.
        for (int film = 0; film < 40; film++) Summons.GachaByAds(s_skills);
        Assert.Equal(35, Summons.GetNumberOfGachaAd(GachaType.skill));
    }

    [Fact]
    public void A_clock_that_was_ahead_makes_no_wait_longer()
    {
        var films = Summons.FilmsOf(GachaType.skill);
        Game.Clock.Shift += TimeSpan.FromDays(1);
        Accounts.Installation.Pass(2);
        // The film is dated a day ahead of the clock that is restored next. Ten real minutes must
        // still end the wait, not a day and ten minutes.
        films.CountOne();
        Assert.Equal(LogicCode.AD_IN_COUNT_DOWN, films.Check());
        Game.Clock.Shift -= TimeSpan.FromDays(1);
        Accounts.Installation.Pass(2);
        Game.Clock.Shift += TimeSpan.FromMinutes(10);
        Assert.Equal(LogicCode.SUCCESS, films.Check());
    }

    [Fact]
    public void The_kind_of_a_chest_decides_its_size_and_chests_do_not_count_as_summons()
    {
        ResourceItem[] chests =
            [new(ResourceType.gacha_chest, (int)GachaChestType.summon, 3), new(ResourceType.gacha_chest, (int)GachaChestType.special, 1)];
        // The range takes the first entry alone, three small chests with 5 items each. The special
        // chest then adds 100.
        var found = ResourceService.GetRewardConverted(chests[..1]);
        Assert.Equal(15, found.Sum(item => item.Count));
        // Equal items must have been merged into one entry with a count.
        Assert.Equal(found.Count, found.Distinct().Count());
        Assert.Equal(115, ResourceService.GetRewardConverted(chests).Sum(item => item.Count));
        Assert.Equal(0, GachaKind.All.Sum(kind => Summons.GetNumberOfGacha(kind.Type)));
    }
}
