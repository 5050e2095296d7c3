namespace Kit;

/// <summary>A wooden plank seen from its edge, as a shelf or a counter.</summary>
public sealed class Plank : Widget
{
    const float Top = 18, Line = 5, Shade = 22;
    static readonly Color s_wood = Color.Parse("#D79C65"), s_edge = Color.Parse("#8E5736");

    public Plank() => AddAll(
        new Image { Tint = Palette.Ink.Fade(0.3f) }.Fill(0, 0, 0, -Shade),
        new Image { Tint = Palette.Ink }.Fill(0, -Line),
        new Image { Tint = s_edge }.Fill(0, 0, 0, Line),
        new Image { Tint = s_wood }.Across(0, Top));
}
