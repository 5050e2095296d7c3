namespace PlayerData;

/// <summary>
/// Lets all wings (the top folders of the game) register what they own, such as services, records and views. Each wing does so in its own file
/// Wiring.cs; a wing that has none yet is left out.
/// </summary>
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
        Registry.Complete();
    }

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
