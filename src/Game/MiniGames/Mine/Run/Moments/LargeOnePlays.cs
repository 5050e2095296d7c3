namespace Miner;

/// <summary>A sleeping monster. Woken by a hook, it pulls at the rope for fun, and soon goes back to sleep.</summary>
public sealed class LargeOnePlays : MineMoment
{
    /// <summary>Seconds after waking until the monster takes hold, and until it pulls.</summary>
    const float Holds = 0.4f, Pulls = 0.6f;
    /// <summary>Seconds of each pull.</summary>
    const float Pull = 0.7f;
    /// <summary>Cells by which a pull lengthens the rope, and the seconds in which the monster moves to the hook.</summary>
    const float Longer = 0.42f, Reaches = 0.2f;
    const float Snores = 2.4f, Sits = 1;

    static readonly Vector2 s_cap = new(1.5f, -2), s_edge = new(1.5f, 2.2f);

    /// <summary>The monster that plays with the hook.</summary>
    MineThing? _player;
    float _time, _snores;
    int _pulls;

    protected override void Follow(MineEvent what)
    {
        switch (what.Type)
        {
            case MineEventType.woken:
                (_player, _time, _pulls) = (what.Thing, 0, 0);
                Screen.Ground.Find(_player!).Play("awake", "miner_2_awake");
                Screen.Winch.Act("crank_wait", Pulls);
                ShowEffect("mine-wakes", _player!.Place + s_cap);
                AudioUtil.PlaySfx("mine_wakes");
                break;
            case MineEventType.let_go:
                End();
                Screen.Ground.Find(what.Thing!).LetGo();
                Screen.Winch.Act("sit_down", Sits);
                AudioUtil.PlaySfx("hero_sits");
                break;
            // Dynamite has freed the hook from the monster.
            case MineEventType.empty when _player != null:
                Screen.Ground.Find(_player).LetGo();
                End();
                break;
        }
    }

    protected override void Stop()
    {
        base.Stop();
        (_player, _snores) = (null, Snores);
    }

    void End()
    {
        if (_player != null) Screen.Ground.Find(_player).Shift = default;
        (_player, Screen.Ground.Hook.PulledDown, _snores) = (null, 0, Snores);
    }

    protected override void OnUpdate(float seconds)
    {
        if (ManagerModeMine.Field is not { } field) return;
        if (_player != null) Play(field, _player, seconds);
        else if ((_snores -= seconds) < 0)
        {
            _snores += Snores;
            foreach (var thing in field.Things)
                if (thing.Kind.Obstacle == ObstacleType.monster) ShowEffect("mine-snores", thing.Place + s_cap);
        }
    }

    void Play(MineField field, MineThing player, float seconds)
    {
        _time += seconds;
        var view = Screen.Ground.Find(player);
        if (_time < Holds) return;
        float pulled = _time - Pulls, reached = Math.Min(1, (_time - Holds) / Reaches);
        view.Play(pulled > 0 ? "pull" : "hold", "miner_2_pulls");
        Screen.Ground.Hook.PulledDown = pulled < 0 ? 0
            : Longer * (Math.Min(1, 2 * pulled / Pull) + 0.5f - 0.5f * MathF.Cos(pulled / Pull * MathF.Tau));
        var paws = Screen.Ground.PlaceOf(player.Place) + new Vector2(0, MineThingView.Paws);
        view.Shift = (Screen.Ground.PlaceOf(Screen.Ground.Hook.ClawsOf(field)) - paws) * reached;
        if (pulled < _pulls * Pull) return;
        _pulls++;
        ShowEffect("mine-crumbs", player.Place + s_edge);
        AudioUtil.PlaySfx("heat_beat");
    }
}
