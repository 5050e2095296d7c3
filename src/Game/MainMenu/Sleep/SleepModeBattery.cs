namespace SleepMode;

/// <summary>A candle that shows the charge of the device's battery. Hidden on devices without a battery.</summary>
public sealed class SleepModeBattery : Widget
{
    const float Low = 0.2f, Full = 120, Stub = 24, Foot = 165, DishTop = 144, Flame = 104;
    static readonly Color s_normal = Color.Parse("#E8D8C8"), s_low = Color.Parse("#FF9A6A");

    readonly Image _flame, _wax;
    readonly Label _value;

    public SleepModeBattery()
    {
        this.Sized(200, 184);
        _value = Add(Pieces.Text(new TextStyle(36, Weight.Bold, s_normal), align: Align.Right).At(-30, 123, 116, 48));
        _flame = Add(new Image("sleep/flame"));
        _wax = Add(new Image("sleep/wax"));
        Add(new Image("sleep/dish").At(86, DishTop, 114, 40));
    }

    /// <param name="level">Charge from 0 to 1; null without a battery.</param>
    public void SetData(float? level)
    {
        Visible = level != null;
        if (level is not { } left) return;
        float height = Math.Max(Stub, Full * left), top = Foot - height;
        _wax.At(116, top, 54, height);
        // In the flame's drawing the wax begins at three quarters of the height.
        _flame.At(143 - Flame / 2, top - Flame * 0.76f, Flame, Flame);
        (_value.Text, _value.Color) = ($"{left * 100:0}%", left <= Low ? s_low : s_normal);
    }
}
