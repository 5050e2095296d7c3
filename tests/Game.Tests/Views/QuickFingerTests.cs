namespace Views;

/// <summary>Taps fast and everywhere, over all views that are registered as templates. New views are included automatically.</summary>
[Collection("Game")]
public sealed class QuickFingerTests
{
    const int Taps = 3000;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Quick_taps_everywhere_leave_no_view_open_and_no_button_dead(int seed)
    {
        using var room = new Room(seed);
        var random = new Random(seed);
        // The start can't run twice, and neither can the choice between two journeys, which belongs to it.
        string[] keys = [.. Templates.KeysOf<View>()
            .Except([nameof(ActivityType.activity_start_game), nameof(ActivityType.activity_data_conflict_select)]).Order()];
        Assert.NotEmpty(keys);
        var size = Boot.Application.Canvas.Size;

        for (int i = 0; i < Taps; i++)
        {
            if (i % 12 == 0) ViewOpener.Open(keys[random.Next(keys.Length)]).Forget();
            if (i % 40 == 0) Touch.GoBack();
            var place = new Vector2(random.NextSingle(), random.NextSingle()) * size;
            room.Finger.Press(place);
            if (i % 5 == 0) room.Finger.Move(place + new Vector2(0, 200));
            if (i % 3 == 0) Loop.Tick(0.016);
            room.Finger.Lift(place);
            if (i % 2 == 0) Loop.Tick(random.NextDouble() * 0.1);
        }
        // The battle goes on, and may open a view meanwhile.
        for (int tries = 0; tries < 5 && Left().Any(); tries++)
        {
            // If a main screen was opened, its battle would go on showing bosses and victories.
            Modes.ManagerModeBase.Instance?.OnCloseMode();
            Room.Run(1);
            Room.CloseAll();
        }

        // `CloseAll` leaves the developer's log open.
        Boot.Application.Canvas.Object.GetInChildren<LogViewer>()?.Object.Destroy();

        Assert.Empty(room.Errors);
        Assert.Empty(Left());

        int taps = 0;
        var button = new Button().Fill();
        button.OnClick += () => taps++;
        ScreenContainer.Find(UiConstant.SCREENS)!.Current!.Add(button);
        room.Tap(button);
        Assert.Equal(1, taps);
    }

    static IEnumerable<SceneObject> Left() => Boot.Application.Canvas.Object.GetAllInChildren<Widget>()
        .Where(widget => widget is ModalContainer or ActivityContainer).SelectMany(layer => layer.Object.Children);
}
