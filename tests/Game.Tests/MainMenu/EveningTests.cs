/*
 * Plays two hours of game time by tapping random buttons in a room with a fixed seed. Time
 * advances in frames of 1/30 second, and at least 1.7 seconds lie between taps. In the end there
 * must be no errors, four well-known buttons must have been tapped, and the campaign progress must
 * be far enough and survive a reopening.
 */
using Campaign;
using Views;

namespace MainMenu;

/// <summary>A new player who taps on everything for a whole evening.</summary>
[Collection("Game")]
public sealed class EveningTests
{
    const double Evening = 7200, Frame = 1 / 30.0, BetweenTaps = 1.7;

    [Fact]
    public void Random_taps_break_nothing_and_lose_no_progress()
    {
        int taps = 0;
        using var room = new Room(seed: 5);
        var random = new Random(5);
        var seen = new HashSet<string>();
        for (double end = Loop.GameTime + Evening, next = 0; Loop.GameTime < end; Loop.Tick(Frame))
        {
            if (Loop.GameTime < next) continue;
            next = Loop.GameTime + BetweenTaps;
            // `PatientPlayer` may close the open page, so it acts only before every fourth tap.
            if (taps % 4 == 0) PatientPlayer.Act();
            // Collected anew for each tap, because the last one may have opened or closed a view.
            var buttons = Boot.Application.Canvas.Object.GetAllInChildren<Widget>()
                .Where(widget => widget is Button or ButtonHold && widget.Object.ActiveInHierarchy && widget is not ModalBackdrop).ToList();
            var button = buttons[random.Next(buttons.Count)];
            seen.Add(button.Object.Name);
            room.Tap(button);
            taps++;
            // About one tap in twenty is followed by the back action.
            if (random.Next(20) == 0) Touch.GoBack();
        }
        Assert.Empty(room.Errors);
        Assert.Superset(new HashSet<string> { "settings", "portrait", "upgrade", "close" }, seen);
        int stage = PlayerService.CampaignService.GetMaxStage();
        Assert.True(CampaignHelper.GetOrder(stage) > 15, $"only {stage} after {taps} taps");
        room.Reopen();
        Assert.Equal(stage, PlayerService.CampaignService.GetMaxStage());
        Assert.Empty(room.Errors);
    }
}
