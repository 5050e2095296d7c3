/*
 * Each test starts the game in its own temporary folder, and Dispose closes the saves and resets
 * static state and the loop before it deletes that folder.
 */
using Accounts;
using Boot;

/// <summary>A test with the game started for a new player.</summary>
public abstract class GameTest : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("game").FullName;

    internal Installation Game { get; }

    protected GameTest()
    {
        Game = new Installation(_folder, Path.Combine(_folder, "cloud"));
        Game.Start();
    }

    public virtual void Dispose()
    {
        Host.Saves.Dispose();
        StaticState.Reset();
        Loop.Reset();
        Directory.Delete(_folder, recursive: true);
    }
}
