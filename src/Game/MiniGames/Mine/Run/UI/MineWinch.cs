namespace Miner;

/// <summary>The winch, and the hero who turns it. The animation shows how heavy the load is.</summary>
public sealed class MineWinch : Widget
{
    /// <summary>Cells a second below which a load counts as heavy.</summary>
    public const float Pulls = 5;
    /// <summary>Cells a second below which a load counts as very heavy.</summary>
    public const float Heavy = 3;
    /// <summary>Cells of rope in a turn of the winch.</summary>
    public const float Turn = 3;
    /// <summary>Seconds of a turn in the animation.</summary>
    const float TurnSeconds = 0.4f;
    const float Lifted = 4.3f;
    /// <summary>Length by which the planks continue on both sides, for a wide window.</summary>
    public const float Beside = 1800;
    const float Planks = 444, Walk = 452, WinchFeet = 454, HeroX = 346, HeroZoom = 0.9f;

    readonly FigureImage _hero, _winch = new("winch");
    string _plays = "";
    float _acts;

    public MineWinch()
    {
        this.Fill();
        TakesTouches = false;
        Add(Pieces.Glow(HeroX + 90, Planks - 190, 640, Palette.Accent.Fade(0.32f)));
        Add(new Panorama(Art.Sprite("mine_run/planks")).Across(Planks, 46, -Beside, -Beside));
        Add(new Image("fx/shadow").At(HeroX - 85, Walk - 18, 190, 36));
        _hero = Add(new FigureImage(GameplayConstant.Hero(PlayerService.MinerService.HeroSelected)) { Zoom = HeroZoom }.StandAt(HeroX, Walk));
        _hero.Puppet.Held = Puppet.Nothing;
        Head = Add(new Widget().At(HeroX - 104, Walk - 216, 0, 0));
        Add(_winch.StandAt(Canvas.Width / 2, WinchFeet));
        Add(new Image("mine_run/pulley").At(Canvas.Width / 2 - 32, 500 - 34, 64, 64));
    }

    public Puppet Hero => _hero.Puppet;
    /// <summary>Position of the hero's lantern, in canvas units.</summary>
    public Vector2 Lantern => Vector2.Transform(Hero.Joint("lantern") * HeroZoom, _hero.Object.World);
    /// <summary>Place above the hero's back, for effects.</summary>
    public Widget Head { get; }

    /// <summary>Plays another animation of the hero, for some seconds or until the next throw.</summary>
    public void Act(string animation, float seconds)
    {
        (_acts, _plays, _hero.Puppet.TimeScale) = (seconds, animation, 1);
        _hero.Puppet.Play(animation);
    }

    protected override void OnUpdate(float seconds)
    {
        _acts -= seconds;
        if (ManagerModeMine.Field is not { } field)
        {
            Play("crank_wait", "idle", 1);
            return;
        }
        if (field.Hook == HookState.falls) _acts = 0;
        float speed = field.Hook switch
        {
            HookState.falls => PlayerService.MinerService.Run.Hook.Down,
            HookState.rises => field.SpeedOf(field.Load),
            _ => 0,
        };
        string hero = field.Hook switch
        {
            HookState.swings or HookState.falls => "crank_wait",
            HookState.held => "crank_lifted",
            _ => speed < Heavy ? "crank_heavy" : speed < Pulls ? "crank_pull" : "crank",
        };
        // A monster that holds the hook turns the crank, and lifts the hero.
        if (field.Hook == HookState.held && _acts <= 0) speed = Lifted;
        Play(hero, speed > 0 ? "turn" : "idle", speed > 0 ? speed / Turn * TurnSeconds : 1);
    }

    void Play(string hero, string winch, float speed)
    {
        _winch.Puppet.TimeScale = speed;
        if (_winch.Puppet.Playing != winch) _winch.Puppet.Play(winch, loop: true);
        if (_acts > 0) return;
        _hero.Puppet.TimeScale = hero is "crank_wait" or "crank_lifted" ? 1 : speed;
        if (_plays == hero) return;
        _plays = hero;
        _hero.Puppet.Play(hero, loop: true);
    }
}
