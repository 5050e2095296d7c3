using Campaign;

namespace Modes;

/// <summary>The arrival in a new land. The land is dark until a picture, which hangs from the sign with the stage's name, lights it.</summary>
public sealed class LandReached : Moment
{
    /// <summary>Seconds after the clouds have closed until the picture drops in, begins to light the land, leaves, and is gone.</summary>
    public const float Drops = 0.04f, Wakes = 0.87f, Leaves = 1.24f, Gone = 1.5f;
    /// <summary>Seconds in which the light spreads over the land.</summary>
    public const float WakesFor = 0.45f;

    /// <summary>Seconds for reading the words at the start of a new hour of the night. The first foes wait as long.</summary>
    const float Reading = 6;

    /// <summary>Drawing units from the hero to the middle of the picture.</summary>
    const float HeroAside = 430;

    static readonly Color s_night = Color.Parse("#5A5A98"), s_clouds = Color.Parse("#9C98D0");

    /// <summary>Seconds by which the picture stays longer if there is a text to read.</summary>
    public static float Held => CampaignHelper.IsStartOfHour(PlayerService.CampaignService.GetCurrentStage()) ? Reading : 0;

    protected override bool WantsQuiet => true;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub(RoadMessage.land_reached, Begin);
    }

    protected override void Clean()
    {
        Road.Middle = null;
        Road.Player?.SkeletonAnim.IsStill = false;
    }

    protected override void Play()
    {
        if (IsReached(0))
        {
            Light.Shade(s_night, 0);
            Scene.Find<CloudTransitionEffect>()?.Shade(s_clouds);
        }
        // The hero stands beside the picture and looks at it.
        if (Time < Leaves + Held && Road.Player?.SkeletonAnim is { } hero)
        {
            hero.IsStill = true;
            Road.Middle = hero.Feet.Point.X + HeroAside * BattleScale.Unit;
            hero.LookAt(new SeenPlace(new Vector2(Road.Middle.Value, 0)));
        }
        if (IsReached(Drops)) AudioUtil.PlaySfx("land_reached");
        if (IsReached(Wakes)) Lamps.Spread(ManagerModeBase.Camera2D.Position.X, WakesFor, Ease.QuadOut);
        if (IsReached(Leaves + Held)) Clean();
        // Until the picture is gone, nothing opens over it.
        if (Time >= Gone + Held) End();
    }
}
