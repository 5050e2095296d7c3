using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Memory that is free goes back to the system.</summary>
static partial class Memory
{
    const int MapFrom = -3, Large = 1 << 20;   // bytes

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    /// <summary>Left alone, the C library keeps the place of large pictures, and more of it each time they come in another size.</summary>
    public static void KeepNoPictures()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { _ = SetOption(MapFrom, Large); }
        catch (TypeLoadException) { }   // not every C library has such habits
    }

    /// <summary>Takes about a frame.</summary>
    public static void Tidy() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
}
