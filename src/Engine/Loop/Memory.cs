using System.Runtime.InteropServices;

namespace Engine;

public static partial class Memory
{
    const int OwnPieceFrom = -3;   // number of the C library's option M_MMAP_THRESHOLD
    const int Large = 256 * 1024;

    static readonly TimeSpan s_pause = TimeSpan.FromSeconds(30);
    static Timer? s_steadily;

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    /// <summary>
    /// Makes the C library of Linux return freed memory: large blocks at once, the rest every 30 seconds. By default, the library keeps ever more of
    /// it.
    /// </summary>
    public static void ReturnPieces()
    {
        Ask(() => SetOption(OwnPieceFrom, Large));
        s_steadily ??= new Timer(_ => Ask(() => Trim(0)), null, s_pause, s_pause);
    }

    /// <summary>Returns free memory to the system now. Takes about a frame.</summary>
    public static void Tidy()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Ask(() => Trim(0));
    }

    static void Ask(Func<int> library)
    {
        if (!OperatingSystem.IsLinux()) return;
        try { _ = library(); }
        catch (TypeLoadException) { }   // another C library, without these functions
    }
}
