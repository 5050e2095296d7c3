/*
 * Registers the wiring of the tower and of the mine.
 */
namespace PlayerData;

public static partial class Wiring
{
    static partial void MiniGames()
    {
        TowerWiring.Register();
        MineWiring.Register();
    }
}
