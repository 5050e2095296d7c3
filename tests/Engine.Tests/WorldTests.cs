/*
 * Checks how LandLight tints a land and how a WorldWindow draws, hides and destroys its world.
 * Loop keeps state between tests, so it is reset before each canvas is made and again afterwards.
 */
namespace Engine.Tests;

[Collection("Engine")]
public sealed class WorldTests : IDisposable
{
    readonly Canvas _canvas;

    public WorldTests()
    {
        Loop.Reset();
        _canvas = new Canvas();
    }

    public void Dispose() => Loop.Reset();

    sealed class Thing : Drawable
    {
        public static readonly List<string> Drawn = [];

        protected internal override void OnDraw(Painter painter) => Drawn.Add(Object.Name);
    }

    /// <summary>
    /// Returns the names in the order they were drawn. The list is static, so it is emptied first,
    /// and the painter may be null because Thing does not use it.
    /// </summary>
    static string Seen(WorldWindow window)
    {
        Thing.Drawn.Clear();
        window.Stage.Draw(null!);
        return string.Join(' ', Thing.Drawn);
    }

    [Fact]
    public void Light_runs_over_a_land_with_soft_edges()
    {
        var (dark, bright) = (Color.Parse("#404040"), Color.Parse("#C0C0C0"));
        var light = new LandLight { Edge = 2, Bright = bright, Near = Color.White, Far = Color.Parse("#FF0000") };
        light.Shade(dark, 1);
        light.Advance(2);
        Assert.Equal(dark, light.Tint(5, speed: 1));

        (light.Middle, light.Reach) = (5, 4);
        Span<float> bends = stackalloc float[4];
        light.Bends(bends);
        // The light spans 5 - 4 = 1 to 5 + 4 = 9, and edges of 2 put full brightness between 3 and
        // 7. At 8 the tint is therefore halfway.
        Assert.Equal([1, 3, 7, 9], bends.ToArray());
        Assert.Equal((dark, bright, dark), (light.Tint(1, 1), light.Tint(7, 1), light.Tint(9, 1)));
        Assert.Equal(Color.Lerp(dark, bright, 0.5f), light.Tint(8, 1));
        Assert.Equal(new Color(bright.R, 0, 0), light.Tint(5, speed: 0));
    }

    [Fact]
    public void A_window_shows_its_own_world_which_rests_and_ends_with_it()
    {
        var (lands, hero) = (new SceneObject("lands"), new SceneObject("hero"));
        // Without a root of its own, this window shows Scene.Root, where the foe is placed.
        var battle = new WorldWindow(new Camera());
        var (map, preview) = (new WorldWindow(new Camera(), lands), new WorldWindow(new Camera(), hero));
        _canvas.AddAll(battle, map, preview);
        new SceneObject("foe", Scene.Root).Add<Thing>();
        var isle = new SceneObject("isle", lands);
        isle.Add<Thing>();
        new SceneObject("tree", isle).Add<Thing>();
        hero.Add<Thing>();
        Assert.Equal(("foe", "isle tree", "hero"), (Seen(battle), Seen(map), Seen(preview)));

        map.Visible = false;
        Assert.False(isle.ActiveInHierarchy);
        map.Visible = true;
        Assert.Equal("isle tree", Seen(map));
        map.Object.Destroy();
        Assert.True(isle.IsDestroyed);
        Assert.Equal("foe", Seen(battle));
    }
}
