/*
 * Offers buttons that drive the mine through MinerService and CheatMiner. The constructor lays out
 * areas, tools and views, and the small methods below act on a tap. A tap on a tool adds 1, or at
 * the highest level the negative of that level.
 */
using Miner;

namespace Workshop;

/// <summary>Starts runs in the mine, and changes the player's tools and gold.</summary>
sealed class MinePage : Page
{
    public MinePage()
    {
        Heading("Areas");
        for (int area = 1; area <= MinerDataConstant.MAX_AREA; area++) Put(new MinerAreaUI(area, Play));
        Heading("Tools: tap one to improve it");
        var tools = Put(new Stack { Horizontal = true, Gap = 12 }.Sized(Width, ItemNonConsumableLevelUI.Height));
        foreach (var tool in Enum.GetValues<ItemNonConsumableType>())
            tools.Add(new ItemNonConsumableLevelUI(tool, () => Improve(tool)));
        Heading("Views");
        Buttons(("Choose an area", () => Open(ModalType.modal_mine_select_area)), ("Choose a hero", () => Open(ModalType.modal_mine_select_hero)));
        Buttons(("Finish all areas", UnlockAll), ("Merchant, first visit", MeetMerchant));
        Buttons(("Level 10 of the last area", SkipToTheEnd), ("1000 gold", AddGold));
    }

    static MinerService Mine => PlayerService.MinerService;

    static void Play(int area) => ManagerModeMine.OnPlayGame(area).Forget();
    static void Open(ModalType modal) => ViewOpener.Open($"{modal}").Forget();

    /// <summary>A tool of the highest level is taken away.</summary>
    static void Improve(ItemNonConsumableType tool) =>
        Mine.AddItem(tool, Mine.Pocket[tool] is var level && level < MinerDataConstant.MAX_ITEM_NON_CONSUMABLE_LEVEL ? 1 : -level);

    /// <summary>
    /// The areas are reloaded after the unlock, so that they read the new progress.
    /// </summary>
    void UnlockAll()
    {
        Mine.CheatUnlockArea(MinerDataConstant.MAX_AREA, MinerDataConstant.MAX_LEVEL_IN_AREA);
        foreach (var area in Object.GetAllInChildren<MinerAreaUI>()) area.Reload();
    }

    /// <summary>
    /// The flag is cleared before the merchant opens, since the view is to start as a first visit.
    /// </summary>
    static void MeetMerchant()
    {
        Mine.TutorialMerchantActivated(isHeard: false);
        Open(ModalType.modal_mine_merchant);
    }

    /// <summary>
    /// The addition happens inside the text, so the toast shows the new total: 70 becomes 1070.
    /// </summary>
    static void AddGold() => UIService.ShowToastNotification($"{Mine.Pocket.Gold += 1000} gold for the merchant");

    /// <summary>
    /// The area is read at the time of the tap.
    /// </summary>
    static void SkipToTheEnd() => CheatMiner.GoDown(new MineGamePlayMessage(Mine.CurrentArea, MinerDataConstant.MAX_LEVEL_IN_AREA)).Forget();
}
