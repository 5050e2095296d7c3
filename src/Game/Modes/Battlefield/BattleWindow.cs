using System.Numerics;

namespace Modes;

/// <summary>The battle as the player sees it, over which clouds can close.</summary>
public sealed class BattleWindow : Widget, IFindable
{
    private readonly WorldWindow _world;

    public BattleWindow()
    {
        _world = Add(new WorldWindow(ManagerModeBase.Camera2D) { Ground = 190 }.Fill());
        Add(new CloudTransitionEffect().Fill());
    }

    /// <summary>From a point of the battle to the canvas.</summary>
    public Vector2 FromWorld(Vector2 point) => _world.FromWorld(point);
}
