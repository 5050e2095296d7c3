using Views;

namespace Modes;

/// <summary>What the road shows to whoever looks on.</summary>
[Collection("Game")]
public sealed class RoadMomentTests
{
    [Fact]
    public void Each_boss_has_its_name_beside_its_eyes_and_not_before()
    {
        using var room = new Room();
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.attack, 1_000_000);
        List<double> named = [];
        var announced = 0.0;
        this.Sub(MessageId.campaign_fight_boss, () => announced = Loop.GameTime);
        for (var wasNamed = false; named.Count < 3 && Loop.GameTime < 200; Room.Run(0.01))
        {
            var isNamed = Scene.Find<ActivityBossFight>()?.Object.GetAllInChildren<Label>(alsoInactive: false).Count > 0;
            if (isNamed && !wasNamed) named.Add(Loop.GameTime - announced);
            wasNamed = isNamed;
        }
        Assert.Equal(3, named.Count);
        Assert.All(named, seconds => Assert.InRange(seconds, BossEnters.Named, BossEnters.Named + 0.1));
        Assert.Empty(room.Errors);
    }
}
