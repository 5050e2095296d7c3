namespace Kit;

/// <summary>
/// Shows progress with a lamp for each step: lit when done, glimmering when next. Use a <see cref="Bar"/> for more than twelve steps. The last lamp
/// can be a bell, for the boss of a stage.
/// </summary>
public sealed class Lamps : Widget
{
    const float Width = 48, Closest = 14;

    readonly Stack _lamps;
    float _zoom;

    /// <param name="zoom">At 1 a lamp is 48 x 64.</param>
    public Lamps(float gap = 20, float zoom = 1)
    {
        _zoom = zoom;
        _lamps = Add(new Stack { Horizontal = true, Gap = gap, Across = 0, FitWidth = true }.Anchored(0.5f, 1, 0, 72 * zoom));
        this.Sized(448, 72 * zoom);
    }

    /// <summary>Whether the first lamp is the rightmost one.</summary>
    public bool FromRight { private get; init; }

    /// <summary>Width over which the lamps are spread. If they come too close, they get smaller. 0 for a fixed gap.</summary>
    public float Length { private get; init; }

    public Widget this[int place] => _lamps.Object.Children[place].Widget!;

    /// <param name="hasNext">Whether the first unlit lamp glimmers.</param>
    public void Show(int count, int lit, bool hasNext = true, bool hasBoss = false)
    {
        if (Length > 0) Spread(Length / count);
        for (int i = _lamps.Object.Children.Count; i < count; i++) _lamps.Add(new Image());
        for (int i = 0; i < _lamps.Object.Children.Count; i++)
        {
            var lamp = (Image)_lamps.Object.Children[FromRight && i < count ? count - 1 - i : i].Widget!;
            bool isBoss = hasBoss && i == count - 1;
            lamp.Visible = i < count;
            string state = isBoss ? "boss" : i < lit ? "on" : i == lit && hasNext ? "now" : "off";
            lamp.Sprite = Art.Sprite($"ui/wave-{state}");
            lamp.SizeDelta = lamp.Sprite.Size * _zoom;
        }
    }

    void Spread(float pitch)
    {
        _zoom = Math.Min(1, pitch / (Width + Closest));
        _lamps.Gap = pitch - Width * _zoom;
    }
}
