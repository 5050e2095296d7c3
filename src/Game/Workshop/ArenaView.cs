/*
 * Builds a battle to look at as soon as the widget is created: a window onto the world, two layers
 * of land, and an Arena.
 */
using Kit;
using Modes;

namespace Workshop;

/// <summary>Shows the <see cref="Arena"/>: --open arena.</summary>
public sealed class ArenaView : Widget
{
    protected override void OnCreated()
    {
        var camera = CamShakeUtil.Camera;
        Add(new WorldWindow(camera) { Ground = 190 }.Across(0, 890));
        Add(new Image("ui/sheet").Fill(-10, 886, -10, -40));
        (camera.Left, camera.Right) = (-ManagerModeBase.WallBound - 1.5f, ManagerModeBase.WallBound + 1.5f);
        new SceneObject("land", Scene.Root).Add(new LandView(camera) { Land = "bg11", Layer = Battle.DrawOrder.Land });
        new SceneObject("grass", Scene.Root).Add(new LandView(camera) { Land = "bg11", Layer = Battle.DrawOrder.Grass, IsFront = true });
        var arena = new SceneObject("arena", Scene.Root).Add(new Arena("401", "402", "403", "404", "4405"));
        // The arena spawns its hero in OnCreated, so it must be added before the camera can follow
        // that hero.
        camera.Target = arena.Player!.Trans;
    }
}
