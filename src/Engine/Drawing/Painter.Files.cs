using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Pixel = Microsoft.Xna.Framework.Color;

namespace Engine;

/// <summary>Saves the window or a widget as a PNG file.</summary>
public sealed partial class Painter
{
    public void SaveWindow(string file)
    {
        var screen = _device.PresentationParameters;
        var pixels = new Pixel[screen.BackBufferWidth * screen.BackBufferHeight];
        _device.GetBackBufferData(pixels);
        Save(file, pixels, screen.BackBufferWidth, SKAlphaType.Opaque);
    }

    /// <summary>
    /// Saves a widget that is in no scene, on a transparent background. Wait for <see cref="IsReady"/> first, or pictures may be missing.
    /// </summary>
    public void SavePicture(Widget widget, string file)
    {
        var size = widget.Size * Rasteriser.PixelsPerUnit;
        int width = (int)MathF.Ceiling(size.X), height = (int)MathF.Ceiling(size.Y);
        var pixels = new Pixel[width * height];
        using var target = new RenderTarget2D(_device, width, height);
        _device.SetRenderTarget(target);
        try
        {
            Begin(default);
            widget.DrawTree(this, 1);
            End();
        }
        finally { _device.SetRenderTarget(null); }
        target.GetData(pixels);
        Save(file, pixels, width, SKAlphaType.Premul);
    }

    static void Save(string file, Pixel[] pixels, int width, SKAlphaType alpha)
    {
        var info = new SKImageInfo(width, pixels.Length / width, SKColorType.Rgba8888, alpha);
        using var image = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(pixels.AsSpan()));
        using var stream = Create(file);
        image.Encode(SKEncodedImageFormat.Png, 100).SaveTo(stream);
    }

    static FileStream Create(string file)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            return File.Create(file);
        }
        // If a folder takes no new files, the system says only that the file was not found.
        catch (FileNotFoundException) { throw new IOException($"'{file}' cannot be written: its folder takes no new files."); }
    }
}
