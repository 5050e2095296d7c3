/*
 * Checks the quest diary through the player's services: when it opens and ends, when its tasks can
 * be claimed and when its gifts are handed out. The tests move the main quest forward to open the
 * diary, shift the clock with `PassDays` and read the result back from `Diary`. The clock offset
 * is static and adds up within a test, so the steps depend on their order.
 */
using Accounts;

namespace Quests;

public sealed class DiaryTests : GameTest
{
    static readonly double s_day = TimeSpan.FromDays(1).TotalSeconds;

    static DiaryService Diary => PlayerService.DiaryService;

    static void PassDays(int days)
    {
        // The clock jumps before `Installation.Pass` runs, so whatever reacts to time there
        // already sees the new day.
        TimeService.CheatTime += days * s_day;
        Installation.Pass(2);
    }

    [Fact]
    public void The_diary_begins_after_a_main_quest_opens_a_page_a_day_and_ends_after_a_month()
    {
        var told = new List<bool>();
        this.Sub<bool>(MessageId.on_update_diary, told.Add);
        PlayerService.QuestService.GoTo(34);
        Assert.False(Diary.IsOpenEvent());
        PlayerService.QuestService.GoTo(36);
        Assert.Equal((true, 0), (Diary.IsOpenEvent(), Diary.GetDayIndex()));

        // Tasks of later days count already, but are not paid yet.
        Diary.CheatCompletedAllQuests();
        int tomorrow = Diary.GetQuestInDay(1)[0].QuestId;
        Assert.False(Diary.IsQuestsInDayClaimable(1));
        Assert.Equal(LogicCode.DIARY_QUEST_NOT_HAVE_CLAIMABLE_QUEST_TO_CLAIM, Diary.ClaimOneQuest(tomorrow).LogicCode);
        PassDays(1);
        Assert.Equal(LogicCode.SUCCESS, Diary.ClaimOneQuest(tomorrow).LogicCode);
        Assert.Equal(LogicCode.DIARY_QUEST_NOT_HAVE_CLAIMABLE_QUEST_TO_CLAIM, Diary.ClaimOneQuest(tomorrow).LogicCode);

        // 1 + 28 = 29 days leave the diary open, and the 30th day ends it.
        PassDays(28);
        Assert.True(Diary.IsOpenEvent());
        PassDays(1);
        Assert.False(Diary.IsOpenEvent());
        // The messages match the opening, the jumps of 1 and 28 days, and the end: a long jump
        // sends one message, not one a day.
        Assert.Equal([true, true, true, false], told);

        // The next main quest opens the diary again, but claimed tasks stay claimed.
        PlayerService.QuestService.GoTo(37);
        Assert.Equal((true, 0, 1), (Diary.IsOpenEvent(), Diary.GetDayIndex(), Diary.GetQuestCompleted()));
    }

    [Fact]
    public void A_clock_that_was_put_back_leaves_the_first_page_open()
    {
        PlayerService.QuestService.GoTo(36);
        TimeService.CheatTime -= 3 * s_day;
        Assert.Equal((true, 0), (Diary.IsOpenEvent(), Diary.GetDayIndex()));
    }

    [Fact]
    public void A_diary_gift_needs_its_number_of_tasks_and_is_given_once()
    {
        PlayerService.QuestService.GoTo(36);
        Diary.CheatCompletedAllQuests();
        PassDays(13);
        int step = Diary.Gifts.Steps.First();
        var tasks = Diary.GetDayIndexs().SelectMany(Diary.GetQuestInDay).Select(quest => quest.QuestId).ToList();
        // One task fewer than the gift needs, so the same call gives nothing before the last claim
        // and something after it.
        foreach (int task in tasks.Take(step - 1)) Diary.ClaimOneQuest(task);
        Assert.Empty(Diary.Gifts.Take(step));
        Diary.ClaimOneQuest(tasks[step - 1]);
        Assert.NotEmpty(Diary.Gifts.Take(step));
        Assert.Empty(Diary.Gifts.Take(step));
    }

    [Fact]
    public void A_finished_diary_has_nothing_more_in_later_months()
    {
        PlayerService.QuestService.GoTo(36);
        Diary.CheatCompletedAllQuests();
        PassDays(13);
        foreach (int day in Diary.GetDayIndexs()) Assert.True(Diary.ClaimQuest(day).IsSuccess);
        // Read before `TakeAll`: with the tasks claimed, only gifts are left to keep `HasMore`
        // true.
        bool isLastGiftLeft = Diary.HasMore;
        Diary.Gifts.TakeAll();
        Assert.Equal((true, false, true), (isLastGiftLeft, Diary.HasMore, Diary.IsOpenEvent()));

        // 13 + 17 = 30 days end the diary, so the next main quest opens it anew.
        PassDays(17);
        PlayerService.QuestService.GoTo(37);
        Assert.Equal((false, true), (Diary.HasMore, Diary.IsOpenEvent()));
    }
}
