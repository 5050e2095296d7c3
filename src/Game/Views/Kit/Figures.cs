namespace Kit;

/// <summary>Short ways to place figures in a view, and to make them glad.</summary>
public static class Figures
{
    /// <summary>Puts its feet there, counted from the parent's upper left corner, as on a drawing.</summary>
    public static FigureImage StandAt(this FigureImage figure, float x, float feet) => figure.At(x, feet, 0, 0);

    /// <summary>Puts its feet on the parent's lower edge, or some way above it.</summary>
    /// <param name="anchorX">0 is the edge's left end, 1 its right one.</param>
    public static FigureImage StandOnEdge(this FigureImage figure, float anchorX, float right = 0, float up = 0) =>
        figure.Anchored(anchorX, 0, 0, 0, right, up);

    /// <summary>It cheers once and stands as before. One that is cheering already goes on.</summary>
    public static void Cheer(this Puppet puppet)
    {
        if (puppet.Playing() == "cheer") return;
        puppet.Play("cheer");
        puppet.Queue("idle");
    }
}
