using Microsoft.Xna.Framework;

namespace Desktop;

/// <summary>Keeps the window's position and size outside the saved game, since other devices have other screens.</summary>
sealed class WindowPlace
{
    const int UsualWidth = 540, UsualHeight = 960, Smallest = 100, TitleBar = 40;
    const double Highest = 0.9;   // as a share of the main screen's height

    readonly string _file;
    readonly Point? _corner;

    public WindowPlace(string folder)
    {
        _file = Path.Combine(folder, "window");
        if (Read() is { } left)
        {
            Size = (left.Width, left.Height);
            // The screen that showed the middle of the window's upper edge may have been removed or become smaller.
            var screen = Array.Find(Sdl.Screens, each => each.Contains(left.Center.X, left.Y));
            if (left.Width <= screen.Width && left.Height <= screen.Height)
            {
                _corner = new(
                    Math.Clamp(left.X, screen.Left, screen.Right - left.Width),
                    Math.Min(left.Y, Math.Max(screen.Top + TitleBar, screen.Bottom - left.Height)));
                return;
            }
        }
        // The first window is half as large as the canvas, and larger on screens with small pixels.
        else Size = ((int)(UsualWidth * Sdl.Density), (int)(UsualHeight * Sdl.Density));

        // The system chooses the position, and the main screen limits the size.
        var main = Sdl.Screens[0];
        double share = Math.Min(1, Math.Min((double)main.Width / Size.Width, Highest * main.Height / Size.Height));
        Size = (Math.Max(Smallest, (int)Math.Round(Size.Width * share)), Math.Max(Smallest, (int)Math.Round(Size.Height * share)));
    }

    public (int Width, int Height) Size { get; }

    /// <summary>Sets the window's size, and its position if its last screen is still large enough.</summary>
    public void Restore(Microsoft.Xna.Framework.GameWindow window)
    {
        // The system may have given the new window another size.
        Sdl.Resize(window.Handle, Size.Width, Size.Height);
        if (_corner is { } corner) window.Position = corner;
    }

    public void Keep(Microsoft.Xna.Framework.GameWindow window)
    {
        // A maximised window is meant only for the moment, and so is one that covers the screen. SDL doesn't know of the desktop's own full screen.
        if (Sdl.IsMaximised(window.Handle) || Array.Exists(Sdl.Screens, window.ClientBounds.Contains)) return;
        var (x, y, width, height) = window.ClientBounds;
        try { File.WriteAllText(_file, $"{x} {y} {width} {height}"); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }   // only the position and size are lost
    }

    Rectangle? Read()
    {
        try
        {
            return File.ReadAllText(_file).Split(' ').Select(int.Parse).ToArray() is [var x, var y, > Smallest and var width, > Smallest and var height]
                ? new(x, y, width, height) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or FormatException or OverflowException)
        {
            return null;
        }
    }
}
