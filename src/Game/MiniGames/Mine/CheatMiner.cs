namespace Miner;

public sealed class CheatMiner : CheatPanel
{
    public CheatMiner() : base("Mine")
    {
        var carts = AddField("Carts");
        AddButton("Let it grow", () => PlayerService.MinerService.AddMineExp(ReadOrOne(carts)));
        AddButton("Charter", () => PlayerService.MinerService.OnPurchaseSpecialPack());
    }
}
