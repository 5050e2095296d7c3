/*
 * Runs a private Xvfb server and plays the user on it, so that a program started with its display
 * name can be clicked, typed at and looked at. The constructor starts the server and connects to
 * it through Xlib; every later call uses that one connection. Input is queued as XTest events or
 * pointer warps, and Pass then sends it and gives the program time to react. Colours are read back
 * from the root window.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

/// <summary>A screen that nobody sees, with a mouse and a keyboard.</summary>
sealed partial class VirtualScreen : IDisposable
{
    const int LeftButton = 1;
    const nuint EscapeSymbol = 0xFF1B;

    readonly Process _server;
    readonly nint _display;

    public VirtualScreen(int width, int height)
    {
        // With -displayfd 1 the server picks a free display number itself and writes it to
        // standard output once it is ready. Reading that line therefore also waits for the start:
        // "99" becomes the name ":99".
        _server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {width}x{height}x24 -nolisten tcp") { RedirectStandardOutput = true, RedirectStandardError = true })!;
        Name = $":{_server.StandardOutput.ReadLine()}";
        _display = OpenDisplay(Name);
        Assert.NotEqual(0, _display);
    }

    /// <summary>Value for the environment variable DISPLAY.</summary>
    public string Name { get; }

    /// <summary>
    /// Blocks for at least 320 ms by default: 100 in Point, 120 with the button held, 100 after its
    /// release.
    /// </summary>
    public void Click(int x, int y, int milliseconds = 120, int rest = 100)
    {
        Point(x, y);
        Press(isDown: true, milliseconds);
        Press(isDown: false, rest);
    }

    /// <summary>Moves the mouse in one jump. A hand causes more events.</summary>
    public void Point(int x, int y)
    {
        // Source window 0 moves the pointer from wherever it is, and the root window as target
        // makes x and y screen coordinates.
        _ = WarpMouse(_display, 0, RootWindow(_display), 0, 0, 0, 0, x, y);
        Pass(100);
    }

    public void Press(bool isDown, int milliseconds = 100)
    {
        PressButton(_display, LeftButton, isDown, 0);
        Pass(milliseconds);
    }

    /// <summary>Colour of a pixel, as 0xRRGGBB.</summary>
    public uint ColourAt(int x, int y)
    {
        const int Pixmap = 2;
        nint image = GetImage(_display, RootWindow(_display), x, y, 1, 1, uint.MaxValue, Pixmap);
        // The mask keeps the 24 colour bits: 0xFFFFB22F would become 0xFFB22F.
        uint colour = (uint)GetPixel(image, 0, 0) & 0xFFFFFF;
        _ = DestroyImage(image);
        return colour;
    }

    public void Escape()
    {
        uint key = KeyOf(_display, EscapeSymbol);
        PressKey(_display, key, isDown: true, 0);
        Pass(120);
        PressKey(_display, key, isDown: false, 0);
        Pass(100);
    }

    public void Dispose()
    {
        // Must come before the kill, since Xlib by default ends the whole process when it finds
        // its connection broken.
        CloseDisplay(_display);
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
    }

    void Pass(int milliseconds)
    {
        // Xlib buffers requests, so without this the input could still be unsent during the sleep.
        Flush(_display);
        Thread.Sleep(milliseconds);
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string name);
    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);
    [LibraryImport("libX11.so.6", EntryPoint = "XFlush")]
    private static partial int Flush(nint display);
    [LibraryImport("libX11.so.6", EntryPoint = "XKeysymToKeycode")]
    private static partial byte KeyOf(nint display, nuint symbol);
    [LibraryImport("libX11.so.6", EntryPoint = "XDefaultRootWindow")]
    private static partial nuint RootWindow(nint display);
    [LibraryImport("libX11.so.6", EntryPoint = "XWarpPointer")]
    private static partial int WarpMouse(
        nint display, nuint from, nuint to, int fromX, int fromY, uint fromWidth, uint fromHeight, int x, int y);
    [LibraryImport("libX11.so.6", EntryPoint = "XGetImage")]
    private static partial nint GetImage(nint display, nuint window, int x, int y, uint width, uint height, nuint planes, int format);
    [LibraryImport("libX11.so.6", EntryPoint = "XGetPixel")]
    private static partial nuint GetPixel(nint image, int x, int y);
    [LibraryImport("libX11.so.6", EntryPoint = "XDestroyImage")]
    private static partial int DestroyImage(nint image);
    [LibraryImport("libXtst.so.6", EntryPoint = "XTestFakeButtonEvent")]
    private static partial int PressButton(nint display, uint button, [MarshalAs(UnmanagedType.Bool)] bool isDown, nuint delay);
    [LibraryImport("libXtst.so.6", EntryPoint = "XTestFakeKeyEvent")]
    private static partial int PressKey(nint display, uint key, [MarshalAs(UnmanagedType.Bool)] bool isDown, nuint delay);
}
