/*
 * Opens the story over a running game and follows it until it closes and a battle begins, once by
 * waiting and once by taps. Pictures reads the state of both pages from the scene and Shown tells
 * whether the story is still there, so both need a fresh look after each step.
 */
using Story;
using Views;

namespace MainMenu;

/// <summary>The story at the beginning.</summary>
[Collection("Game")]
public sealed class StoryTests : IDisposable
{
    readonly Room _room = new();
    int _battles;

    /// <summary>
    /// The room is open before this subscription, so a battle that began with it isn't counted.
    /// </summary>
    public StoryTests() => this.Sub(MessageId.on_enter_game_mode, () => _battles++);

    static ActivityStory? Shown => Scene.Find<ActivityStory>();

    /// <summary>Number of visible pictures on each page; 0 for a page that was turned.</summary>
    static int[] Pictures => [.. Shown!.Object.GetAllInChildren<StoryPage>()
        .Select(page => page.Alpha < 1 ? 0 : page.Object.GetAllInChildren<StoryPageUnit>().Count(picture => picture.Alpha == 1))];

    public void Dispose() => _room.Dispose();

    void Open()
    {
        Loop.AttachThread();
        ViewOpener.Open(nameof(ActivityType.activity_story)).Forget();
        Room.Run(0.4);
    }

    [Fact]
    public void The_story_goes_on_by_itself_and_then_the_battle_begins()
    {
        Open();
        // With the 0.4 seconds of Open, the looks come after 9.4, 18.4 and 21.4 seconds.
        Room.Run(9);
        Assert.Equal([4, 0], Pictures);
        Room.Run(9);
        Assert.Equal([0, 3], Pictures);
        Room.Run(3);
        Assert.Equal((null, 1), (Shown, _battles));
    }

    [Fact]
    public void Taps_complete_the_pictures_one_by_one_and_then_turn_the_page()
    {
        Open();
        for (int picture = 1; picture <= 4; picture++)
        {
            Assert.Equal([picture - 1, 0], Pictures);
            Tap();
        }
        Assert.Equal([4, 0], Pictures);
        Tap();
        Assert.Equal([0, 0], Pictures);
        for (int taps = 0; taps < 3; taps++) Tap();
        Assert.Equal([0, 3], Pictures);
        // The second tap comes while the story is already closing.
        for (int taps = 0; taps < 2; taps++) _room.Tap(Shown!);
        Room.Run(0.5);
        Assert.Equal((null, 1), (Shown, _battles));
        Assert.Empty(_room.Errors);
    }

    void Tap()
    {
        _room.Tap(Shown!);
        Room.Run(0.1);
    }
}
