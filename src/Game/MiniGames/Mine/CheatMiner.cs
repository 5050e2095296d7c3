/*
 * Developer panel that changes the mine through MinerService and can start a run at a chosen
 * level.
 */
namespace Miner;

public sealed class CheatMiner : CheatPanel
{
    public CheatMiner() : base("Mine")
    {
        var mine = PlayerService.MinerService;
        var carts = AddField("Carts");
        AddButton("Add experience", () => mine.AddMineExp(ReadOrOne(carts)));
        AddButton("Buy charter", mine.OnPurchaseSpecialPack);
        var area = AddChoice([.. Enumerable.Range(1, MinerDataConstant.MAX_AREA)]);
        var level = AddField("Level");
        // Earlier areas are finished as well: area 3, level 2 completes areas 1 and 2 first.
        AddButton("Finish levels", () => mine.CheatUnlockArea(area.Value, Level()));
        AddButton("Play level", () => GoDown(new MineGamePlayMessage(area.Value, Level())).Forget());

        // Entries below 1 become 1, and those above the area's last level become that level.
        int Level() => Math.Clamp(ReadOrOne(level), 1, MinerDataConstant.MAX_LEVEL_IN_AREA);
    }

    /// <summary>Starts a run at any level of an area.</summary>
    public static async Task GoDown(MineGamePlayMessage level)
    {
        await Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.mine);
        await UIService.CloseAllModalsAsync();
        // Published last, when the mine mode is open and the modals are closed.
        typeof(CheatMiner).Pub(MessageId.on_play_miner_by_cheat, level);
    }
}
