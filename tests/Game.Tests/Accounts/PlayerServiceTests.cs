/*
 * Checks how Singleton.Of creates services on demand and how PlayerService.InitializeServices
 * starts them in order. The small service classes note their names in s_made when constructed, so
 * the list shows both order and repetition. No game is started; the test ticks the loop by hand.
 */
namespace Accounts;

public sealed class PlayerServiceTests : IDisposable
{
    static readonly List<string> s_made = [];

    class Service
    {
        /// <summary>
        /// GetType returns the derived class, so the list gets "Rings" and not "Service".
        /// </summary>
        protected Service() => s_made.Add(GetType().Name);
    }

    sealed class Heroes : Service;
    sealed class Gears : Service;
    sealed class Rings : Service;

    /// <summary>
    /// Clears whatever earlier tests left in the static state, not only what this class leaves
    /// behind.
    /// </summary>
    public PlayerServiceTests() => Dispose();

    public void Dispose()
    {
        StaticState.Reset();
        Loop.Reset();
        s_made.Clear();
    }

    sealed class Hen
    {
        public Hen() => Singleton.Of<Egg>();
    }

    sealed class Egg
    {
        public Egg() => Singleton.Of<Hen>();
    }

    [Fact]
    public void Services_that_need_each_other_are_named_in_the_error() =>
        Assert.Contains("+Hen", Assert.ThrowsAny<Exception>(() => Singleton.Of<Hen>()).GetBaseException().Message);

    [Fact]
    public void Services_are_created_once_and_in_order_with_one_group_per_frame()
    {
        static async Task Initialize()
        {
            await Wait.Frames(3);
            s_made.Add("awaited");
        }

        // Registered out of order on purpose, since StartOrder has to decide.
        PlayerService.AddToStart(StartOrder.idle_reward, Initialize);
        PlayerService.AddToStart(StartOrder.ring, () => Singleton.Of<Rings>());
        PlayerService.AddToStart(StartOrder.gear, () => Singleton.Of<Gears>());
        PlayerService.AddToStart(StartOrder.hero, () => Singleton.Of<Heroes>());
        // Already created here, so the start must not create it again.
        Singleton.Of<Rings>();

        Loop.AttachThread();
        var start = PlayerService.InitializeServices();
        // The first group runs at once, and the second waits for a tick.
        Assert.Equal(["Rings", "Heroes"], s_made);
        Loop.Tick(0.01);
        Assert.Equal(["Rings", "Heroes", "Gears"], s_made);
        for (int i = 0; i < 5; i++) Loop.Tick(0.01);
        Assert.True(start.IsCompletedSuccessfully);
        Assert.Equal(["Rings", "Heroes", "Gears", "awaited"], s_made);
    }
}
