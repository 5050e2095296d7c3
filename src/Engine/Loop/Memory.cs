using System.Runtime.InteropServices;

namespace Engine;

public static partial class Memory
{
    const int OwnPieceFrom = -3, MostHeaps = -8;   // numbers of the C library's options
    const int Large = 64 * 1024, Heaps = 2;

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    /// <summary>
    /// From now on large pieces, as pictures are, go back to the system as soon as nobody needs them. Left to itself, the C library soon
    /// keeps ever larger ones for later, and that for each thread.
    /// </summary>
    public static void ReturnLargePieces()
    {
        Ask(() => SetOption(OwnPieceFrom, Large));
        Ask(() => SetOption(MostHeaps, Heaps));
    }

    /// <summary>Gives back to the system what is free: of its own accord neither the runtime nor the C library does. Takes about a frame.</summary>
    public static void Tidy()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Ask(() => Trim(0));
    }

    static void Ask(Func<int> library)
    {
        if (!OperatingSystem.IsLinux()) return;
        try { _ = library(); }
        catch (TypeLoadException) { }   // another C library, with other habits
    }
}
