using System.Runtime.InteropServices;

namespace Engine;

public static partial class Memory
{
    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);

    /// <summary>Gives back to the system what is free: of its own accord neither the runtime nor the C library does. Takes about a frame.</summary>
    public static void Tidy()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (!OperatingSystem.IsLinux()) return;
        try { _ = Trim(0); }
        catch (TypeLoadException) { }   // another C library, with other habits
    }
}
