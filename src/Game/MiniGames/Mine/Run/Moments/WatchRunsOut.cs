namespace Miner;

/// <summary>A lost level: shows how much gold was missing, and the worth of a load that came too late.</summary>
public sealed class WatchRunsOut : MineMoment
{
    /// <summary>Seconds in which the player can read the result before the next view opens.</summary>
    public const float Seconds = 2.2f;

    const float SignY = 1130, Tells = 0.35f;

    Sign? _sign;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub<MineRunMessage, MineField>(MineRunMessage.area_lost, Begin);
    }

    protected override void Follow(MineEvent what) { }

    protected override void Stop()
    {
        base.Stop();
        _sign?.Object.Destroy();
        _sign = null;
    }

    void Begin(MineField field)
    {
        Screen.Winch.Act("sit_down", Seconds);
        AudioUtil.PlaySfx("hero_sits");
        Screen.Scales.Miss();
        this.After("tells", Tells, () => ShowMissingGold(field), realTime: false);
    }

    void ShowMissingGold(MineField field)
    {
        _sign = Add(new Sign(GetLocalizedString("mine_missing", field.Target - PlayerService.MinerService.Pocket.Gold), 110));
        _sign.Tied(0.5f, 1, 0, -SignY).PopIn(0, 0.2f);
        if (field.Load is { } load) Say(GetLocalizedString("mine_too_late", field.WorthOf(load)), field.Claws, new Vector2(0.8f, -0.4f), Seconds);
    }
}
