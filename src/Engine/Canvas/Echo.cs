namespace Engine;

/// <summary>Draws another widget once more where that stands, over whatever has covered it.</summary>
public sealed class Echo(Widget original) : Widget
{
    protected override void OnDraw(Painter painter, float alpha)
    {
        if (original.Object.ActiveInHierarchy) original.DrawTree(painter, alpha);
    }
}
