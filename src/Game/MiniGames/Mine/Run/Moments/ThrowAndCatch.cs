namespace Miner;

/// <summary>A tap, a straight line, a number: sparks where the claws close, and a burst when something is up.</summary>
public sealed class ThrowAndCatch : MineMoment
{
    /// <summary>Seconds until the number lies in the pan.</summary>
    const float Lands = 0.5f;
    /// <summary>Below the winch, where it bursts into its number.</summary>
    static readonly Vector2 s_up = new(11, 0);

    protected override void Follow(MineEvent what)
    {
        switch (what.Type)
        {
            case MineEventType.thrown: AudioUtil.PlaySfx("dash_common"); break;
            case MineEventType.caught:
                ShowEffect("mine-caught", ManagerModeMine.Field!.Claws);
                AudioUtil.PlaySfx("hit_enemy");
                break;
            case MineEventType.weighed:
                ShowEffect("mine-up", s_up);
                this.After("lands", Lands, () => AudioUtil.PlaySfx("pickup_gold"), realTime: false);
                break;
        }
    }
}
