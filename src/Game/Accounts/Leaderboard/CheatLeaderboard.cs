namespace Leaderboard;

public sealed class CheatLeaderboard : CheatPanel
{
    public CheatLeaderboard() : base("Leaderboard") => AddButton("Write me on it", () => WriteMe().Forget());

    static async Task WriteMe()
    {
        await PlayerService.LeaderboardService.LoadLeaderboardData(ignoreBinding: true);
        await UIService.OpenModalAsync(ModalType.modal_leaderboard);
    }
}
