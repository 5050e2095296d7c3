namespace Miner;

/// <summary>
/// Explains the first level: a hand shows where to tap, and a line where the hook would go. Later, new obstacles introduce
/// themselves, one at a time.
/// </summary>
public sealed class FirstSteps : MineMoment
{
    const float Way = 9, Side = 0.9f;
    /// <summary>Seconds for which a speech bubble stays after a throw.</summary>
    const float Speaks = 4;
    /// <summary>Depth to which speech bubbles leave room for the swinging hook, in cells.</summary>
    const float Swing = 1.6f;

    /// <summary>Place of the hook below the winch, and offset of its speech bubble.</summary>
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
        Screen.Ground.Hook.PathWithoutScope = isFirst ? Way : 0;
        if (isFirst)
        {
            ShowBubble(GetLocalizedString("mine_hook_0"), s_hook, s_aside, Planks);
            TutorialHand.PointAt(Screen.Ground);
        }
        else Introduce();
    }

    void Introduce()
    {
        var field = ManagerModeMine.Field!;
        List<MineThing> things = [.. field.Things];
        // The thing that the hook is about to meet has no time to speak.
        var met = field.Hook == HookState.falls ? MineGround.FindFirst(Mine.Run, things, field.Angle, out _) : null;
        // The speech bubble of the lowest thing doesn't cover the hook.
        _speaker = things.Where(thing => thing != met && IsNew(thing.Kind)).MaxBy(thing => thing.Place.Y);
        if (_speaker?.Kind.Obstacle is not { } who) return;
        Mine.Meet(who);
        Speak();
    }

    void Speak()
    {
        var (kind, place) = (_speaker!.Kind, _speaker.Place);
        // The speech bubble is on the side away from the winch, if there is room.
        _mouth = new Vector2(place.X < s_hook.X ? -Side : Side, -Side) * kind.Radius;
        ShowBubble(GetLocalizedString($"obstacle_description_{(int)kind.Obstacle!}"), place, _mouth, Swing);
    }

    /// <summary>Whether an obstacle still has to introduce itself.</summary>
    static bool IsNew(MineKind kind) =>
        kind.Obstacle is { } who and not (ObstacleType.rat_with_stone or ObstacleType.rat_with_gold or ObstacleType.rat_with_diamond) && !Mine.HasMet(who);

    void ShowBubble(string words, Vector2 place, Vector2 mouth, float top)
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

    protected override void OnUpdate(float seconds)
    {
        if (_speaker is { Kind.Walks: true }) Lay(_bubble, _speaker.Place, _mouth, Swing);
    }
}
