/*
 * Saves the player's row without the listing conditions if the player is a developer, then opens
 * the board to show the result.
 */
namespace Leaderboard;

public sealed class CheatLeaderboard : CheatPanel
{
    public CheatLeaderboard() : base("Leaderboard") => AddButton("Add me", () => WriteMe().Forget());

    static async Task WriteMe()
    {
        await PlayerService.LeaderboardService.LoadLeaderboardData(ignoreBinding: true);
        await UIService.OpenModalAsync(ModalType.modal_leaderboard);
    }
}
