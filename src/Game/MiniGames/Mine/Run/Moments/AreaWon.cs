/*
 * Plays the finale of an area when area_won arrives with the number of crystals. Begin starts five
 * timers at once, and each runs one step: lamps, light in the earth, mole, cart and sign. The
 * steps don't call each other, so their order rests only on the constants. They draw on the
 * screen's winch, lamps and ground, and RollIn empties the ground before the cart comes.
 */
namespace Miner;

/// <summary>
/// The animation for a won area: the lamps flare, their light runs down into the earth, a mole looks over the planks, and a cart brings the crystals.
/// </summary>
public sealed class AreaWon : MineMoment
{
    /// <summary>Seconds until the result opens.</summary>
    public const float Seconds = 3;

    /// <summary>
    /// Flares, Runs, Looks, Rolls and Tells are start times in seconds, counted from Begin. Running
    /// and Rolling are durations, and Between is the gap from one lamp to the next.
    /// </summary>
    const float Flares = 0.2f, Between = 0.04f, Runs = 0.6f, Running = 0.6f, Looks = 1.1f, Rolls = 1.7f, Rolling = 0.5f, Tells = 2;
    const float MoleX = 650, PlanksTop = 446, MoleHeight = 176, CartY = 1010, SignY = 730;

    static readonly Color s_light = Color.Parse("#FFC860");

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub<MineRunMessage, int>(MineRunMessage.area_won, Begin);
    }

    /// <summary>
    /// Empty because the base class requires it and subscribes it to the mine's events, while this
    /// moment starts only with area_won.
    /// </summary>
    protected override void Follow(MineEvent what) { }

    void Begin(int crystals)
    {
        this.After("flares", Flares, Flare, realTime: false);
        this.After("runs", Runs, RunDown, realTime: false);
        this.After("looks", Looks, Look, realTime: false);
        this.After("rolls", Rolls, () => RollIn(crystals), realTime: false);
        this.After("tells", Tells, ShowSign, realTime: false);
    }

    void Flare()
    {
        // Lasts 0.9 seconds, from 0.2 to 1.1, which is when Look makes the hero cheer.
        Screen.Winch.Act("light", Looks - Flares);
        AudioUtil.PlaySfx("stage_won");
        for (int i = 0; i < Screen.Lamps.Count; i++)
        {
            // Each timer needs its own copy. The loop variable is shared by the lambdas and would
            // equal the number of lamps, beyond the last index, once they run.
            int lamp = i;
            this.After($"lamp {lamp}", lamp * Between, () =>
            {
                Screen.Light(lamp);
                Screen.Lamps[lamp].Punch(0.5f, 0.3f);
                ShowEffect("mine-lamp-too", Screen.Lamps[lamp]);
            }, realTime: false);
        }
    }

    void RunDown()
    {
        // The light is drawn behind the things in the ground.
        var earth = Screen.Add(new Widget { Clips = true }.Across(0, Rect.Height));
        earth.Object.SiblingIndex = Screen.Ground.Object.SiblingIndex;
        var light = earth.Add(new Image("mine_run/light") { Tint = s_light.Fade(0.34f) });
        Tween.Run(light, "runs", Running, t => light.Across(0, 2 * earth.Size.Y * t), Ease.QuadIn);
        ShowEffect("mine-lit", new Vector2(11, 6));
    }

    void Look()
    {
        Screen.Winch.Act("cheer", Seconds);
        // The clipping box ends at the top of the planks. The mole starts 176 below its place,
        // thus hidden, and rises into view as t goes to 1.
        var room = Screen.Winch.Add(new Widget { Clips = true }.At(MoleX, PlanksTop - MoleHeight, 155, MoleHeight));
        // The first child is drawn first, so the mole is behind the rest of the winch.
        room.Object.SiblingIndex = 0;
        var mole = room.Add(new Image("mine/mole").Fill());
        Tween.Run(mole, "looks", 0.3f, t => mole.AnchoredPosition = new Vector2(0, MoleHeight * (t - 1)), Ease.BackOut);
    }

    void RollIn(int crystals)
    {
        const float From = 900;
        Screen.Ground.Clear();
        Screen.Winch.Act("cheer", Seconds);
        var cart = Add(new Widget().Anchored(0.5f, 1, 440, 346, From, -CartY));
        cart.Add(Pieces.Glow(220, 150, 900, Palette.Accent.Fade(0.4f)));
        cart.Add(new Image("fx/shadow").At(10, 304, 420, 50));
        cart.Add(new Image("mine/cart").Fill());
        cart.Add(Pieces.Text(Styles.OnBattle with { Size = 76 }, $"{crystals}", Align.Center).At(90, 190, 260, 96));
        // The offset shrinks from 900 to 0, so the cart comes from the right; BackOut carries it
        // slightly past the middle before it settles. The effect waits for that end.
        Tween.Run(cart, "rolls", Rolling, t => cart.AnchoredPosition = new Vector2(From * (1 - t), -CartY), Ease.BackOut)
            .Then(() => ShowEffect("mine-in-pan", cart));
        AudioUtil.PlaySfx("mine_cart");
    }

    void ShowSign()
    {
        // The sign appears at 2 seconds, while the cart still rolls, and both come to rest at
        // about 2.2, before the result opens at 3.
        var sign = Add(Pieces.Title(out _, GetLocalizedString("mine_area_cleared"))).Anchored(0.5f, 1, 640, 104, 0, -SignY);
        sign.PopIn(0, 0.2f);
    }
}
