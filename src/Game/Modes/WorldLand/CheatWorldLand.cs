/*
 * Gives testers buttons that call the world land service directly, one passing the number read
 * from the experience field.
 */
namespace WorldLand;

public sealed class CheatWorldLand : CheatPanel
{
    public CheatWorldLand() : base("Lit lands")
    {
        var number = AddField("Experience");
        AddButton("Add experience", () => PlayerService.WorldLandService.OnReceiveWorldExp(ReadOrOne(number)));
        AddButton("All lands, all levels", () => PlayerService.WorldLandService.CheatUnlockAllLands());
    }
}
