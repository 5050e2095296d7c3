namespace Miner;

/// <summary>When the target is reached, a light leaps from the hero's lantern to the level's lamp.</summary>
public sealed class LevelReached : MineMoment
{
    /// <summary>Seconds from the landing of the gold until the light leaps, and until the lamp flares.</summary>
    const float Leaps = 0.35f, Flares = 0.5f;
    /// <summary>Seconds for which the hero lifts the lantern.</summary>
    const float Lifts = 1.4f;
    const float MoteWidth = 70, Arc = 24;

    protected override void Follow(MineEvent what)
    {
        var mine = PlayerService.MinerService;
        // Read now, since the level may be over when the gold lands.
        int lamp = mine.Level - 1;
        if (what.Gold > 0 && ManagerModeMine.Field is { IsReached: true, Target: var target } && mine.Pocket.Gold - what.Gold < target)
            this.After("reached", MineItemGetUI.Lands, () => Begin(lamp), realTime: false);
    }

    void Begin(int lamp)
    {
        ShowEffect("mine-enough", Screen.Scales.Pan);
        Screen.Winch.Act("light", Lifts);
        this.After("leaps", Leaps, () => Leap(Screen.Lamps[lamp]), realTime: false);
        this.After("flares", Flares, () => Flare(lamp), realTime: false);
    }

    void Leap(Widget lamp)
    {
        // The light is drawn in front of the hero and the winch.
        var mote = Screen.Winch.Spare(() => new Image("fx/mote") { KeepShape = true }).Anchored(0, 0, MoteWidth, MoteWidth);
        var (from, to) = (Screen.Winch.Lantern, lamp.CanvasRect.Center);
        Tween.Run(mote, "leaps", Flares - Leaps, t => mote.CanvasPosition = Vector2.Lerp(from, to, t) + new Vector2(0, Arc * 4 * t * (1 - t)),
            Ease.Linear).Then(() => mote.Visible = false);
    }

    void Flare(int lamp)
    {
        Screen.Light(lamp);
        Screen.Lamps[lamp].Punch(0.7f, 0.35f);
        ShowEffect("mine-lamp", Screen.Lamps[lamp]);
        AudioUtil.PlaySfx("lamp_lit");
    }
}
