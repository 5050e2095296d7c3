namespace Kit;

/// <summary>A picture in a brass frame, which cuts off widgets in <see cref="Inside"/> but not those added with <see cref="AddBefore"/>.</summary>
public sealed class PictureWindow : Widget
{
    readonly Panorama _picture;
    readonly Image _shade;

    /// <param name="land">Name of a drawing in art/lands.</param>
    /// <param name="top">Height cut off at the drawing's top.</param>
    public PictureWindow(string land, float zoom = 1, float top = 0) : this(Art.Sprite($"lands/{land}"), zoom, top) { }

    public PictureWindow(Sprite picture, float zoom = 1, float top = 0)
    {
        Inside = Add(new Widget { Clips = true }.Fill(4, 4, 4, 4));
        _picture = Inside.Add(new Panorama(picture) { Zoom = zoom }.Fill(0, -top * zoom));
        Add(new Image("ui/window").Fill());
        _shade = Add(new Image(Art.Sprite("ui/row").White) { Tint = Palette.Ink.Fade(0.62f), Alpha = 0 }.Fill());
    }

    public Widget Inside { get; }

    public Sprite Picture { set => _picture.Picture = value; }

    public T AddBefore<T>(T widget) where T : Widget
    {
        Add(widget);
        _shade.Object.SetAsLastSibling();
        return widget;
    }

    /// <summary>Whether the picture is darkened, since the player can do nothing there now.</summary>
    public bool IsDark
    {
        get;
        set
        {
            const float Brightening = 0.25f;
            if (field == value) return;
            field = value;
            Tween.Run(_shade, "brighten", value ? 0 : Brightening, t => _shade.Alpha = value ? 1 : 1 - t, realTime: true);
        }
    }
}
