using System.Diagnostics;

/// <summary>Runs a piece of this assembly in a process of its own, for tests that end it the hard way.</summary>
static class ChildProcess
{
    public static Process Start(string job, string argument) => Process.Start(new ProcessStartInfo("dotnet")
    {
        ArgumentList = { typeof(ChildProcess).Assembly.Location, job, argument },
        RedirectStandardOutput = true,
    })!;

    static void Main(string[] arguments)
    {
        switch (arguments)
        {
            case [nameof(Storage.SaveFolderTests.WriteForEver), string path]:
                Storage.SaveFolderTests.WriteForEver(path);
                break;
        }
    }
}
