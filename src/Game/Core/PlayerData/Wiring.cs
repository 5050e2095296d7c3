/*
 * Runs the registration step of each wing in a fixed order, then completes the registry, all from
 * one call to Register.
 */
namespace PlayerData;

/// <summary>Lets each wing register what it owns, such as services, records and views, in its own Wiring.cs.</summary>
public static partial class Wiring
{
    public static void Register()
    {
        Core();
        Accounts();
        Views();
        Battle();
        Modes();
        Heroes();
        MainMenu();
        Equipment();
        Companions();
        Shop();
        Quests();
        Events();
        MiniGames();
        // Comes last, so that completion follows the registrations of all wings above.
        Registry.Complete();
    }

    /// <summary>
    /// C# drops the call to a partial method that has no body, so a wing without one registers
    /// nothing and raises no error.
    /// </summary>
    static partial void Core();
    static partial void Accounts();
    static partial void Views();
    static partial void Battle();
    static partial void Modes();
    static partial void Heroes();
    static partial void MainMenu();
    static partial void Equipment();
    static partial void Companions();
    static partial void Shop();
    static partial void Quests();
    static partial void Events();
    static partial void MiniGames();
}
