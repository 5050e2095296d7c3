namespace Kit;

/// <summary>
/// What a room or a place shows: a picture with whoever lives in it, and below it the cloth. What stands in either lies in the middle 1080
/// units of the window and counts from the upper left, as on a drawing.
/// </summary>
public sealed class Scenery : Widget
{
    const float Settling = 0.25f, Larger = 0.04f, Rising = 0.2f, RisesFrom = 60, ButtonsWidth = 1032, ButtonsHeight = 96;

    readonly float _height, _clothRest;
    readonly Widget _sight;
    readonly Panorama? _sky;
    readonly Image? _cloth;

    /// <param name="land">A drawing of art/lands; none for a page of plain cloth.</param>
    /// <param name="clothTop">Where the cloth's brass edge lies; none: the picture goes down to the lower edge.</param>
    /// <param name="height">Of the page in a window of the usual shape.</param>
    public Scenery(string? land, float? clothTop = null, float height = Canvas.Height)
    {
        this.Fill();
        IsTouchTarget = true;
        _height = height;
        _sight = Add(new Widget().Fill());
        // In a window that is higher than usual, a cloth goes down further, and a picture without one has more sky.
        float anchor = clothTop == null ? 0 : 1;
        if (land == null) _sight.Add(new Image { Tint = Palette.Panel }.Fill());
        else
        {
            var picture = Art.Sprite($"lands/{land}");
            Land = _sight.Add(new Panorama(picture) { Pivot = new(0.5f, anchor) });
            (Land.AnchorMin, Land.AnchorMax, Land.SizeDelta) = (new(0, anchor), new(1, anchor), new(0, height));
            _sky = Land.Add(new Panorama(picture) { Pivot = new(0.5f, 1), Visible = false }.Fill());
            _sky.Object.Scale = new Vector2(1, -1);
        }
        Picture = _sight.Add(new Widget { Pivot = new(0.5f, anchor) }.Anchored(0.5f, anchor, Canvas.Width, height));
        Cloth = Picture;
        if (clothTop is not { } top) return;
        _cloth = Add(Pieces.Sheet().Fill(-10, top, -10, -RisesFrom));
        _clothRest = _cloth.AnchoredPosition.Y;
        Cloth = _cloth.Add(new Widget { Pivot = new(0.5f, 1) });
        (Cloth.AnchorMin, Cloth.AnchorMax, Cloth.SizeDelta) = (new(0.5f, 0), new(0.5f, 1), new(Canvas.Width, -RisesFrom));
    }

    public Panorama? Land { get; }
    public Widget Picture { get; }
    /// <summary>Counts from the brass edge. Where there is no cloth it is the picture.</summary>
    public Widget Cloth { get; }

    /// <summary>Buttons side by side at the lower edge, the wider the more they matter.</summary>
    /// <param name="below">The room left below them.</param>
    public void AddButtons(float below, params ReadOnlySpan<(BaseButtonUI Button, float Share)> buttons)
    {
        var row = Cloth.Add(Pieces.Buttons(ButtonsWidth, ButtonsHeight, buttons));
        row.Anchored(0.5f, 0, ButtonsWidth, row.SizeDelta.Y, 0, below + row.SizeDelta.Y);
    }

    protected override void OnResized() => _sky?.Visible = Cloth == Picture && Size.Y > _height;

    protected override void OnEnabled()
    {
        Tween.Run(this, "settle", Settling, t => _sight.Object.Scale = new Vector2(1 + Larger * (1 - t)), realTime: true);
        if (_cloth == null) return;
        Tween.Run(this, "rise", Rising, t => _cloth.AnchoredPosition = _cloth.AnchoredPosition with { Y = _clothRest - RisesFrom * (1 - t) }, realTime: true);
    }
}
