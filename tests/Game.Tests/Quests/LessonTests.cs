using Tutorial;
using Views;

namespace Quests;

public sealed class LessonTests
{
    static TutorialService Lessons => PlayerService.TutorialService;
    static ActivityTutorialDialog? Dialog => ActivityContainer.Find(UiConstant.ACTIVITY_TUTORIAL)!.Activities.Values.OfType<ActivityTutorialDialog>().FirstOrDefault();

    static Room Start(Action? prepare = null) => new(prepare: prepare, ask: options => options with { HasLessons = true });

    /// <summary>Does what Maren and the hand say, and nothing else: taps what is pointed at, and what she says away.</summary>
    static void Follow(Room room, Func<bool> until, double seconds)
    {
        for (double left = seconds; left > 0 && !until(); left -= 0.5)
        {
            if (TutorialHand.Target is { IsWithinTouch: true } target) room.Tap(target);
            else if (Dialog != null) room.Finger.Tap(new(20, 300));
            Room.Run(0.5);
        }
    }

    [Fact]
    public void A_newcomer_who_follows_trains_and_is_paid()
    {
        using var room = Start();
        Room.Run(1);
        Assert.NotNull(Dialog);
        Follow(room, () => PlayerService.QuestService.GetCurrentMainQuestId() > 1, 60);
        Assert.Equal(2, PlayerService.QuestService.GetCurrentMainQuestId());
        Assert.True(Lessons.IsTutorialCompleted(TutorialFeatureType.first_tutorial));
        Assert.Empty(room.Errors);
    }
}
