using Microsoft.Xna.Framework;

namespace Desktop;

/// <summary>Where the window was left and how large, in a file of the player's folder: other devices have other screens.</summary>
sealed class WindowPlace
{
    const int UsualHeight = 960, Smallest = 100, TitleBar = 40;

    readonly string _file;
    readonly Point? _corner;

    public WindowPlace(string folder)
    {
        _file = Path.Combine(folder, "window");
        // On the screen that shows the middle of its upper edge, by which it is pulled. That one may be gone since, or smaller.
        if (Read() is { } left && Array.Find(Sdl.Screens, each => each.Contains(left.Center.X, left.Y)) is var screen
            && left.Width <= screen.Width && left.Height <= screen.Height)
        {
            Size = (left.Width, left.Height);
            _corner = new(
                Math.Clamp(left.X, screen.Left, screen.Right - left.Width),
                Math.Min(left.Y, Math.Max(screen.Top + TitleBar, screen.Bottom - left.Height)));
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
        // As large as the screen it is only for the moment.
        if (Sdl.IsMaximised(window.Handle)) return;
        var (x, y, width, height) = window.ClientBounds;
        try { File.WriteAllText(_file, $"{x} {y} {width} {height}"); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }   // then it opens as for the first time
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
