namespace Miner;

/// <summary>Effects of a catch: sparks where the claws close, and bursts of light for much gold.</summary>
public sealed class ThrowAndCatch : MineMoment
{
    /// <summary>Place just below the winch, in cells.</summary>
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
                bool isMuch = what.Gold > MineItemGetUI.Little;
                if (isMuch) ShowEffect("mine-up", s_up);
                this.After("lands", MineItemGetUI.Lands, () => Land(isMuch), realTime: false);
                break;
        }
    }

    void Land(bool isMuch)
    {
        if (isMuch) ShowEffect("mine-in-pan", Screen.Scales.Pan);
        AudioUtil.PlaySfx("pickup_gold");
    }
}
