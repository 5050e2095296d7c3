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
        Name = Find(options) ?? Path.Combine(_passing = Directory.CreateTempSubdirectory("lanternway").FullName, "Lanternway");
        try
        {
            Hold();
        }
        catch (Exception error) when (IsInUse(error))
        {
            throw new OpenAlreadyException(
                $"Lanternway is open already, with the player's data in {Name}. Close it first, or choose another folder with --save.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"The player's data cannot be kept in {Name}: {error.Message.TrimEnd('.')}. "
                + "Please put that right, or choose another folder with --save.", error);
        }
    }

    /// <summary>The folder that is there for longer than this game, if there is one.</summary>
    public static string? Find(Options options) => options is { IsScripted: true, Save: null } ? null : options.Save ?? Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Lanternway");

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

sealed class OpenAlreadyException(string message) : Exception(message);
