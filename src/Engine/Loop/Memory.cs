using System.Runtime.InteropServices;

namespace Engine;

public static partial class Memory
{
    const int OwnPieceFrom = -3;   // the number of the C library's option
    const int Large = 256 * 1024;

    static readonly TimeSpan s_pause = TimeSpan.FromSeconds(30);
    static Timer? s_steadily;

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    /// <summary>
    /// From now on large pieces, as pictures are, go back to the system as soon as nobody needs them, and small ones, which are made in every
    /// frame, now and then. Left to itself, the C library keeps ever more for later.
    /// </summary>
    public static void ReturnPieces()
    {
        Ask(() => SetOption(OwnPieceFrom, Large));
        s_steadily ??= new Timer(_ => Ask(() => Trim(0)), null, s_pause, s_pause);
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
