using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>The one thing that the framework does not tell about its window.</summary>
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
}
