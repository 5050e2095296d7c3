namespace Battle;

/// <summary>Adds drawings to the battle.</summary>
public static class Picture
{
    /// <summary>Factor by which drawings from edge to edge are stretched, since wide windows show more.</summary>
    public static float EdgeToEdgeScale => ManagerModeBase.Camera2D.Seen.Width / (Canvas.Width * BattleScale.Unit);

    /// <summary>Adds a drawing to the object. At size 1 it appears as large as in its file.</summary>
    public static SceneObject AddPicture(this SceneObject place, string sprite, float size = 1, int layer = DrawOrder.Effects, int order = 0)
    {
        var (picture, drawing) = (new SceneObject(sprite), Art.Sprite(sprite));
        // The picture may start at size 0, so it is rasterised in its usual size beforehand.
        drawing.Prepare();
        picture.Add(new SpriteView { Sprite = drawing, Size = BattleScale.Figure * size, Layer = layer, Order = order });
        picture.SetParent(place);
        return picture;
    }

    /// <summary>Adds a figure of looks.json to the object, as large as in its file.</summary>
    public static FigureView AddFigure(this SceneObject place, string look, int layer = DrawOrder.Behind) =>
        new SceneObject(look, place).Add(new FigureView(look) { Size = BattleScale.Figure, Layer = layer });
}
