using Boot;
using Campaign;
using Engine;
using VelBase.Singletons;
using Workshop;

namespace Modes;

public sealed class LongPlayTests : IDisposable
{
    private readonly string _saves = Directory.CreateTempSubdirectory("lanternway").FullName;

    public void Dispose()
    {
        Boot.Application.Quit();
        StaticState.Reset();
        Loop.Reset();
        Directory.Delete(_saves, recursive: true);
    }

    [Fact]
    public void Hours_of_play_bring_the_player_on_and_leave_nothing_behind()
    {
        const double hour = 3600;
        StaticState.Reset();
        Loop.Reset();
        var game = new HeadlessPlay(new LaunchOptions { ContentFolder = LaunchOptions.FindContent(), SaveFolder = _saves, Seed = 3 });
        var (first, second, third) = (game.Play(hour), game.Play(hour), game.Play(hour));

        Assert.Equal(0, third.errors);
        // Training alone brings a player to the 34th stage, by the arithmetic with which the economy was made.
        Assert.True(CampaignHelper.GetOrder(third.highestStage) > 29, $"{first.highestStage} after an hour, {third.highestStage} after three");
        Assert.True(third.highestStage > first.highestStage);
        // No wave gets stuck: enemies fall all the time.
        Assert.True(second.kills - first.kills > 500 && third.kills - second.kills > 500);
        // What grows are the pools, by the kinds of enemies that the player has met.
        Assert.True(third.objects < first.objects + 150, $"{first.objects}, then {third.objects} objects");
        Assert.True(third.memoryMB < first.memoryMB + 10, $"{first.memoryMB}, then {third.memoryMB} MB");
        Assert.True(third.bytesPerFrame < 2000);
        Assert.True(third.timesRealTime > 200);
    }
}
