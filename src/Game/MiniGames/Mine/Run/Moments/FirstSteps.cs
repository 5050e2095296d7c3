namespace Miner;

/// <summary>
/// A first run explains itself: a hand where the first tap belongs, and a line where the hook would go. Whoever is new down there says who he
/// is: one while the watch waits for the first throw, and with each throw the next, as long as there are any.
/// </summary>
public sealed class FirstSteps : MineMoment
{
    const float Way = 9, Side = 0.9f;
    /// <summary>Seconds in which one can read it while he digs.</summary>
    const float Speaks = 4;
    /// <summary>Above that the hook swings.</summary>
    const float Swing = 1.6f;

    /// <summary>Below the winch.</summary>
    static readonly Vector2 s_hook = new(11, 1), s_aside = new(2.2f, 1);

    readonly Bubble _bubble = MakeBubble();
    MineThing? _speaker;
    Vector2 _mouth;
    Tween? _speech;

    public FirstSteps() => Add(_bubble).Visible = false;

    static MinerService Mine => PlayerService.MinerService;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub(MineRunMessage.ready, Begin);
    }

    void Begin()
    {
        bool isFirst = Mine.GetLevelsPassed(1) == 0;
        Screen.Ground.Hook.ShownWay = isFirst ? Way : 0;
        if (isFirst)
        {
            Tell(GetLocalizedString("mine_hook_0"), s_hook, s_aside, Planks);
            TutorialHand.PointAt(Screen.Ground);
        }
        else Introduce();
    }

    void Introduce()
    {
        var field = ManagerModeMine.Field!;
        List<MineThing> things = [.. field.Things];
        // Whom the hook is about to meet would not get far.
        var met = field.Hook == HookState.falls ? MineGround.FindFirst(Mine.Run, things, field.Angle, out _) : null;
        // The lowest, so that what he says leaves the hook to be seen.
        _speaker = things.Where(thing => thing != met && IsNew(thing.Kind)).MaxBy(thing => thing.Place.Y);
        if (_speaker?.Kind.Obstacle is not { } who) return;
        Mine.Meet(who);
        Speak();
    }

    void Speak()
    {
        var (kind, place) = (_speaker!.Kind, _speaker.Place);
        // To the outer side, if there is room.
        _mouth = new Vector2(place.X < s_hook.X ? -Side : Side, -Side) * kind.Radius;
        Tell(GetLocalizedString($"obstacle_description_{(int)kind.Obstacle!}"), place, _mouth, Swing);
    }

    /// <summary>Rats are known, whatever they carry, unless it burns.</summary>
    static bool IsNew(MineKind kind) =>
        kind.Obstacle is { } who and not (ObstacleType.rat_with_stone or ObstacleType.rat_with_gold or ObstacleType.rat_with_diamond) && !Mine.HasMet(who);

    void Tell(string words, Vector2 place, Vector2 mouth, float top)
    {
        _bubble.Visible = true;
        Write(_bubble, words, place, mouth, top);
        _bubble.PopIn(0);
    }

    protected override void Follow(MineEvent what)
    {
        if (what.Type == MineEventType.thrown && _speech is not { IsRunning: true })
        {
            Hush();
            Introduce();
            _speech = _speaker == null ? null : this.After("speaks", Speaks, Hush, realTime: false);
        }
        // He was caught, or has gone otherwise.
        else if (_speaker != null && !ManagerModeMine.Field!.Things.Contains(_speaker)) Hush();
        else if (what.Type == MineEventType.jumped && what.Thing == _speaker) Speak();
    }

    void Hush()
    {
        if (_bubble.Visible) TutorialHand.Hide();
        (_bubble.Visible, _speaker) = (false, null);
    }

    protected override void Stop()
    {
        Hush();
        base.Stop();
    }

    // Some walk while they speak.
    protected override void OnUpdate(float seconds)
    {
        if (_speaker is { Kind.Walks: true }) Lay(_bubble, _speaker.Place, _mouth, Swing);
    }
}
