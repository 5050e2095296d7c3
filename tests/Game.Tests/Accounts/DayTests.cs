/*
 * Checks that daily allowances are renewed once per day, whether midnight comes during play, the
 * player returns later or the clock was wrong. The tests use some of them up, move the clock and
 * compare the values of Left before and after.
 */
using Gacha;
using static Accounts.Installation;

namespace Accounts;

public sealed class DayTests : GameTest
{
    static readonly GachaKind s_skills = GachaKind.All[(int)GachaType.skill];

    /// <summary>
    /// Read anew at each use and compared by value, so two snapshots are equal only if all five
    /// values are.
    /// </summary>
    static (int Keys, int Summons, int Turns, bool Shards, double Tasks) Left => (
        PlayerService.DungeonService.GetKeys(GameplayMode.gold_dungeon),
        PlayerService.GachaService.FilmsOf(s_skills.Type).Left,
        PlayerService.RouletteService.SpinLeft,
        PlayerService.HeroService.ShardFilms.CanWatch,
        PlayerService.QuestService.DailyQuestService.Quests.All.Sum(quest => quest.QuestProgress));

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Daily_values_start_again_at_midnight_or_when_the_player_comes_back_later(bool isThere)
    {
        var fresh = Left;
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_gold_key, BigNumber.Zero);
        PlayerService.RouletteService.SpinFree();
        PlayerService.GachaService.FilmsOf(s_skills.Type).CountOne();
        // Three films use up the day's shards, so CanWatch is false below.
        for (int film = 0; film < 3; film++) PlayerService.HeroService.ShardFilms.CountOne();
        this.Pub(MessageId.enemy_campaign_die);
        Pass(2);
        var spent = Left;
        Assert.Equal((0, fresh.Summons - 1, fresh.Turns - 1, false), (spent.Keys, spent.Summons, spent.Turns, spent.Shards));
        Assert.NotEqual(fresh.Tasks, spent.Tasks);

        Game.Reopen();
        // A restart on the same day must neither renew nor lose anything.
        Assert.Equal(spent, Left);
        if (!isThere) Game.Reopen(TimeSpan.FromDays(1));
        else
        {
            Game.Clock.Shift = TimeSpan.FromDays(1);
            Pass(2);
        }
        Assert.Equal(fresh, Left);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_clock_that_is_corrected_during_play_skips_no_midnight(int ahead)
    {
        int days = 0;
        Shift(ahead);
        Shift(-ahead);
        // Subscribes only now, so that the jumps ahead and back are not counted.
        this.Sub(MessageId.new_day, () => days++);
        for (int day = 0; day < 4; day++) Shift(1);
        // With ahead = 3, the first three of these days had been shown before, and must still be
        // announced.
        Assert.Equal(4, days);

        void Shift(int by)
        {
            Game.Clock.Shift += TimeSpan.FromDays(by);
            Pass(2);
        }
    }

    [Fact]
    public void A_clock_that_was_ahead_gives_nothing_back_and_the_next_day_still_begins()
    {
        Game.Reopen(TimeSpan.FromDays(30));
        var fresh = Left;
        PlayerService.RouletteService.SpinFree();
        PlayerService.HeroService.ShardFilms.CountOne();
        var spent = Left;
        Game.Reopen(TimeSpan.FromDays(-30));
        Assert.Equal(spent, Left);
        // This is 29 days before the date on which the values were spent, yet a new day.
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.Equal(fresh, Left);
    }
}
