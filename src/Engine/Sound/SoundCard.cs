using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Engine.Sound;

/// <summary>The sound card, which may appear and disappear at any time.</summary>
static unsafe partial class SoundCard
{
    const string Library = "openal";
    const int Clock = 0x1600, StopsWhenLost = 0x19AB;

    static nint s_device;
    /// <summary>Clock of the sound card in nanoseconds, as last read.</summary>
    static long s_clock;

    /// <summary>Opens the sound card, or another one after its loss. Returns false if there is none.</summary>
    public static bool TryOpen()
    {
        if (s_device != 0 && GoesOn()) return true;
        Hush();
        nint library = NativeLibrary.Load(Library, typeof(SoundEffect).Assembly, null);
        bool isThere = CanOpen(library);
        if (isThere && s_device != 0) isThere = Reopen();
        else if (isThere) Open();
        // On Linux, the library looks for a sound server only while it is being loaded.
        if (OperatingSystem.IsLinux()) NativeLibrary.Free(library);
        return isThere;
    }

    /// <summary>Whether the sound card's clock still runs. Some sound servers end without reporting it.</summary>
    static bool GoesOn()
    {
        long before = s_clock, now;
        // Older libraries have no clock.
        if (GetFunction(s_device, "alcGetInteger64vSOFT") is var ask && ask == 0) return true;
        ((delegate* unmanaged[Cdecl]<nint, int, int, long*, void>)ask)(s_device, Clock, 1, &now);
        return (s_clock = now) != before;
    }

    /// <summary>
    /// Opens and closes a sound card as a test: the framework tries only once, and reopening may wait for ever for a lost sound server.
    /// </summary>
    static bool CanOpen(nint library)
    {
        nint device = ((delegate* unmanaged[Cdecl]<nint, nint>)NativeLibrary.GetExport(library, "alcOpenDevice"))(0);
        if (device == 0) return false;
        ((delegate* unmanaged[Cdecl]<nint, byte>)NativeLibrary.GetExport(library, "alcCloseDevice"))(device);
        return true;
    }

    static void Open()
    {
        SoundEffect.Initialize();
        Disable(StopsWhenLost);
        s_device = GetDevice(GetContext());
    }

    static bool Reopen() => GetFunction(s_device, "alcReopenDeviceSOFT") is var reopen && reopen != 0
        && ((delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)reopen)(s_device, 0, 0) != 0;

    /// <summary>Silences a library that writes to the terminal whenever it finds no sound card.</summary>
    static void Hush()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out nint sound)) return;
        var setHandler = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>, int>)
            NativeLibrary.GetExport(sound, "snd_lib_error_set_handler");
        setHandler(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(nint file, int line, nint function, int error, nint message) { }

    [LibraryImport(Library, EntryPoint = "alcGetCurrentContext")]
    private static partial nint GetContext();

    [LibraryImport(Library, EntryPoint = "alcGetContextsDevice")]
    private static partial nint GetDevice(nint context);

    [LibraryImport(Library, EntryPoint = "alcGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetFunction(nint device, string name);

    [LibraryImport(Library, EntryPoint = "alDisable")]
    private static partial void Disable(int what);
}
