namespace Modes;

/// <summary>Shows the battle, and the frost and clouds that can cover it.</summary>
public sealed class BattleWindow : Widget, IFindable
{
    /// <summary>Share of the way to the enemies by which the camera looks ahead, and seconds over which its movement is smoothed.</summary>
    const float Share = 0.45f, Calm = 0.7f;
    /// <summary>Replaces <see cref="Calm"/> while the mode sets <see cref="ManagerModeBase.Middle"/>.</summary>
    const float Haste = 0.2f;
    /// <summary>World units from the hero within which enemies move the camera.</summary>
    const float Range = 4;

    /// <summary>Scale of the weakest and the strongest frost, and opacity of the strongest.</summary>
    const float FrostFrom = 1.6f, FrostTo = 1.1f, FrostAlpha = 0.8f;

    readonly WorldWindow _world;
    readonly Image _frost;

    /// <param name="ground">Canvas units from the lower edge of this window up to the ground.</param>
    /// <param name="closeness">Factor by which the fight is larger than on the main screen.</param>
    public BattleWindow(float ground = 228, float closeness = 1)
    {
        _world = Add(new WorldWindow(ManagerModeBase.Camera2D) { Ground = ground, Closeness = closeness }.Fill());
        Clips = true;
        _frost = Add(new Image("fights/cold-edge") { IsInGameTime = true, Visible = false, TakesTouches = false }.Fill());
        Add(new CloudTransitionEffect().Fill());
    }

    protected override void OnUpdate(float seconds)
    {
        ManagerModeBase.Light.Advance(seconds);
        if (ManagerModeBase.Instance is not { Player: { } hero } battle) return;
        var camera = ManagerModeBase.Camera2D;
        float lead = battle.Middle - hero.SkeletonAnim.Feet.Point.X ?? Share * AwayOf(battle.DictEnemies, hero);
        camera.Lead += (lead - camera.Lead) * (1 - MathF.Exp(-seconds / (battle.Middle == null ? Calm : Haste)));
    }

    /// <summary>Returns the average distance from the hero to the nearby enemies, positive to the right.</summary>
    static float AwayOf(Dictionary<int, IAgent> enemies, IAgent hero)
    {
        float sum = 0, count = 0;
        foreach (var enemy in enemies.Values)
        {
            float away = (enemy.SkeletonAnim.Feet - hero.SkeletonAnim.Feet).X;
            if (Math.Abs(away) < Range) (sum, count) = (sum + away, count + 1);
        }
        return count > 0 ? sum / count : 0;
    }

    /// <summary>Shows frost at the edges, from none at 0 to the most at 1.</summary>
    public void Freeze(float part)
    {
        Tween.Kill(_frost);
        _frost.Visible = true;
        _frost.Alpha = FrostAlpha * part;
        _frost.Object.Scale = new Vector2(FrostFrom + (FrostTo - FrostFrom) * part);
    }

    public void Thaw(float seconds)
    {
        float alpha = _frost.Alpha;
        Tween.Run(_frost, "thaw", seconds, t => _frost.Alpha = alpha * (1 - t)).Then(() => _frost.Visible = false);
    }

    /// <summary>Converts a place in the battle to a point on the canvas.</summary>
    public Vector2 FromWorld(SeenPlace place) => _world.FromWorld(place.Point);
}
