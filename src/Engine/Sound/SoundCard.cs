using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Engine.Sound;

/// <summary>What the game is heard by. It may come later, and go and come back.</summary>
static unsafe partial class SoundCard
{
    const string Library = "openal";
    const int Connected = 0x313, StopsWhenLost = 0x19AB;

    static nint s_device;

    /// <summary>Takes the sound card if there is one, and once it was lost the one that there is now: all goes on there.</summary>
    public static bool IsThere()
    {
        if (s_device == 0) return TryOpen();
        GetIntegers(s_device, Connected, 1, out var isConnected);
        if (isConnected != 0) return true;
        var reopen = (delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)GetFunction(s_device, "alcReopenDeviceSOFT");
        return reopen(s_device, 0, 0) != 0;
    }

    /// <summary>The framework tries but once, so it is only asked when there is something to be found.</summary>
    static bool TryOpen()
    {
        Hush();
        var library = NativeLibrary.Load(Library, typeof(SoundEffect).Assembly, null);
        var open = (delegate* unmanaged[Cdecl]<nint, nint>)NativeLibrary.GetExport(library, "alcOpenDevice");
        var close = (delegate* unmanaged[Cdecl]<nint, byte>)NativeLibrary.GetExport(library, "alcCloseDevice");
        var found = open(0);
        if (found == 0)
        {
            // What plays sound on a Linux desktop it finds out when it is loaded, and never again.
            if (OperatingSystem.IsLinux()) NativeLibrary.Free(library);
            return false;
        }
        close(found);
        SoundEffect.Initialize();
        Disable(StopsWhenLost);
        s_device = GetDevice(GetContext());
        return true;
    }

    /// <summary>One of the libraries below writes to the terminal whenever it finds nothing.</summary>
    static void Hush()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out var sound)) return;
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

    [LibraryImport(Library, EntryPoint = "alcGetIntegerv")]
    private static partial void GetIntegers(nint device, int what, int count, out int value);

    [LibraryImport(Library, EntryPoint = "alcGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetFunction(nint device, string name);

    [LibraryImport(Library, EntryPoint = "alDisable")]
    private static partial void Disable(int what);
}
