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

    static string Seen(WorldWindow window)
    {
        Thing.Drawn.Clear();
        window.Stage.Draw(null!);
        return string.Join(' ', Thing.Drawn);
    }

    [Fact]
    public void A_window_shows_its_own_world_which_rests_and_ends_with_it()
    {
        var (lands, hero) = (new SceneObject("lands"), new SceneObject("hero"));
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
