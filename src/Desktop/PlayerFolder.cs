using System.Diagnostics.CodeAnalysis;

namespace Desktop;

/// <summary>
/// Where the player's data is kept, by this game alone: two at once would write over each other's progress. A game that nobody plays
/// and that is told no folder has one of its own, which goes when it ends.
/// </summary>
sealed class PlayerFolder : IDisposable
{
    readonly string? _passing;
    FileStream _held;

    public PlayerFolder(Options options)
    {
        if (options is { IsScripted: true, Save: null }) _passing = Directory.CreateTempSubdirectory("lanternway").FullName;
        string place = _passing
            ?? Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        Name = options.Save ?? Path.Combine(place, "Lanternway");
        try
        {
            Hold();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            string reason = IsInUse(error)
                ? $"Lanternway is open already, with the player's data in {Name}. Close it first"
                : $"The player's data cannot be kept in {Name}: {error.Message.TrimEnd('.')}. Mend that";
            throw new IOException($"{reason}, or choose another folder with --save.", error);
        }
    }

    public string Name { get; }

    /// <summary>Keeps other games out. Once more, it does so for a folder that has taken the place of the first.</summary>
    [MemberNotNull(nameof(_held))]
    public void Hold()
    {
        _held?.Dispose();
        Directory.CreateDirectory(Name);
        // The system lets go of the file however the game ends.
        _held = new FileStream(Path.Combine(Name, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }

    public void Dispose()
    {
        _held.Dispose();
        if (Directory.Exists(_passing)) Directory.Delete(_passing, recursive: true);
    }

    // How Linux, macOS and Windows say it.
    static bool IsInUse(Exception error) => error.HResult is 11 or 35 or unchecked((int)0x80070020);
}
