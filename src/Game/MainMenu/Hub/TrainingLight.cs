/*
 * Send creates or reuses a light on the canvas, at most one per interval for all rows together,
 * and Leave starts its flight. The target is worked out anew at each step, so the light follows a
 * moving hero.
 */
namespace UI;

/// <summary>A light that flies from the row of a trained stat to the hero's lantern.</summary>
public sealed class TrainingLight : LightFly
{
    /// <summary>Minimum seconds between two lights. A held button raises levels much faster.</summary>
    const double Interval = 0.2;
    const float Flight = 0.4f, Width = 130, Bow = 120;
    static readonly Sprite s_mote = Art.Sprite("fx/mote");
    static double s_readyAt;

    readonly EffectImage _leaving;
    BattleWindow? _battle;

    public TrainingLight() => _leaving = Add(new EffectImage().Anchored(0, 0, 10, 10));

    public static void Send(Widget from)
    {
        // After a light at 10.0, s_readyAt is 10.2 and a call at 10.1 is dropped. The second
        // condition lets a light go if the game time has started over, say at 3.0.
        if (Loop.GameTime < s_readyAt && Loop.GameTime > s_readyAt - Interval) return;
        s_readyAt = Loop.GameTime + Interval;
        Boot.Application.Canvas.Spare(() => new TrainingLight()).Leave(from);
    }

    void Leave(Widget from)
    {
        _battle = Scene.Find<BattleWindow>();
        Place = _leaving.AnchoredPosition = from.CanvasRect.Center;
        _leaving.Effect.Start("light-leaves");
        base.Leave((Place + Lantern) / 2 + new Vector2(0, Bow));
        Tween.Run(this, "fly", Flight, t => Fly(t, Lantern), Ease.SineInOut).Then(() =>
        {
            Visible = false;
            // The hero may have gone during the flight, so it is looked up again on arrival.
            if (Hero is { Trans.Active: true } hero) hero.SkeletonAnim.TakeLight();
        });
    }

    static IAgent? Hero => ManagerModeBase.Instance?.Player;

    /// <summary>
    /// Without a hero or battle the target is the light's own place, so it stays put.
    /// </summary>
    Vector2 Lantern => Hero is { } hero ? _battle?.FromWorld(hero.SkeletonAnim.Lantern) ?? Place : Place;

    protected override void OnDraw(Painter painter, float alpha)
    {
        base.OnDraw(painter, alpha);
        painter.Draw(s_mote, Place, Width, Color.White.Fade(alpha));
    }
}
