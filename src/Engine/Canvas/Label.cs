using System.Numerics;

namespace Engine;

public enum Across { Top, Middle, Bottom }

/// <summary>Text in a style. In a small window the letters get larger than their style says, as far as their place allows.</summary>
public sealed class Label : Widget
{
    /// <summary>Factor by which letters grow so that they can be read in a small window.</summary>
    internal static float Enlargement = 1;

    /// <summary>Height of a line that doesn't touch its neighbours, as a multiple of its letters' size.</summary>
    const float LineHeight = 1.15f;

    /// <summary>Step by which a paragraph's letters shrink until it fits.</summary>
    const float Smaller = 0.08f;
    /// <summary>Factor on <see cref="BreaksBelow"/> for a text that already has two lines, so that it doesn't switch back too easily.</summary>
    const float Steady = 1.05f;

    readonly TextLayout _layout = new();
    string _text = "";
    TextStyle _style;
    bool _stale = true, _isBroken;
    float _laidOutWidth = -1;

    public Label(TextStyle style, string text = "")
    {
        _style = style;
        _text = text;
    }

    public string Text
    {
        get => _text;
        set
        {
            if (_text == value) return;
            _text = value ?? "";
            Refresh();
        }
    }

    public TextStyle Style { get => _style; set { if (_style != value) { _style = value; Refresh(); } } }
    public Color Color { get => _style.Color; set => Style = _style with { Color = value }; }
    public Align Align { get; init; }
    public Across Across { get; init; } = Across.Middle;
    public bool Wraps { get; init; }
    /// <summary>Makes a single line smaller instead of letting it run over the edge.</summary>
    public bool Shrinks { get; init; } = true;
    /// <summary>A line that would shrink to less than this share of its size is broken into two instead.</summary>
    public float BreaksBelow { get; init; }
    public bool Markup { get; init; } = true;
    public float LineSpacing { get; init; } = 1;

    /// <summary>The laid-out characters, placed from the upper left corner of the text.</summary>
    public TextLayout Layout
    {
        get
        {
            LayOut(Rect.Width);
            return _layout;
        }
    }

    /// <summary>Width of the text when it is not shrunk, for frames that fit their text.</summary>
    public float FullWidth => Measure(0).X;

    /// <summary>Raised with <see cref="FullWidth"/> whenever that may have changed, even if only the window's size has.</summary>
    public event Action<float>? FullWidthChanged;

    /// <summary>Where the text begins inside the label.</summary>
    public Vector2 TextOrigin => new(
        Align switch
        {
            Align.Left => LaidOut.Left,
            Align.Right => LaidOut.Right - _layout.Size.X,
            _ => LaidOut.Center.X - _layout.Size.X / 2
        },
        Across switch
        {
            Across.Top => LaidOut.Top,
            Across.Bottom => LaidOut.Bottom + _layout.Size.Y,
            _ => LaidOut.Center.Y + _layout.Size.Y / 2
        });

    internal void Refresh()
    {
        _stale = true;
        if (FitWidth || FitHeight) MarkForLayout();
        FullWidthChanged?.Invoke(FullWidth);
    }

    // The label's height limits how much the letters grow.
    protected internal override void OnResized() => FullWidthChanged?.Invoke(FullWidth);

    void LayOut(float width)
    {
        if (!_stale && width == _laidOutWidth) return;
        // Before the first layout, the label has only the height that was set.
        float height = LaidOut.Height > 0 ? LaidOut.Height : SizeDelta.Y;
        float room = FitHeight || height <= 0 ? float.MaxValue : height, size = Enlargement;
        if (!Wraps) size = Math.Clamp(room / (_style.Size * LineHeight), 1, size);
        Write(width, size);
        while (Wraps && size > 1 && _layout.Size.Y > room) Write(width, size = Math.Max(1, size - Smaller));
        // The changing width of a counter must not change the number of lines each time.
        _isBroken = _layout.Scale < (_isBroken ? BreaksBelow * Steady : BreaksBelow);
        if (_isBroken)
        {
            var small = _style with { Size = Math.Min(_style.Size * size * BreaksBelow, room / (2 * LineHeight)) };
            _layout.Set(_text, small, width, Align, LineSpacing, Markup);
        }
        (_stale, _laidOutWidth) = (false, width);
    }

    void Write(float width, float size)
    {
        var style = size > 1 ? _style with { Size = _style.Size * size } : _style;
        _layout.Set(_text, style, Wraps || Shrinks ? width : 0, Align, LineSpacing, Markup, Shrinks && !Wraps);
    }

    protected internal override Vector2 Measure(float width)
    {
        LayOut(Wraps || !FitWidth ? width : 0);
        return _layout.Size;
    }

    protected override void OnDraw(Painter painter, float alpha)
    {
        if (_text.Length == 0) return;
        LayOut(LaidOut.Width);
        painter.DrawText(_layout, Object.World, TextOrigin, alpha);
    }
}
