namespace Battle;

/// <summary>Drawings in the battle.</summary>
public static class Picture
{
    /// <summary>Wide windows show more of the road. What reaches from edge to edge is drawn for the usual view, and stretched by so much.</summary>
    public static float Breadth => ManagerModeBase.Camera2D.Seen.Width / (Canvas.Width * BattleScale.Unit);

    /// <summary>Adds a drawing to the object, as large on the screen as it is drawn.</summary>
    public static SceneObject AddPicture(this SceneObject place, string sprite, float size = 1, int layer = DrawOrder.Effects, int order = 0)
    {
        var (picture, drawing) = (new SceneObject(sprite), Art.Sprite(sprite));
        // It may grow out of nothing.
        drawing.Prepare();
        picture.Add(new SpriteView { Sprite = drawing, Size = BattleScale.Figure * size, Layer = layer, Order = order });
        picture.SetParent(place);
        return picture;
    }

    /// <summary>Adds a figure of looks.json, as large as it is drawn.</summary>
    public static FigureView AddFigure(this SceneObject place, string look, int layer = DrawOrder.Behind) =>
        new SceneObject(look, place).Add(new FigureView(look) { Size = BattleScale.Figure, Layer = layer });
}
