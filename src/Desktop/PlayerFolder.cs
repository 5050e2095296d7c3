using System.Diagnostics.CodeAnalysis;

namespace Desktop;

/// <summary>
/// The folder with the player's data. It is locked, since two games would overwrite each other's progress. A game without a player and
/// without --save has a temporary folder.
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
                $"Lanternway is already running with the player's data in {Name}. Close it first, or choose another folder with --save.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"The player's data cannot be saved in {Name}: {error.Message.TrimEnd('.')}. "
                + "Fix this, or choose another folder with --save.", error);
        }
    }

    /// <summary>Path of the folder; null if the game has a temporary one.</summary>
    public static string? Find(Options options) => options is { IsScripted: true, Save: null } ? null : options.Save ?? Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Lanternway");

    public string Name { get; }

    /// <summary>Locks the folder against other games. Called again if somebody removes files from it, since the lock may be gone too.</summary>
    [MemberNotNull(nameof(_held))]
    public void Hold()
    {
        _held?.Dispose();
        Directory.CreateDirectory(Name);
        // The system releases this file at the end of the process, even after a crash.
        _held = new FileStream(Path.Combine(Name, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }

    public void Dispose()
    {
        _held.Dispose();
        if (Directory.Exists(_passing)) Directory.Delete(_passing, recursive: true);
    }

    // The error codes of Linux, macOS and Windows for a locked file.
    static bool IsInUse(Exception error) => error.HResult is 11 or 35 or unchecked((int)0x80070020);
}

sealed class OpenAlreadyException(string message) : Exception(message);
