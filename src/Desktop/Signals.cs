using System.Runtime.InteropServices;

namespace Desktop;

static class Signals
{
    static readonly PosixSignal[] s_ends = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP];

    // Heard for as long as these are held.
    static PosixSignalRegistration[] s_heard = [];

    /// <summary>The end of the session, or of the terminal, is a way to quit like any other.</summary>
    public static void OnEnd(Action quit) => s_heard = [.. s_ends.Select(end => PosixSignalRegistration.Create(end, told =>
    {
        told.Cancel = true;
        quit();
    }))];
}
