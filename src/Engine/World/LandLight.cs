namespace Engine;

/// <summary>
/// The light on a landscape: a tint for the far layers, one for the near ones, and a shade over both. A bright stretch, as around a lamp, can replace
/// the shade.
/// </summary>
public sealed class LandLight
{
    /// <summary>Speed up to which a layer counts as far.</summary>
    const float FarSpeed = 0.15f;

    Color _shade = Color.White, _from = Color.White, _to = Color.White;
    float _time, _length;
    Color _dip;
    float _dipsFor;

    public Color Far { get; set; } = Color.White;
    public Color Near { get; set; } = Color.White;
    /// <summary>The shade when nothing special happens.</summary>
    public Color Usual { get; set; } = Color.White;
    /// <summary>Light of the bright stretch.</summary>
    public Color Bright { get; set; } = Color.White;
    /// <summary>Middle of the bright stretch, in world units.</summary>
    public float Middle { get; set; }
    /// <summary>World units from the middle to each end of the bright stretch.</summary>
    public float Reach { get; set; }
    /// <summary>World units at each end over which the light fades.</summary>
    public float Edge { get; set; } = 1;

    /// <summary>Changes the shade gradually. Null stands for the usual shade.</summary>
    public void Shade(Color? shade, float seconds)
    {
        (_from, _to, _time, _length) = (_shade, shade ?? Usual, 0, seconds);
        Advance(0);
    }

    /// <summary>Shows another shade for some seconds, even in the bright stretch.</summary>
    public void Dip(Color shade, float seconds) => (_dip, _dipsFor) = (shade, seconds);

    public void Advance(float seconds)
    {
        _dipsFor -= seconds;
        if (_time > _length) return;
        _time += seconds;
        _shade = _time >= _length ? _to : Color.Lerp(_from, _to, _time / _length);
    }

    /// <summary>Light at a place, from 0 in the shade to 1 in full light.</summary>
    public float At(float x) => Math.Clamp((Reach - Math.Abs(x - Middle)) / Edge, 0, 1);

    /// <param name="speed">Speed of the layer, as in <see cref="LandLayer"/>.</param>
    public Color Tint(float x, float speed) =>
        (speed <= FarSpeed ? Far : Near).Times(_dipsFor > 0 ? _dip : Color.Lerp(_shade, Bright, At(x)));

    /// <summary>Writes the places between which the light changes evenly, from left to right.</summary>
    internal void Bends(Span<float> places)
    {
        float full = Math.Max(0, Reach - Edge);
        if (Reach > 0) (places[0], places[1], places[2], places[3]) = (Middle - Reach, Middle - full, Middle + full, Middle + Reach);
        else places.Fill(float.MinValue);
    }
}
