using System.Numerics;

namespace Engine;

/// <summary>The root of the interface: 1080 x 1920 units, and more at the sides or the top if the window has other proportions.</summary>
public sealed class Canvas : Widget
{
    public const float Width = 1080, Height = 1920;
    /// <summary>Pixels per unit below which letters are enlarged to stay readable, and the largest factor for this.</summary>
    const float Readable = 0.5f, LargestLetters = 1.36f;

    public Canvas()
    {
        Pivot = AnchorMin = AnchorMax = Vector2.Zero;
        SizeDelta = new Vector2(Width, Height);
        Object.Name = "Canvas";
        Object.SetParent(Scene.Root);
    }

    public float PixelsPerUnit { get; private set; } = 1;
    internal Touch? Finger { private get; set; }

    protected override void OnUpdate(float seconds) => Finger?.Update();

    public void Fit(int windowWidth, int windowHeight)
    {
        (windowWidth, windowHeight) = (Math.Max(1, windowWidth), Math.Max(1, windowHeight));
        PixelsPerUnit = ScaleOf(windowWidth, windowHeight);
        SizeDelta = new Vector2(windowWidth, windowHeight) / PixelsPerUnit;
        float letters = Math.Clamp(Readable / PixelsPerUnit, 1, LargestLetters);
        if (letters == Label.Enlargement) return;
        Label.Enlargement = letters;
        foreach (var label in Object.GetAllInChildren<Label>()) label.Refresh();
        LayoutNow();
        foreach (var widget in Object.GetAllInChildren<Widget>()) widget.OnResized();
    }

    /// <summary>Pixels per unit in a window of this size.</summary>
    public static float ScaleOf(int windowWidth, int windowHeight) => Math.Min(windowWidth / Width, windowHeight / Height);

    public Matrix3x2 ToPixels => new(PixelsPerUnit, 0, 0, -PixelsPerUnit, 0, SizeDelta.Y * PixelsPerUnit);

    public Vector2 FromPixels(Vector2 pixels) => new(pixels.X / PixelsPerUnit, SizeDelta.Y - pixels.Y / PixelsPerUnit);

    public void Draw(Painter painter)
    {
        LayoutNow();
        painter.View(ToPixels);
        DrawTree(painter, 1);
    }
}
