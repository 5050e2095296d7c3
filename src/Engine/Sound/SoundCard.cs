using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Engine.Sound;

/// <summary>What the game is heard by. It may come later, and go and come back.</summary>
static unsafe partial class SoundCard
{
    const string Library = "openal";
    const int Clock = 0x1600, StopsWhenLost = 0x19AB;

    static nint s_device;
    /// <summary>Up to which nanosecond it has played.</summary>
    static long s_clock;

    /// <summary>Takes the sound card if there is one. Once that is lost, all goes on with the one that there is now.</summary>
    public static bool IsThere()
    {
        if (s_device != 0 && GoesOn()) return true;
        Hush();
        nint library = NativeLibrary.Load(Library, typeof(SoundEffect).Assembly, null);
        bool isThere = CanOpen(library);
        if (isThere && s_device != 0) isThere = Reopen();
        else if (isThere) Open();
        // What plays sound on a Linux desktop it finds out when it is loaded, and never again.
        if (OperatingSystem.IsLinux()) NativeLibrary.Free(library);
        return isThere;
    }

    /// <summary>Some servers take their leave, others only fall silent.</summary>
    static bool GoesOn()
    {
        long before = s_clock, now;
        // An older library cannot tell.
        if (GetFunction(s_device, "alcGetInteger64vSOFT") is var ask && ask == 0) return true;
        ((delegate* unmanaged[Cdecl]<nint, int, int, long*, void>)ask)(s_device, Clock, 1, &now);
        return (s_clock = now) != before;
    }

    /// <summary>
    /// The framework tries but once, and the library may wait for ever for a server that has gone: neither is asked before there is
    /// something to be found.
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

    /// <summary>One of the libraries below writes to the terminal whenever it finds nothing.</summary>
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
