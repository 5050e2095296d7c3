namespace Modes;

/// <summary>The battle as the player sees it, over which clouds can close.</summary>
public sealed class BattleWindow : Widget, IFindable
{
    /// <summary>How much of the way to its enemies the picture moves from the hero, and how many seconds it takes for it.</summary>
    const float Share = 0.45f, Calm = 0.7f;
    /// <summary>Enemies further off do not count.</summary>
    const float Range = 4;

    readonly WorldWindow _world;

    public BattleWindow()
    {
        _world = Add(new WorldWindow(ManagerModeBase.Camera2D) { Ground = 190 }.Fill());
        Add(new CloudTransitionEffect().Fill());
    }

    protected override void OnUpdate(float seconds)
    {
        if (ManagerModeBase.Instance is not { Player: { } hero } battle) return;
        float sum = 0, count = 0;
        foreach (var enemy in battle.DictEnemies.Values)
        {
            var away = (enemy.SkeletonAnim.Feet - hero.SkeletonAnim.Feet).X;
            if (Math.Abs(away) < Range) (sum, count) = (sum + away, count + 1);
        }
        var lead = count > 0 ? Share * sum / count : 0;
        var camera = ManagerModeBase.Camera2D;
        camera.Lead += (lead - camera.Lead) * (1 - MathF.Exp(-seconds / Calm));
    }

    /// <summary>From a point of the battle to the canvas.</summary>
    public Vector2 FromWorld(SeenPlace place) => _world.FromWorld(place.Point);
}
