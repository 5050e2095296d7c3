namespace Kit;

/// <summary>
/// Background of a view: a picture above wine-red cloth. Add widgets to <see cref="Picture"/> or <see cref="Cloth"/>, which are 1080 units wide.
/// </summary>
public sealed class Scenery : Widget
{
    const float Settling = 0.25f, Larger = 0.04f, Rising = 0.2f, RisesFrom = 60, ButtonsWidth = 1032, ButtonsHeight = 96;

    readonly Widget _sight;
    readonly Image? _cloth;
    float _clothRest, _clothTop;

    /// <param name="land">Name of a drawing in art/lands; null for a page of plain cloth.</param>
    /// <param name="clothTop">Distance from the window's top to the cloth's brass edge; null for no cloth.</param>
    public Scenery(string? land, float? clothTop = null)
    {
        this.Fill();
        IsTouchTarget = true;
        _sight = Add(new Widget().Fill());
        if (land == null) _sight.Add(new Image { Tint = Palette.Panel }.Fill());
        else Land = _sight.Add(new Panorama(Art.Sprite($"lands/{land}")) { GoesDown = true }.Fill());
        Picture = _sight.Add(Column());
        Cloth = Picture;
        if (clothTop is not { } top) return;
        _cloth = Add(Pieces.Sheet());
        LayCloth(_cloth, top);
        Cloth = _cloth.Add(Column(below: RisesFrom));
    }

    public Panorama? Land { get; }
    public Widget Picture { get; }
    /// <summary>Parent for widgets on the cloth, measured from its upper edge. Without a cloth it is the <see cref="Picture"/>.</summary>
    public Widget Cloth { get; }

    /// <summary>Moves the cloth's upper edge, for pages of different heights.</summary>
    public void MoveCloth(float top)
    {
        if (_cloth == null) return;
        float from = _clothTop;
        Tween.Run(this, "rise", Settling, t => LayCloth(_cloth, from + (top - from) * t), realTime: true);
    }

    void LayCloth(Widget cloth, float top)
    {
        cloth.Fill(-10, top, -10, -RisesFrom);
        (_clothTop, _clothRest) = (top, cloth.AnchoredPosition.Y);
    }

    /// <summary>Adds buttons at the lower edge, each with its share of the width.</summary>
    /// <param name="below">Height left free below the buttons.</param>
    public void AddButtons(float below, params ReadOnlySpan<(BaseButtonUI Button, float Share)> buttons)
    {
        var row = Cloth.Add(Pieces.Buttons(ButtonsWidth, ButtonsHeight, buttons));
        row.Tied(0.5f, 0, 0, below + row.SizeDelta.Y);
    }

    static Widget Column(float below = 0)
    {
        var column = new Widget { Pivot = new(0.5f, 1) };
        (column.AnchorMin, column.AnchorMax, column.SizeDelta) = (new(0.5f, 0), new(0.5f, 1), new(Canvas.Width, -below));
        return column;
    }

    protected override void OnEnabled()
    {
        Tween.Run(this, "settle", Settling, t => _sight.Object.Scale = new Vector2(1 + Larger * (1 - t)), realTime: true);
        if (_cloth == null) return;
        Tween.Run(this, "rise", Rising, t => _cloth.AnchoredPosition = new Vector2(0, _clothRest - RisesFrom * (1 - t)), realTime: true);
    }
}
