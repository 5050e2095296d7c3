/*
 * Drives the zodiac screens through simulated taps and back keys in a Room, which runs the game's
 * interface step by step. The first test follows a look from the main modal through its animation
 * to the rewards and back. The second opens each sign and its stars from the turning wheel. Time
 * advances only where a test calls Room.Run, so each wait has to be long enough for the transition
 * before it to finish.
 */
using Views;
using Zodiac;

namespace Companions;

/// <summary>
/// xUnit runs the tests of one collection one after another, which matters here because Room and
/// PlayerService are reached through static members.
/// </summary>
[Collection("Game")]
public sealed class ZodiacScreenTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// Gives null when the modal in front is of another type, so the same call both finds a modal
    /// and tells whether it is the one showing.
    /// </summary>
    static T? Front<T>() where T : Modal => Room.Modals.Current as T;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_animation_of_a_look_ends_with_a_tap_or_the_back_key_and_can_be_skipped(bool hasKey)
    {
        UIService.OpenModalAsync(ModalType.modal_zodiac_main).Forget();
        Room.Run(1);
        Look();
        GoOn();

        // The skip button pressed after this look acts on the next one: the third look below
        // reaches the rewards with no tap to end an animation.
        Look();
        GoOn(skipNext: true);

        _room.Tap(Room.Named(Front<ModalZodiacMain>()!, "look"));
        Room.Run(0.5);
        GoOn();
        Assert.Empty(_room.Errors);

        // A snapshot of the wheel and level labels. Comparing it before and during the animation
        // shows whether the find is given away early.
        string[] Texts() => [.. Front<ModalZodiacMain>()!.Object.GetAllInChildren<SkyWheel>().Cast<Widget>()
            .Concat(Front<ModalZodiacMain>()!.Object.GetAllInChildren<ProcessLevelDetailUI>())
            .SelectMany(part => part.Object.GetAllInChildren<Label>()).Select(label => label.Text)];

        void Look()
        {
            string[] before = Texts();
            _room.Tap(Room.Named(Front<ModalZodiacMain>()!, "look"));
            Room.Run(0.4);
            Assert.Null(Front<ModalZodiacShowRewards>());
            // The view behind the animation does not show yet what was found.
            Assert.Equal(before, Texts());
            if (hasKey) Touch.GoBack();
            else _room.Finger.Tap(Room.Modals.CanvasRect.Center);
            Room.Run(0.5);
        }

        void GoOn(bool skipNext = false)
        {
            Room.Run(1);
            var rewards = Front<ModalZodiacShowRewards>()!;
            if (skipNext) _room.Tap(Room.Named(rewards, "skip"));
            _room.Tap(rewards);
            Room.Run(0.5);
            Assert.NotNull(Front<ModalZodiacMain>());
        }
    }

    [Fact]
    public void A_tap_on_a_sign_opens_it_however_far_the_wheel_has_turned()
    {
        // Owning one star at level 1 makes the loop below open pages for owned as well as missing
        // stars.
        PlayerService.ZodiacService.OnReceiveZodiacStar(18, 1);
        UIService.OpenModalAsync(ModalType.modal_zodiac_main).Forget();
        Room.Run(130);
        foreach (var sign in Enum.GetValues<ZodiacType>())
        {
            _room.Tap(Room.Named(Front<ModalZodiacMain>()!, $"{sign}"));
            Room.Run(0.8);
            var page = Front<ModalZodiacType>()!;
            foreach (var star in PlayerService.ZodiacService.Config.Signs[sign])
            {
                _room.Tap(Room.Named(page, $"star_{star.id}"));
                Room.Run(0.1);
                // Inactive labels are left out, so a name only counts while it is visible; the
                // size 42 tells the heading from other labels with the same text.
                Assert.Contains(page.Object.GetAllInChildren<Label>(alsoInactive: false),
                    label => label.Style.Size == 42 && label.Text == LocalizeService.GetLocalizedString($"zodiac_star_name_{star.id}"));
            }
            _room.Tap(Room.Named(page, "close"));
            Room.Run(0.3);
        }
        Assert.Empty(_room.Errors);
    }
}
