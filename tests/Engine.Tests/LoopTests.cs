/*
 * Checks the engine's loop and what hangs on it: the life of scene objects, waits and flows,
 * tweens, collisions and a puppet's animation. Loop is static, so it is reset before and after
 * each test, and its errors are gathered in a list. Time passes only when a test calls Loop.Tick,
 * directly or through Run, which makes the order of events repeatable. Witness components write
 * their events to a list the test compares.
 */
using System.Numerics;

namespace Engine.Tests;

[Collection("Engine")]
public sealed class LoopTests : IDisposable
{
    readonly List<string> _errors = [];

    public LoopTests()
    {
        Loop.Reset();
        // Errors arrive here as "place: message" instead of being thrown at the test, so a test
        // that expects none has to check the list.
        Loop.OnError = (error, place) => _errors.Add($"{place}: {error.Message}");
    }

    public void Dispose() => Loop.Reset();

    static void Run(double seconds)
    {
        // Adding up 1/60 can end a hair below the goal and cause one tick too many; the small
        // margin prevents that. 0.1 seconds are 6 ticks, while 0.06 seconds are rounded up to 4.
        for (double time = 0; time < seconds - 1e-9; time += 1 / 60.0) Loop.Tick(1 / 60.0);
    }

    /// <summary>
    /// Writes its events to a list that several witnesses can share, so the order between objects
    /// can be compared.
    /// </summary>
    sealed class Witness(List<string> log, string name) : SceneComponent
    {
        protected override void OnCreated() => log.Add($"{name} created");
        protected override void OnEnabled() => log.Add($"{name} on");
        protected override void OnUpdate(float seconds) => log.Add($"{name} update");
        protected override void OnDisabled() => log.Add($"{name} off");
        protected override void OnDestroyed() => log.Add($"{name} destroyed");
    }

    [Fact]
    public void A_template_is_created_parents_first_even_while_switched_off()
    {
        List<string> log = [];
        var parent = new SceneObject("parent") { Active = false };
        var child = new SceneObject("child", parent);
        // The child gets its component before the parent does, so the order checked below cannot
        // come from the order of adding.
        child.Add(new Witness(log, "child"));
        parent.Add(new Witness(log, "parent"));
        // Objects outside the scene stay without any event, which is what makes them usable as
        // templates.
        Assert.Empty(log);

        // Entering the scene creates the components even though the parent is inactive; they are
        // neither enabled nor updated until it is switched on.
        parent.SetParent(Scene.Root);
        Loop.Tick(0.01);
        Assert.Equal(["parent created", "child created"], log);

        log.Clear();
        parent.Active = true;
        Loop.Tick(0.01);
        // Switching off runs from parent to child, destroying from child to parent, so a child can
        // still rely on its parent while it is destroyed.
        parent.Destroy();
        Loop.Tick(0.01);
        Assert.Equal(["parent on", "child on", "parent update", "child update",
            "parent off", "child off", "child destroyed", "parent destroyed"], log);
    }

    sealed class Failing : SceneComponent
    {
        protected override void OnUpdate(float seconds) => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void A_failing_component_is_named_and_does_not_stop_the_others()
    {
        List<string> log = [];
        // The failing object is added first, so its exception comes up before the good one has had
        // its turn.
        new SceneObject("bad", Scene.Root).Add<Failing>();
        new SceneObject("good", Scene.Root).Add(new Witness(log, "good"));
        Loop.Tick(0.01);
        Assert.Contains("good update", log);
        Assert.Contains(_errors, error => error.Contains("Scene/bad Failing") && error.Contains("broken"));
    }

    [Fact]
    public void Scale_zero_stops_game_time_and_nothing_else()
    {
        var (game, real) = (false, false);
        async Task Pause(Task wait, Action then) { await wait; then(); }
        Loop.AttachThread();
        Loop.TimeScale = 0;
        Pause(Wait.Seconds(0.1f), () => game = true).Forget();
        Pause(Wait.RealSeconds(0.1f), () => real = true).Forget();
        var (notice, clock) = (new Widget(), new Widget { IsInGameTime = true });
        // Both widgets fade from 1 to 0. The notice runs in real time and finishes, while the
        // clock follows game time and stays at 1.
        foreach (var each in new[] { notice, clock }) Tween.Run(each, "fade", 0.1f, t => each.Alpha = 1 - t);
        Run(0.5);
        Assert.True(real);
        Assert.False(game);
        Assert.Equal((0, 1), (notice.Alpha, clock.Alpha));
        Loop.TimeScale = 2;
        // 0.06 seconds make 4 ticks, or about 0.067 seconds, which the scale of 2 turns into 0.133
        // seconds of game time. That is enough for the wait of 0.1 that was begun while time stood
        // still; at a scale of 1 it would not be.
        Run(0.06);
        Assert.True(game);
    }

    [Fact]
    public void Flows_resume_on_the_loop_log_failures_and_end_quietly_when_cancelled()
    {
        int resumed = 0;
        Loop.AttachThread();
        // The awaited work runs on a pool thread, so the thread number noted afterwards tells
        // whether the flow came back to the loop.
        async Task FromElsewhere() { await Task.Run(() => 1); resumed = Environment.CurrentManagedThreadId; }
        async Task Failure() { await Wait.NextFrame(); throw new InvalidOperationException("flow broke"); }
        bool hasEnded = false;
        async Task Endless(CancellationToken cancel)
        {
            // The wait is far longer than the test, so the finally block can only be reached
            // through cancellation.
            try { await Wait.Seconds(100, cancel); }
            finally { hasEnded = true; }
        }

        var home = new SceneObject("home", Scene.Root);
        FromElsewhere().Forget();
        Failure().Forget();
        // The witness's Lifetime is cancelled when its object is destroyed, which ends the flow.
        Endless(home.Add(new Witness([], "")).Lifetime).Forget();
        home.Destroy();
        // The pool thread finishes at an unknown time, so the loop is ticked until both results
        // are there, for at most ten seconds. The condition runs on the test's thread, and so do
        // the ticks.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Loop.Tick(0.01);
            return resumed != 0 && _errors.Count > 0;
        }, 10_000));
        Assert.True(hasEnded);
        Assert.Equal(Environment.CurrentManagedThreadId, resumed);
        // A single error means that the cancelled flow was not reported as a failure.
        Assert.Contains("flow broke", Assert.Single(_errors));
    }

    [Fact]
    public void A_new_tween_replaces_the_old_one_and_dies_with_its_owner()
    {
        var owner = new SceneObject("owner", Scene.Root).Add(new Witness([], ""));
        bool first = false, second = false;
        owner.ScaleTo(5, 0.1f).Then(() => first = true);
        owner.ScaleTo(2, 0.1f).Then(() => second = true);
        Run(0.2);
        Assert.Equal(new Vector2(2), owner.Object.Scale);
        // The replaced tween must not call its Then, neither at once nor at the time it would have
        // ended.
        Assert.True(second && !first);

        owner.ScaleTo(3, 0.1f).Then(() => first = true);
        owner.Object.Destroy();
        Run(0.2);
        Assert.False(first);
        Assert.Empty(_errors);
    }

    [Fact]
    public void Rays_hit_what_they_start_in_and_queries_fill_the_given_buffer()
    {
        // Places a collider on the x axis. A layer is a number here, while queries and TriggerMask
        // take bits, so layer 10 is matched by 1 << 10.
        Collider Stand(float x, int layer, float radius = 0.5f)
        {
            var home = new SceneObject("body", Scene.Root) { Position = new Vector2(x, 0) };
            return home.Add(new Collider { Layer = layer, Radius = radius });
        }
        Collider near = Stand(0.2f, 10), far = Stand(3, 10), friend = Stand(1, 9);
        // The near circle reaches from -0.3 to 0.7 and so contains the ray's start. The friend at
        // 1 lies on layer 9, outside the mask.
        Assert.Same(near, Physics.Ray(Vector2.Zero, Vector2.UnitX, 5, 1 << 10));
        near.Object.Active = false;
        Assert.Same(far, Physics.Ray(Vector2.Zero, Vector2.UnitX, 5, 1 << 10));
        // The far circle begins at 2.5, beyond a ray of length 2.
        Assert.Null(Physics.Ray(Vector2.Zero, Vector2.UnitX, 2, 1 << 10));

        var found = new Collider[1];
        // The box from 0 to 4 touches both the friend and the far collider, but the buffer has
        // room for one, and the result counts only what was stored.
        Assert.Equal(1, Physics.OverlapBox(new Vector2(2, 0), new Vector2(4, 1), 1 << 9 | 1 << 10, found));
        var trigger = new SceneObject("trap", Scene.Root) { Position = new Vector2(-5, 0) }.Add(new Collider { Size = Vector2.One, TriggerMask = 1 << 9 });
        List<string> touched = [];
        trigger.Entered = other => touched.Add("in");
        trigger.Exited = other => touched.Add("out");
        Run(0.05);
        friend.Object.Position = new Vector2(-5, 0);
        Run(0.1);
        // Switching the object off reports the exit immediately, as there is no tick before the
        // check.
        friend.Object.Active = false;
        Assert.Equal(["in", "out"], touched);

        // A bullet that is disabled by its first hit reports no other.
        Stand(-10, 9);
        Stand(-10, 9);
        var bullet = Stand(-10, 8);
        bullet.TriggerMask = 1 << 9;
        int hits = 0;
        // Both targets lie exactly where the bullet is, so they are met in the same tick. The
        // handler switches the bullet off during the first report, which must suppress the second.
        bullet.Entered = _ => { hits++; bullet.Object.Active = false; };
        Run(0.1);
        Assert.Equal(1, hits);
    }

    [Fact]
    public void An_object_added_to_a_destroyed_view_never_enters_the_scene()
    {
        List<string> log = [];
        var view = new SceneObject("view", Scene.Root);
        // The view counts as destroyed from this call on, before any tick, so what is added
        // afterwards must not be created.
        view.Destroy();
        var late = new SceneObject("late", view);
        late.Add(new Witness(log, "late"));
        Loop.Tick(0.01);
        Assert.Empty(log);
        Assert.Empty(view.Children);
    }

    [Fact]
    public void Emptying_a_destroyed_view_does_not_take_for_ever()
    {
        var view = new SceneObject("view", Scene.Root);
        new SceneObject("child", view);
        view.Destroy();
        // Runs on another thread so that an endless loop fails the test after ten seconds instead
        // of hanging it.
        var emptying = Task.Run(view.DestroyChildren);
        Assert.True(SpinWait.SpinUntil(() => emptying.IsCompletedSuccessfully, 10_000));
    }

    [Fact]
    public void An_animation_that_a_figure_lacks_still_completes()
    {
        // Opens a folder without figures, so the puppet has no animation called "die".
        Art.Open("/nowhere", _ => { });
        var puppet = new Puppet("nobody");
        int ended = 0;
        puppet.Play("die", completed: () => ended++);
        for (int i = 0; i < 10; i++) puppet.Advance(0.1f);
        // Code waiting for the end of an animation would otherwise never go on. The second of
        // advancing also shows that the call is not repeated.
        Assert.Equal(1, ended);
    }
}
