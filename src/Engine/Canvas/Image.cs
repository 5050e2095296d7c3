/*
 * Draws a rectangle of plain colour or a sprite, whole or in part. The properties only hold
 * settings, and OnDraw reads them afresh on each call: it first narrows the rectangle, then
 * mirrors the transform, then picks the painter call. Without a sprite, only the tint and the full
 * rectangle count.
 */
using System.Numerics;

namespace Engine;

public enum Filling { None, FromLeft, FromRight, Pie }

/// <summary>Shows a sprite or a plain colour.</summary>
public sealed class Image : Widget
{
    public Image() { }
    public Image(Sprite? sprite) => Sprite = sprite;
    public Image(string sprite) => Sprite = Art.Sprite(sprite);

    public Sprite? Sprite { get; set; }
    public Color Tint { get; set; } = Color.White;
    /// <summary>Keeps the picture's proportions inside the rectangle.</summary>
    public bool KeepShape { get; set; }
    public Filling Filling { get; set; }
    /// <summary>Share of the image that a <see cref="Filling"/> draws, from 0 to 1.</summary>
    public float Amount { get; set => field = Math.Clamp(value, 0, 1); } = 1;
    public bool FlipX { get; set; }

    protected override void OnDraw(Painter painter, float alpha)
    {
        var (rect, place, tint) = (LaidOut, Object.World, Tint.Fade(alpha));
        if (Sprite == null)
        {
            painter.DrawQuad(place, rect, tint, tint, tint, tint);
            return;
        }
        if (KeepShape)
        {
            // The smaller ratio wins, so the picture fits both ways: a 200 x 100 sprite in a 300 x
            // 300 rectangle gets the scale 1.5 and is centred at 300 x 150.
            float scale = Math.Min(rect.Width / Sprite.Size.X, rect.Height / Sprite.Size.Y);
            var size = Sprite.Size * scale;
            rect = new Rect(rect.Center.X - size.X / 2, rect.Center.Y - size.Y / 2, size.X, size.Y);
        }
        // The mirror stands first in the product, so it acts in local units around the rectangle's
        // centre. A partial filling is mirrored too.
        if (FlipX) place = new Matrix3x2(-1, 0, 0, 1, rect.Center.X * 2, 0) * place;
        switch (Filling)
        {
            case Filling.FromLeft: painter.DrawPart(Sprite, place, rect, tint, 0, Amount); break;
            case Filling.FromRight: painter.DrawPart(Sprite, place, rect, tint, 1 - Amount, 1); break;
            case Filling.Pie: painter.DrawPie(Sprite, place, rect, tint, Amount); break;
            default:
                if (Sprite.Slice == default) painter.Draw(Sprite, place, rect, tint);
                else painter.DrawSliced(Sprite, place, rect, tint);
                break;
        }
    }
}
