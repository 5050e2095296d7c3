using Microsoft.Xna.Framework;

namespace Desktop;

/// <summary>Where the window was left and how large, in a file of the player's folder: other devices have other screens.</summary>
sealed class WindowPlace
{
    const int UsualHeight = 960;

    readonly string _file;
    readonly Point? _corner;

    public WindowPlace(string folder)
    {
        _file = Path.Combine(folder, "window");
        // Whoever sees the middle of its upper edge can pull it where he likes. The screen that it was on may be gone.
        if (Read() is { } left && Array.Find(Sdl.Screens, screen => screen.Contains(left.Center.X, left.Y)) is { IsEmpty: false } screen)
        {
            _corner = left.Location;
            Size = (Math.Min(left.Width, screen.Width), Math.Min(left.Height, screen.Height));
            return;
        }
        // Half the canvas, larger where pixels are small, and less where the screen is too low for that.
        int height = Math.Min((int)(UsualHeight * Sdl.Density), Sdl.Screens[0].Height * 9 / 10);
        Size = (height * 9 / 16, height);
    }

    public (int Width, int Height) Size { get; }

    /// <summary>Comes before the window is seen.</summary>
    public void Restore(Microsoft.Xna.Framework.GameWindow window)
    {
        // The framework takes what the system makes of a new window for the player's wish.
        Sdl.Resize(window.Handle, Size.Width, Size.Height);
        if (_corner is { } corner) window.Position = corner;
    }

    public void Keep(Microsoft.Xna.Framework.GameWindow window)
    {
        var (x, y, width, height) = window.ClientBounds;
        try { File.WriteAllText(_file, $"{x} {y} {width} {height}"); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }   // then it opens as for the first time
    }

    Rectangle? Read()
    {
        try
        {
            return File.ReadAllText(_file).Split(' ').Select(int.Parse).ToArray() is [var x, var y, > 0 and var width, > 0 and var height]
                ? new(x, y, width, height) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or FormatException or OverflowException)
        {
            return null;
        }
    }
}
