/*
 * Offers buttons for testing that light a booster without an advertisement, burn all down, or keep
 * them burning for good.
 */
namespace Booster;

public sealed class CheatBooster : CheatPanel
{
    public CheatBooster() : base("Boosters")
    {
        var boosters = PlayerService.BoosterService;
        var booster = AddChoice(Enum.GetValues<BoosterType>());
        AddButton("Light", () => boosters.OnReceiveBooster(booster.Value));
        // Lets a full duration pass in one step, which no burning booster outlasts.
        AddButton("Let all burn out", () => boosters.UpdateRealTime((float)boosters.Config.Duration.TotalSeconds));
        AddButton("Never go out", boosters.OnUnlockAutoBooster);
    }
}
