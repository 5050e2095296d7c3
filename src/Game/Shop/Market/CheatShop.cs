/*
 * Gives developers controls to change the online time, receive a chosen pack and clear the
 * purchase records.
 */
namespace Shop;

/// <summary>The developer's panel for the market.</summary>
public sealed class CheatShop : CheatPanel
{
    public CheatShop() : base("Market")
    {
        var minutes = AddField("Minutes");
        // Minutes become seconds, so 5 gives 300; the long factor makes the product a long.
        AddButton("Add playing time", () => PlayerService.PlayerAuthService.SetPlayerOnlineTime(60L * ReadOrOne(minutes)));
        var pack = AddChoice(PlayerService.ShopService.Packs.Select(pack => pack.Row.gameProductId).ToArray());
        AddButton("Get pack", () => PlayerService.IAPService.GiftCodeIAPPack(pack.Value));
        AddButton("Restock", PlayerService.ShopService.CheatFillUp);
    }
}
