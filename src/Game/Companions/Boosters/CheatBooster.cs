namespace Booster;

public sealed class CheatBooster : CheatPanel
{
    public CheatBooster() : base("Boosters")
    {
        var booster = AddChoice(Enum.GetValues<BoosterType>());
        AddButton("Light", () => PlayerService.BoosterService.OnReceiveBooster(booster.Value));
        AddButton("All burn down", () => PlayerService.BoosterService.UpdateRealTime((float)PlayerService.BoosterService.Config.Duration.TotalSeconds));
        AddButton("Never go out", () => PlayerService.BoosterService.OnUnlockAutoBooster());
    }
}
