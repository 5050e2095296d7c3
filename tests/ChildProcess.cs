using System.Diagnostics;

/// <summary>Runs a static method of the test assembly in a process of its own, for tests that kill it.</summary>
static class ChildProcess
{
    public static Process Start(Action<string> job, string argument) => Process.Start(new ProcessStartInfo("dotnet")
    {
        ArgumentList = { typeof(ChildProcess).Assembly.Location, job.Method.DeclaringType!.FullName!, job.Method.Name, argument },
        RedirectStandardOutput = true,
    })!;

    static void Main(string[] arguments) => typeof(ChildProcess).Assembly.GetType(arguments[0], throwOnError: true)!
        .GetMethod(arguments[1], System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.NonPublic)!
        .CreateDelegate<Action<string>>()(arguments[2]);
}
