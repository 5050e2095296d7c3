/*
 * Plays the campaign in short steps of game time and checks what the screen shows when a boss
 * enters or falls. The tests listen for campaign messages and then look up the scene's objects at
 * that moment. Progress is measured in game time, and a limit of 200 seconds ends a loop whose
 * event does not come. Dispose fails a test that has left an error in the room.
 */
using Views;

namespace Modes;

/// <summary>The entrance of a boss and the lighting of a lamp.</summary>
[Collection("Game")]
public sealed class RoadMomentTests : IDisposable
{
    readonly Room _room = new();

    public RoadMomentTests() => PlayerService.PlayerStatsService.CheatStatLevel(StatType.attack, 1_000_000);

    public void Dispose()
    {
        Assert.Empty(_room.Errors);
        _room.Dispose();
    }

    [Fact]
    public void The_name_of_each_boss_appears_at_its_time_in_the_entrance()
    {
        List<double> named = [];
        double announced = 0.0;
        this.Sub(MessageId.campaign_fight_boss, () => announced = Loop.GameTime);
        // A boss counts once, when its name changes from hidden to shown. While there is no boss
        // activity the count is null, and null > 0 is false.
        for (bool wasNamed = false; named.Count < 3 && Loop.GameTime < 200; Room.Run(0.01))
        {
            bool isNamed = Scene.Find<ActivityBossFight>()?.Object.GetAllInChildren<Label>(alsoInactive: false).Count > 0;
            if (isNamed && !wasNamed) named.Add(Loop.GameTime - announced);
            wasNamed = isNamed;
        }
        Assert.Equal(3, named.Count);
        Assert.All(named, seconds => Assert.InRange(seconds, BossEnters.Named, BossEnters.Named + 0.1));
    }

    [Fact]
    public void A_boss_whose_name_is_wider_than_the_window_causes_no_error()
    {
        Loop.AttachThread();
        // The name also has to avoid the eyes, whose place changes with the fight.
        for (int i = 0; i < 5; i++)
        {
            Boot.Application.Canvas.Fit(1080, 1920);
            UIService.OpenActivityAsync($"{ActivityType.activity_boss_fight}", args: [101, "4403"]).Forget();
            Room.Run(0.2);
            Boot.Application.Canvas.Fit(200, 1920);
            Room.Run(3);
        }
        Boot.Application.Canvas.Fit(1080, 1920);
    }

    [Fact]
    public void However_soon_a_boss_falls_its_lamp_stands_in_the_middle_and_the_hero_beside_it()
    {
        int fallen = 0;
        this.Sub(MessageId.campaign_boss_fight_win, () => fallen++);
        for (int seen = 0; seen < 4 && Loop.GameTime < 200; Room.Run(0.01))
        {
            // Skipping still runs the loop's step, so game time goes on.
            if (fallen == seen) continue;
            seen = fallen;
            Room.Run(1.7);
            float middle = ManagerModeBase.Camera2D.Position.X;
            float lamp = RoadLamps.FlameNear(middle).Point.X;
            Assert.Equal(lamp, middle, 0.3f);
            Assert.InRange(Math.Abs(ManagerModeBase.Instance!.Player!.SkeletonAnim.Feet.Point.X - lamp), 2.2f, 2.6f);
        }
        Assert.Equal(4, fallen);
    }
}
