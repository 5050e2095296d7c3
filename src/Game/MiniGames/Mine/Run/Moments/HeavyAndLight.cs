/*
 * Makes the weight of the load on the hook visible, judged by the speed that the field gives for
 * it. Follow resets the timers at a catch and lets the hero hop when a light load is weighed.
 * OnUpdate counts the timers down for slow loads, and OnDraw paints the sparks of fast ones afresh
 * in each frame.
 */
namespace Miner;

/// <summary>Shows a load's weight: a light one trails sparks and makes the hero hop, a heavy one costs sweat, loses crumbs, and creaks.</summary>
public sealed class HeavyAndLight : MineMoment
{
    /// <summary>Cells a second above which a load counts as light.</summary>
    const float Light = 9;
    const int Sparks = 4;
    const float Apart = 0.42f, SparkSize = 26;
    /// <summary>Seconds between creaks, and between drops of sweat.</summary>
    const float Creaks = 1, Sweats = 0.5f;

    static readonly Sprite s_spark = Art.Sprite("fx/spark");

    readonly EffectImage _crumbs = new EffectImage { IsInGameTime = true }.Anchored(0, 0, 0, 0);
    float _creaks, _sweats;

    public HeavyAndLight() => Add(_crumbs);

    protected override void Follow(MineEvent what)
    {
        // The first creak comes at once, but the first sweat only after half a second.
        if (what.Type == MineEventType.caught) (_creaks, _sweats) = (0, Sweats);
        else if (what.Type == MineEventType.weighed && ManagerModeMine.Field!.SpeedOf(what.Thing) > Light) Screen.Winch.Act("crank_hop", 0.44f);
    }

    protected override void OnUpdate(float seconds)
    {
        // Past this line there is a load, and its speed is below MineWinch.Pulls.
        if (ManagerModeMine.Field is not { Load: { } load } field || field.SpeedOf(load) is var speed && speed >= MineWinch.Pulls) return;
        if ((_sweats -= seconds) < 0)
        {
            // Adding the interval instead of restarting it keeps the overshoot: -0.01 becomes
            // 0.49, so the rhythm doesn't drift.
            _sweats += Sweats;
            ShowEffect("mine-sweat", Screen.Winch.Head);
        }
        if (speed >= MineWinch.Heavy) return;
        // Set before the timer is checked, so that crumbs already falling stay with the load
        // between two creaks.
        _crumbs.AnchoredPosition = PlaceOf(Screen.Ground.Hook.ClawsOf(field)) - new Vector2(0, Screen.Ground.Hook.Load!.Depth);
        if ((_creaks -= seconds) > 0) return;
        _creaks += Creaks;
        _crumbs.Effect.Start("mine-crumbs");
        AudioUtil.PlaySfx("mine_creak");
    }

    protected override void OnDraw(Painter painter, float alpha)
    {
        if (ManagerModeMine.Field is not { Load: { } load } field || field.SpeedOf(load) <= Light) return;
        var behind = Screen.Ground.Hook.ClawsOf(field);
        // The step points along the rope, away from the winch, so the sparks trail behind a load
        // that is pulled up.
        var step = (field.PlaceAt(1) - field.PlaceAt(0)) * Apart;
        for (int i = 1; i <= Sparks; i++)
        {
            // Sparks shrink with distance, from about 21 for the first to about 7 for the fourth.
            // The offset i + 2 leaves room for the load itself.
            float size = SparkSize * (1 - 0.18f * i);
            painter.Draw(s_spark, Object.World, Rect.Around(Screen.Ground.PlaceOf(behind + step * (i + 2)), size, size), Color.White.Fade(alpha));
        }
    }
}
