using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>What the framework leaves out.</summary>
static partial class Sdl
{
    const uint Minimised = 0x40;

    [LibraryImport("SDL2", EntryPoint = "SDL_GetWindowFlags")]
    private static partial uint GetWindowFlags(nint window);

    public static bool IsMinimised(nint window)
    {
        try { return (GetWindowFlags(window) & Minimised) != 0; }
        catch (DllNotFoundException) { return false; }
    }

    [LibraryImport("SDL2", EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetClipboardText(string text);

    public static void CopyText(string text)
    {
        try { _ = SetClipboardText(text); }
        catch (DllNotFoundException) { }
    }
}
