using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Desktop;

/// <summary>Functions of SDL, on which MonoGame is built, that MonoGame does not offer.</summary>
static partial class Sdl
{
    const string Library = "SDL2";
    const uint Minimised = 0x40, Maximised = 0x80;
    const int MouseButtonDown = 0x401, MouseButtonUp = 0x402, ButtonOffset = 16, LeftButton = 1, PlaceOffset = 20;

    static readonly Queue<(bool IsDown, Vector2 Place)> s_touches = [];
    static bool s_mayScreensRest;

    // SDL's file has another name on each system.
    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, (name, assembly, path) => name != Library ? 0
        : NativeLibrary.Load(OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", assembly, path));

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowFlags")]
    private static partial uint GetWindowFlags(nint window);

    public static bool IsMinimised(nint window) => (GetWindowFlags(window) & Minimised) != 0;
    public static bool IsMaximised(nint window) => (GetWindowFlags(window) & Maximised) != 0;

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentVideoDriver")]
    private static partial nint GetVideoDriver();

    /// <summary>Whether there is a display. Without one, SDL would run the game unseen.</summary>
    public static bool HasScreen => Marshal.PtrToStringUTF8(GetVideoDriver()) is not ("offscreen" or "dummy" or null);

    /// <summary>Ignores errors of the X server, which would end the process before MonoGame reports them.</summary>
    public static unsafe void IgnoreDisplayErrors()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libX11.so.6", out nint display)) return;
        nint setHandler = NativeLibrary.GetExport(display, "XSetErrorHandler");
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, nint, int>, nint>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Ignore(nint display, nint refusal) => 0;

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowSize")]
    public static partial void Resize(nint window, int width, int height);

    [LibraryImport(Library, EntryPoint = "SDL_DisableScreenSaver")]
    private static partial void KeepScreensOn();

    [LibraryImport(Library, EntryPoint = "SDL_EnableScreenSaver")]
    private static partial void LetScreensRest();

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowWMInfo")]
    private static unsafe partial int GetSystemWindow(nint window, nint* about);

    /// <summary>Keeps the screens on, as SDL does from the start, or lets them turn off as set on the player's desktop.</summary>
    public static unsafe void LetScreensRest(nint window, bool mayRest)
    {
        const int Version = 2, X11 = 2;
        if (mayRest == s_mayScreensRest) return;
        s_mayScreensRest = mayRest;
        if (mayRest) LetScreensRest();
        else KeepScreensOn();
        // On some desktops SDL asks the X server to keep the screens on, and later withdraws only part of the request. The rest is withdrawn here.
        nint* about = stackalloc nint[16];
        about[0] = Version;
        if (mayRest && NativeLibrary.TryLoad("libXss.so.1", out nint saver) && GetSystemWindow(window, about) != 0 && about[0] >> 32 == X11)
            ((delegate* unmanaged[Cdecl]<nint, int, void>)NativeLibrary.GetExport(saver, "XScreenSaverSuspend"))(about[1], 0);
    }

    [LibraryImport(Library, EntryPoint = "SDL_GetNumVideoDisplays")]
    private static partial int CountDisplays();

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    private static partial int GetUsableBounds(int display, [Out] int[] bounds);

    /// <summary>Area of each screen without the desktop's bars, main screen first.</summary>
    public static Rectangle[] Screens => [.. Enumerable.Range(0, Math.Max(1, CountDisplays())).Select(display =>
    {
        int[] bounds = new int[4];
        _ = GetUsableBounds(display, bounds);
        return new Rectangle(bounds[0], bounds[1], bounds[2], bounds[3]);
    })];

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayDPI")]
    private static partial int GetDensity(int display, nint diagonal, nint across, out float down);

    /// <summary>Scale of the main screen, 1 at 96 pixels an inch. A Mac scales windows by itself.</summary>
    public static float Density => !OperatingSystem.IsMacOS() && GetDensity(0, 0, 0, out float down) == 0 ? Math.Clamp(down / 96, 1, 4) : 1;

    [LibraryImport(Library, EntryPoint = "SDL_setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);

    /// <summary>Computes all sounds as usual, but plays none. Must be called before the first sound.</summary>
    public static void UseNullSoundDevice() => _ = SetVariable("ALSOFT_DRIVERS", "null", 1);

    /// <summary>Lets the click that activates the window count as a tap. Must be called before the window opens.</summary>
    public static void AcceptFirstClick() => _ = SetVariable("SDL_MOUSE_FOCUS_CLICKTHROUGH", "1", 0);

    /// <summary>Sets the program's name for the desktop. Must be called before the window opens.</summary>
    public static void SetAppName() => _ = SetVariable("SDL_APP_NAME", "Lanternway", 0);

    /// <summary>Hides OpenAL's messages about missing sound servers. Must be called before the first sound.</summary>
    public static void SilenceSoundLog() => _ = SetVariable("ALSOFT_LOGLEVEL", "0", 0);

    [LibraryImport(Library, EntryPoint = "SDL_GetModState")]
    private static partial int GetModifiers();

    /// <summary>Whether the key for shortcuts is held: Cmd on a Mac, Ctrl elsewhere.</summary>
    public static bool IsCommandHeld => (GetModifiers() & (OperatingSystem.IsMacOS() ? 0xC00 : 0xC0)) != 0;

    [LibraryImport(Library, EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetClipboardText(string text);

    public static void CopyText(string text) => _ = SetClipboardText(text);

    [LibraryImport(Library, EntryPoint = "SDL_GetClipboardText")]
    private static partial nint GetClipboardText();

    [LibraryImport(Library, EntryPoint = "SDL_free")]
    private static partial void Free(nint memory);

    public static string PasteText()
    {
        nint text = GetClipboardText();
        string pasted = Marshal.PtrToStringUTF8(text) ?? "";
        Free(text);
        return pasted;
    }

    [LibraryImport(Library, EntryPoint = "SDL_GetPreferredLocales")]
    private static partial nint GetLanguages();

    /// <summary>Language of the player's desktop, such as "de"; empty if it is unknown.</summary>
    public static string Language
    {
        get
        {
            nint languages = GetLanguages();
            if (languages == 0) return "";
            string first = Marshal.PtrToStringUTF8(Marshal.ReadIntPtr(languages)) ?? "";
            Free(languages);
            // An invalid culture would keep the game from opening.
            return first.All(char.IsAsciiLetter) ? first : "";
        }
    }

    [LibraryImport(Library, EntryPoint = "SDL_CreateRGBSurfaceFrom")]
    private static partial nint CreateSurface(nint pixels, int width, int height, int depth, int pitch, uint red, uint green, uint blue, uint alpha);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowIcon")]
    private static partial void SetWindowIcon(nint window, nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_FreeSurface")]
    private static partial void FreeSurface(nint surface);

    public static void SetIcon(nint window, SKBitmap icon)
    {
        nint surface = CreateSurface(icon.GetPixels(), icon.Width, icon.Height, 32, icon.RowBytes, 0xFF, 0xFF00, 0xFF0000, 0xFF000000);
        SetWindowIcon(window, surface);
        FreeSurface(surface);
    }

    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int ShowMessage(uint kind, string title, string message, nint window);

    /// <summary>Shows a text in a window that needs no OpenGL driver, and waits until it is closed.</summary>
    public static void ShowError(string text)
    {
        const uint Error = 0x10;
        if (OperatingSystem.IsLinux()) Signals.OnEnd(CloseMessage);
        try { _ = ShowMessage(Error, "Lanternway", text.Replace(". ", ".\n"), 0); }
        catch (DllNotFoundException) { }   // the program was taken out of its folder, without its libraries
    }

    // On Linux the message's window belongs to a child process, which gets no signal.
    static void CloseMessage()
    {
        string children = File.ReadAllText($"/proc/self/task/{Environment.ProcessId}/children");
        foreach (string child in children.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Process.GetProcessById(int.Parse(child)).Kill();
    }

    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    private static unsafe partial void AddEventWatch(delegate* unmanaged[Cdecl]<nint, nint, int> watch, nint data);

    /// <summary>Starts recording what the left mouse button does in the window, for <see cref="TakeTouch"/>.</summary>
    public static unsafe void WatchTouches() => AddEventWatch(&Watch, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Watch(nint data, nint happened)
    {
        if (Marshal.ReadInt32(happened) is MouseButtonDown or MouseButtonUp && Marshal.ReadByte(happened, ButtonOffset) == LeftButton)
        {
            var place = new Vector2(Marshal.ReadInt32(happened, PlaceOffset), Marshal.ReadInt32(happened, PlaceOffset + sizeof(int)));
            s_touches.Enqueue((Marshal.ReadInt32(happened) == MouseButtonDown, place));
        }
        return 0;
    }

    [LibraryImport(Library, EntryPoint = "SDL_GetMouseState")]
    private static partial uint GetMouse(out int x, out int y);

    /// <summary>Position of the mouse in the window. While a button is held, MonoGame misses movements made by other programs.</summary>
    public static Vector2 MousePlace
    {
        get
        {
            _ = GetMouse(out int x, out int y);
            return new(x, y);
        }
    }

    /// <summary>Takes the next recorded press or release, with the mouse's position at that moment. Returns false if none is left.</summary>
    public static bool TakeTouch(out (bool IsDown, Vector2 Place) touch) => s_touches.TryDequeue(out touch);
}
