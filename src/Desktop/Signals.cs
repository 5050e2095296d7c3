using System.Runtime.InteropServices;

namespace Desktop;

static class Signals
{
    static readonly PosixSignal[] s_ends = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP];

    // A signal is received only as long as its registration is referenced.
    static PosixSignalRegistration[] s_heard = [];

    /// <summary>Calls <paramref name="quit"/> when the process, the session or the terminal is ended.</summary>
    public static void OnEnd(Action quit) => s_heard = [.. s_ends.Select(end => PosixSignalRegistration.Create(end, told =>
    {
        told.Cancel = true;
        quit();
    }))];
}
