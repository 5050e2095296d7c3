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
        // The battle that is going on makes room.
        ManagerModeBase.Instance?.OnCloseMode();
        var camera = ManagerModeBase.Camera2D;
        Add(new WorldWindow(camera) { Ground = 190 }.Across(0, 890));
        Add(new Image("ui/sheet").Fill(-10, 886, -10, -40));
        _world.Add(new LandView(camera) { Land = "bg11", Layer = DrawOrder.Land });
        _world.Add(new LandView(camera) { Land = "bg11", Layer = DrawOrder.Grass, IsFront = true });
        _world.Add(new Arena("401", "402", "403", "404", "4405"));
    }

    protected override void OnDestroyed()
    {
        _world.Destroy();
        base.OnDestroyed();
    }
}
