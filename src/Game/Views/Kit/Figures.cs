namespace Kit;

/// <summary>Methods that place figures in a view, and make them cheer.</summary>
public static class Figures
{
    /// <summary>Puts the figure's feet at a point that is measured from the parent's upper left corner.</summary>
    public static FigureImage StandAt(this FigureImage figure, float x, float feet) => figure.At(x, feet, 0, 0);

    /// <summary>Puts the figure's feet on the parent's lower edge, or some way above it.</summary>
    /// <param name="anchorX">0 is the edge's left end, 1 its right one.</param>
    public static FigureImage StandOnEdge(this FigureImage figure, float anchorX, float right = 0, float up = 0) =>
        figure.Anchored(anchorX, 0, 0, 0, right, up);

    /// <summary>Makes a figure cheer once, unless it is cheering already.</summary>
    public static void Cheer(this Puppet puppet)
    {
        if (puppet.Playing != "cheer") puppet.Play("cheer", then: "idle");
    }
}
