namespace Engine;

/// <summary>Draws another widget a second time in the same place, above whatever covers it.</summary>
public sealed class Echo(Widget original) : Widget
{
    protected override void OnDraw(Painter painter, float alpha)
    {
        if (original.Object.ActiveInHierarchy) original.DrawTree(painter, alpha);
    }
}
