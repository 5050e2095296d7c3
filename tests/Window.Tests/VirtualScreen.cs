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
        _server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {width}x{height}x24 -nolisten tcp") { RedirectStandardOutput = true, RedirectStandardError = true })!;
        Name = $":{_server.StandardOutput.ReadLine()}";
        _display = OpenDisplay(Name);
        Assert.NotEqual(0, _display);
    }

    /// <summary>For the environment variable DISPLAY.</summary>
    public string Name { get; }

    /// <summary>Points, and holds the button for a moment.</summary>
    public void Click(int x, int y, int milliseconds = 120)
    {
        MoveMouse(_display, -1, x, y, 0);
        Pass(100);
        PressButton(_display, LeftButton, isDown: true, 0);
        Pass(milliseconds);
        PressButton(_display, LeftButton, isDown: false, 0);
        Pass(100);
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
        CloseDisplay(_display);
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
    }

    void Pass(int milliseconds)
    {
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
    [LibraryImport("libXtst.so.6", EntryPoint = "XTestFakeMotionEvent")]
    private static partial int MoveMouse(nint display, int screen, int x, int y, nuint delay);
    [LibraryImport("libXtst.so.6", EntryPoint = "XTestFakeButtonEvent")]
    private static partial int PressButton(nint display, uint button, [MarshalAs(UnmanagedType.Bool)] bool isDown, nuint delay);
    [LibraryImport("libXtst.so.6", EntryPoint = "XTestFakeKeyEvent")]
    private static partial int PressKey(nint display, uint key, [MarshalAs(UnmanagedType.Bool)] bool isDown, nuint delay);
}
