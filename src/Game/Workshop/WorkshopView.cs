namespace Workshop;

/// <summary>Shows what the engine and the kit can do, for those who build the views.</summary>
public sealed class WorkshopView : Widget
{
    readonly Camera _camera = new() { Zoom = 100 };

    protected override void OnCreated()
    {
        Add(new WorldWindow(_camera) { Ground = 190 }.Across(0, 890));
        Add(new Image("ui/sheet").Fill(-10, 886, -10, -40));
        new SceneObject("land", Scene.Root).Add(new LandView(_camera) { Land = "dusk", Layer = -10 });
        new SceneObject("grass", Scene.Root).Add(new LandView(_camera) { Land = "dusk", Layer = 10, IsFront = true });
        var hero = new SceneObject("hero", Scene.Root) { Position = new(-2.2f, 0) };
        hero.Add(new FigureView("hero_101") { ShadowWidth = 180 }).Puppet.Play("idle", true);
        var foe = new SceneObject("foe", Scene.Root) { Position = new(1.2f, 0.1f) };
        foe.Add(new FigureView("Enemy401") { ShadowWidth = 140, FacesLeft = true }).Puppet.Play("run", true);
        Add(new Label(new TextStyle(46, Weight.Bold, Color.Parse("#FFF4DC"), 6, null, 3), "Workshop").At(40, 920, 600, 70));
    }
}
