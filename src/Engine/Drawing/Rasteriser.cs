using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using SkiaSharp;

namespace Engine;

/// <summary>Turns sprites into pixels on worker threads.</summary>
static class Rasteriser
{
    static readonly ConcurrentQueue<Raster[]> s_finished = [];
    static int s_ordered, s_generation;
    static readonly SKPaint s_whitening = new() { ColorFilter = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn) };

    public static float PixelsPerUnit
    {
        get;
        set
        {
            field = value;
            Restart();
        }
    } = 0.5f;

    /// <summary>Number of restarts. Rasters of earlier generations are no longer used.</summary>
    public static int Generation => s_generation;

    public const int Second = 60;   // frames, at the usual speed

    /// <summary>Number of the frame, counted by the painter.</summary>
    public static int Frame;

    /// <summary>Whether there is a window, or will be soon.</summary>
    public static bool IsNeeded;

    /// <summary>Causes all pictures to be drawn again when they are next needed. Any thread may call this.</summary>
    public static void Restart() => Interlocked.Increment(ref s_generation);

    /// <summary>Returns the nearest of the few scales at which moving pictures are drawn.</summary>
    public static float Step(float scale) => MathF.Pow(2, Math.Clamp(MathF.Round(2 * MathF.Log2(scale)), -6, 4) / 2);

    /// <summary>Whether some ordered rasters have not reached the painter yet.</summary>
    public static bool IsBusy => Volatile.Read(ref s_ordered) > 0;

    /// <summary>Lets worker threads draw rasters that belong on one sheet.</summary>
    public static void Order(Raster[] together)
    {
        int missing = together.Length;
        Interlocked.Increment(ref s_ordered);
        foreach (var raster in together)
            ThreadPool.UnsafeQueueUserWorkItem(Finish, raster, preferLocal: false);

        void Finish(Raster raster)
        {
            if (raster.Generation == Generation) Draw(raster);
            if (Interlocked.Decrement(ref missing) == 0) s_finished.Enqueue(together);
        }
    }

    public static bool TryTake(out Raster[] together)
    {
        if (!s_finished.TryDequeue(out together!)) return false;
        Interlocked.Decrement(ref s_ordered);
        return true;
    }

    public static void Draw(Raster raster)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(raster.Width, raster.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        var size = raster.Sprite.Size;
        canvas.Clear();
        canvas.Scale(raster.Width / size.X, raster.Height / size.Y);
        try
        {
            raster.Sprite.Svg.Draw(canvas, raster.Sprite.IsWhite ? s_whitening : null);
        }
        catch (Exception error)   // an error of the renderer must not end the game
        {
            Art.Log($"{raster.Sprite}: cannot be drawn and stays empty: {error.Message}");
        }
        canvas.Flush();
        (raster.Drawn, raster.Pixels) = Trim(bitmap);
    }

    /// <summary>Cuts off the empty edges, and repeats the outermost pixels as a rim, so that smoothing mixes in no neighbour on the sheet.</summary>
    public static (Rectangle Drawn, uint[] Pixels) Trim(SKBitmap bitmap)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        int width = bitmap.Width, height = bitmap.Height, left = width, right = 0, top = height, bottom = 0;
        for (int y = 0; y < height; y++)
        {
            var row = pixels.Slice(y * width, width);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            (top, bottom) = (Math.Min(top, y), y + 1);
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
        }
        if (bottom == 0) return (default, []);
        (left, top) = (Math.Max(left - 1, 0), Math.Max(top - 1, 0));
        (right, bottom) = (Math.Min(right + 1, width), Math.Min(bottom + 1, height));
        var drawn = new Rectangle(left, top, right - left, bottom - top);
        int stride = drawn.Width + 2;
        uint[] result = new uint[stride * (drawn.Height + 2)];
        for (int y = 0; y < drawn.Height + 2; y++)
        {
            var row = pixels.Slice(Math.Clamp(top + y - 1, top, bottom - 1) * width + left, drawn.Width);
            var target = result.AsSpan(y * stride, stride);
            row.CopyTo(target[1..]);
            (target[0], target[^1]) = (row[0], row[^1]);
        }
        return (drawn, result);
    }
}
