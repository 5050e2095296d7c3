using Battle;
using Modes;
using VelBase.ViewNavigator;

namespace Workshop;

/// <summary>Shows the <see cref="Arena"/>: ./play --open arena.</summary>
public sealed class ArenaScreen : Screen
{
    public const string Key = "arena";

    private readonly SceneObject _world = new("arena", Scene.Root);

    protected override void OnCreated()
    {
        base.OnCreated();
        var camera = CamShakeUtil.Camera;
        (camera.Left, camera.Right) = (-ManagerModeBase.WallBound - 1.5f, ManagerModeBase.WallBound + 1.5f);
        Add(new WorldWindow(camera) { Ground = 190 }.Across(0, 890));
        Add(new Image("ui/sheet").Fill(-10, 886, -10, -40));
        _world.Add(new LandView(camera) { Land = "bg11", Layer = DrawOrder.Land });
        _world.Add(new LandView(camera) { Land = "bg11", Layer = DrawOrder.Grass, IsFront = true });
        camera.Target = _world.Add(new Arena("401", "402", "403", "404", "4405")).Player!.Trans;
    }

    protected override void OnDestroyed()
    {
        _world.Destroy();
        base.OnDestroyed();
    }
}
