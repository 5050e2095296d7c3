/*
 * While enabled, plays a glow at each place that Touch.Down reports: Show takes a widget from
 * Spare, moves it there, lets it grow and fade, then hides it.
 */
namespace UI;

/// <summary>A small glow wherever the player touches the screen.</summary>
public sealed class ActivityTouchEffect : Activity
{
    const float Life = 0.35f;
    static readonly Sprite s_ring = Art.Sprite("fx/ring"), s_spark = Art.Sprite("fx/spark");

    protected override void OnEnabled() => Touch.Down += Show;
    protected override void OnDisabled() => Touch.Down -= Show;

    void Show(Vector2 place)
    {
        var touchEffect = this.Spare(() => new Widget { Visible = true });
        // Only a new widget lacks children; one that is used again already holds its ring and
        // spark.
        if (touchEffect.Object.Children.Count == 0)
            touchEffect.AddAll(new Image(s_ring) { Tint = Palette.Accent }.Fill(), new Image(s_spark) { Tint = Palette.Text }.Fill(34, 34, 34, 34));
        touchEffect.Anchored(0, 0, 130, 130, place.X, place.Y);
        Tween.Run(touchEffect, "glow", Life, t =>
        {
            // At half time the scale is 0.65 and the alpha 0.45.
            touchEffect.Object.Scale = new Vector2(0.3f + 0.7f * t);
            touchEffect.Alpha = 0.9f * (1 - t);
        }, realTime: true).Then(() => touchEffect.Visible = false);
    }
}
