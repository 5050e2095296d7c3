/*
 * Draws one calendar evening as a lamp with a gift and a day tag, in one of three states. StateOf
 * derives the state from the gift steps, and Show applies it to the picture, glow, tag and gift.
 * Light plays the change to Done: the flame's flight ends in Show, and only then do the flare, the
 * sound and the falling gift follow. Both animations run in real time.
 */
namespace Kit;

public enum Evening { Done, Today, ToCome }

/// <summary>An evening of a calendar: a street lamp on which the gift hangs.</summary>
public sealed class EveningLamp : Widget
{
    const float Jumping = 0.2f, Falling = 0.35f;
    static readonly Color s_unlitTag = Color.Parse("#C0ABDE");

    readonly string _kind;
    readonly Image _lamp, _glow, _tag;
    readonly Label _day;

    /// <param name="kind">Start of the drawings' names in art/calendar.</param>
    public EveningLamp(string kind = "lamp")
    {
        _kind = kind;
        this.Sized(240, 480);
        _glow = Add(Pieces.Glow(120, 78, 440, Palette.Lamplight));
        _lamp = Add(new Image().Fill());
        Gift = Add(new ModuleUiItemReward().At(34, 140, 172, 172));
        _tag = Add(Pieces.Tag(out _day).At(60, 298, 120, 44));
        _day.Style = _day.Style with { Size = 28 };
    }

    public ModuleUiItemReward Gift { get; }

    /// <summary>State of a lamp in a calendar with one gift for each evening.</summary>
    public static Evening StateOf(GiftSteps evenings, int day) =>
        evenings.IsTaken(day) ? Evening.Done : evenings.CanTake(day) ? Evening.Today : Evening.ToCome;

    /// <summary>
    /// The state picks the ending of the name: kind "lamp" and Today give "calendar/lamp-now".
    /// </summary>
    public static Sprite PictureOf(string kind, Evening evening) =>
        Art.Sprite($"calendar/{kind}-{evening switch { Evening.Done => "on", Evening.Today => "now", _ => "off" }}");

    public EveningLamp Show(string day, Evening evening)
    {
        _day.Text = day;
        _lamp.Sprite = PictureOf(_kind, evening);
        _glow.Alpha = evening switch { Evening.Done => 0.8f, Evening.Today => 0.45f, _ => 0 };
        _tag.Tint = evening == Evening.ToCome ? s_unlitTag : Color.White;
        (Gift.IsTaken, Gift.IsSelected) = (evening == Evening.Done, evening == Evening.Today);
        return this;
    }

    /// <summary>A flame jumps into the lamp, the glass turns gold, and the gift drops out.</summary>
    public void Light(float delay = 0)
    {
        // Stays transparent until the tween's first step, so that it can't be seen during the
        // delay.
        var flame = Add(new Image("fx/flame") { KeepShape = true, Alpha = 0 }.At(130, 350, 40, 52));
        var (from, to) = (flame.AnchoredPosition, _glow.AnchoredPosition);
        Tween.Run(flame, "jump", Jumping, t =>
        {
            flame.Alpha = 1;
            flame.AnchoredPosition = Vector2.Lerp(from, to, t);
        }, realTime: true, delay: delay).Then(() =>
        {
            flame.Object.Destroy();
            // Passes the current day text back in, so only the state changes.
            Show(_day.Text, Evening.Done);
            Add(new EffectImage().At(120, 78, 0, 0)).Effect.Start("lamp-flare", scale: 0.7f);
            AudioUtil.PlaySfx("lamp_lit");
            Drop(Gift.Icon);
        });
    }

    void Drop(Sprite? gift)
    {
        // A copy falls, because the gift itself stays on the lamp, now marked as taken.
        var copy = Add(new Image(gift) { KeepShape = true, TakesTouches = false }.At(60, 166, 120, 120));
        var from = copy.AnchoredPosition;
        Tween.Run(copy, "drop", Falling, t =>
        {
            copy.AnchoredPosition = from - new Vector2(0, 190 * t);
            // Opaque for the first two thirds of the way, then fading: at t = 0.9 the opacity is
            // 0.3, and at the end 0.
            copy.Alpha = Math.Min(1, 3 * (1 - t));
        }, Ease.QuadIn, realTime: true).Then(copy.Object.Destroy);
    }
}
