using System.Numerics;
using Microsoft.Xna.Framework.Graphics;

namespace Engine;

/// <summary>Draws quads on the screen, as many as possible with one call.</summary>
public sealed class Painter(GraphicsDevice device) : IDisposable
{
    public int DrawCalls { get; private set; }
    public int Quads { get; private set; }
    public Rect? Clip { get; set; }
    public void Begin() => device.Clear(Microsoft.Xna.Framework.Color.Black);
    public void End() { }
    public void View(in Matrix3x2 unitsToPixels) { }
    public void Draw(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint) { }
    public void DrawSliced(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint) { }
    public void DrawPart(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint, float fromX, float toX) { }
    public void DrawPie(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint, float amount) { }
    public void DrawQuad(in Matrix3x2 place, in Rect rect, Color topLeft, Color topRight, Color bottomLeft, Color bottomRight) { }
    public void DrawText(TextLayout text, in Matrix3x2 place, Vector2 topLeft, float alpha = 1) { }
    public void Dispose() { }
}
