/*
 * Sets a chosen lantern's level, limited to 1 through 10, or clears the advertisement counts and
 * waiting times of the stored lanterns.
 */
namespace UI;

public sealed class CheatGacha : CheatPanel
{
    public CheatGacha() : base("Summons")
    {
        var type = AddChoice(Enum.GetValues<Gacha.GachaType>());
        var level = AddField("Level");
        AddButton("Set level", () => PlayerService.GachaService.CheatLevelGacha(type.Value, Math.Clamp(ReadOrOne(level), 1, 10)));
        AddButton("New films", () => PlayerService.GachaService.RefreshNumberOfWatchAds());
    }
}
