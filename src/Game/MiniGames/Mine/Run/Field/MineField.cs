namespace Miner;

/// <summary>A hook swings, goes down, is held by a bomb or a monster for a moment, or comes up.</summary>
public enum HookState { swings, falls, held, rises }

/// <summary>Events in the ground, for the views and the analytics.</summary>
public enum MineEventType
{
    /// <summary>The first throw has started the level's time; a throw has sent the hook down.</summary>
    began, thrown,
    caught,
    /// <summary>The hook has come up without a load.</summary>
    empty,
    /// <summary>A load has been brought up. The event has its gold, or the item that was in it.</summary>
    weighed,
    /// <summary>A block of ice has cracked; a cracked one has burst.</summary>
    cracked, burst,
    /// <summary>A bomb was touched; it has destroyed a thing (one event for each); it has gone off.</summary>
    excused, blasted, exploded,
    /// <summary>A monster has taken the hook; the monster has let go.</summary>
    woken, let_go,
    /// <summary>A slime has left two small ones behind.</summary>
    split,
    /// <summary>The hook went through a puddle; the hook is clean again.</summary>
    splashed, cleaned,
    /// <summary>A magic block shows where it will jump; it has jumped.</summary>
    glimmered, jumped,
    /// <summary>A supply was used.</summary>
    used,
}

/// <param name="Item">The tool or supply that was found or used.</param>
/// <param name="Seconds">Seconds for which a puddle slows the hook.</param>
public readonly record struct MineEvent(MineEventType Type, MineThing? Thing = null, int Gold = 0, Enum? Item = null, float Seconds = 0);

/// <summary>
/// A level of a run: the hook, and everything in the ground. Time passes only in <see cref="Advance"/>, so the same throws at the same times always
/// have the same result.
/// </summary>
public sealed class MineField
{
    const float LongestStep = 1 / 60f, SplitAside = 0.8f, Nose = 0.4f;
    const string SlimeChild = "slime_child";

    readonly MineRunConfigData _table;
    readonly MinePocket _pocket;
    readonly Random _chance;
    readonly List<MineThing> _things = [];
    readonly List<MineThing> _wet = [];
    float _beat, _hold, _still;
    /// <summary>The last thing that this throw has touched, puddles aside.</summary>
    MineThing? _met;
    bool _hasBegun;

    /// <param name="pocket">Holds the tools that help, and receives the gold.</param>
    public MineField(MineRunConfigData table, int area, int level, int seed, MinePocket pocket)
        : this(table, pocket, table.GetTarget(area, level), new Random(seed)) =>
        _things = MineGround.LayOut(table, area, level, _chance, hasKey: pocket[ItemNonConsumableType.key] > 0);

    /// <summary>A level with only these things in the ground.</summary>
    public MineField(MineRunConfigData table, MinePocket pocket, int target, params ReadOnlySpan<MineThing> things)
        : this(table, pocket, target, new Random(0)) => _things = [.. things];

    MineField(MineRunConfigData table, MinePocket pocket, int target, Random chance)
    {
        (_table, _pocket, _chance, Target) = (table, pocket, chance, pocket.Gold + target);
        TimeLeft = table.Seconds + Help(ItemNonConsumableType.clock);
        Length = table.Hook.Rest;
    }

    public event Action<MineEvent>? Happened;

    public IReadOnlyList<MineThing> Things => _things;
    public int Target { get; }
    public bool IsReached => _pocket.Gold >= Target;
    /// <summary>Seconds left, counted from the first throw. At 0, nothing moves any more.</summary>
    public float TimeLeft { get; private set; }

    public HookState Hook { get; private set; }
    /// <summary>Degrees of the rope from straight down, positive to the right.</summary>
    public float Angle { get; private set; }
    /// <summary>Cells from the winch to the claws.</summary>
    public float Length { get; private set; }
    public MineThing? Load { get; private set; }
    /// <summary>Seconds for which the hook is still slow after a puddle.</summary>
    public float Slow { get; private set; }
    /// <summary>Whether a mystic orb stops everything but the hook.</summary>
    public bool IsStill => _still > 0;
    /// <summary>Whether miracle dust was used.</summary>
    public bool AreThingsLarger { get; private set; }

    public Vector2 Claws => PlaceAt(Length);

    /// <summary>Place of the hook at this length of the rope.</summary>
    public Vector2 PlaceAt(float length)
    {
        var (sin, cos) = MathF.SinCos(Angle * MathF.PI / 180);
        return _table.Ground.WinchPlace + new Vector2(sin, cos) * length;
    }

    /// <summary>Cells a second at which a load, or the empty hook, would come up now.</summary>
    public float SpeedOf(MineThing? load)
    {
        var hook = _table.Hook;
        if (load == null) return hook.Up;
        float pull = hook.Pull * (1 + Help(ItemNonConsumableType.hook)) * (Slow > 0 ? 0.5f : 1);
        return Math.Min(hook.Up, pull / (hook.Weight + load.Weight * (1 - Help(ItemNonConsumableType.power_bottle))));
    }

    /// <summary>Gold that a thing is worth, with the bonus from tools.</summary>
    public int WorthOf(MineThing thing)
    {
        var kind = (thing.Holds ?? thing).Kind;
        float more = kind.Improver is { } tool ? Help(tool) : 0;
        return (int)MathF.Round(kind.Worth * (1 + more), MidpointRounding.AwayFromZero);
    }

    /// <summary>Whether the thing is a monster that holds the hook, because the power bottle's level is too low.</summary>
    public bool HoldsHook(MineThing thing) =>
        thing.Kind.Obstacle == ObstacleType.monster && _pocket[ItemNonConsumableType.power_bottle] < _table.Ground.HoldTonic;

    float Help(ItemNonConsumableType tool) => _table.Tools[tool] * _pocket[tool];

    void Raise(MineEventType type, MineThing? thing = null, int gold = 0, Enum? item = null, float seconds = 0) =>
        Happened?.Invoke(new MineEvent(type, thing, gold, item, seconds));

    // --- What the player does ---

    /// <summary>Sends the hook down, if it swings.</summary>
    public bool Throw()
    {
        if (Hook != HookState.swings || TimeLeft <= 0) return false;
        if (!_hasBegun) Raise(MineEventType.began);
        (_hasBegun, Hook) = (true, HookState.falls);
        _wet.Clear();
        Raise(MineEventType.thrown);
        return true;
    }

    public bool Use(ItemConsumableType supply)
    {
        if (_pocket[supply] == 0 || TimeLeft <= 0 || !IsOfUse(supply)) return false;
        _pocket.Add(supply, -1);
        switch (supply)
        {
            case ItemConsumableType.dynamite: Arrive(null); break;
            case ItemConsumableType.space_stone: Arrive(Load); break;
            case ItemConsumableType.miracle_dust: Rise(); break;
            case ItemConsumableType.mystic_orb: _still = _table.Ground.Still; break;
        }
        Raise(MineEventType.used, item: supply);
        return true;
    }

    public bool IsOfUse(ItemConsumableType supply) => supply switch
    {
        ItemConsumableType.dynamite => Load != null || Hook == HookState.held,
        ItemConsumableType.space_stone => Load != null,
        ItemConsumableType.miracle_dust => !AreThingsLarger,
        _ => !IsStill,
    };

    void Rise()
    {
        AreThingsLarger = true;
        foreach (var thing in _things) Grow(thing.Holds ?? thing);
        if (Load != null) Grow(Load);

        void Grow(MineThing thing) => thing.Kind = thing.Kind.Larger is { } larger ? _table.Things[larger] : thing.Kind;
    }

    // --- What happens as time passes ---

    public void Advance(float seconds)
    {
        while (seconds > 0 && TimeLeft > 0)
        {
            // With long steps, the hook could jump over a thing.
            float step = Hook is HookState.falls or HookState.rises ? Math.Min(seconds, LongestStep) : seconds;
            Step(step);
            seconds -= step;
        }
    }

    void Step(float seconds)
    {
        if (IsStill) _still -= seconds;
        else
        {
            if (_hasBegun) TimeLeft -= seconds;
            if (TimeLeft <= 0) return;
            MoveThings(seconds);
        }
        if (Slow > 0 && (Slow -= seconds) <= 0) Raise(MineEventType.cleaned);
        MoveHook(seconds);
    }

    void MoveHook(float seconds)
    {
        var hook = _table.Hook;
        switch (Hook)
        {
            case HookState.swings:
                _beat += seconds / hook.Swing * (Slow > 0 ? 0.5f : 1);
                Angle = hook.Reach * MathF.Sin(_beat * MathF.Tau);
                break;
            case HookState.falls:
                Length += hook.Down * seconds;
                CatchOrTurn();
                break;
            case HookState.held:
                _hold -= seconds;
                // An orb stops the bomb, so the hook is free at once.
                if (_hold <= 0 || IsStill && _met!.Kind.Explodes) LetGo();
                break;
            case HookState.rises:
                Length -= SpeedOf(Load) * seconds;
                if (Length <= hook.Rest) Arrive(Load);
                else if (Load == null) CatchOrTurn();
                break;
        }
    }

    /// <summary>Lets an empty hook catch the first thing it touches, even on its way up, or turn at the edge.</summary>
    void CatchOrTurn()
    {
        var (ground, radius, claws) = (_table.Ground, _table.Hook.Radius, Claws);
        foreach (var thing in _things)
        {
            if (thing == _met || thing.DistanceTo(claws) > (thing.Kind.IsPuddle ? 0 : radius)) continue;
            if (!thing.Kind.IsPuddle)
            {
                Catch(thing);
                return;
            }
            if (_wet.Contains(thing)) continue;
            _wet.Add(thing);
            float seconds = ground.Puddle * (1 - _table.Drier * _pocket[ItemNonConsumableType.clock]);
            Slow = Math.Max(0, Slow) + seconds;
            Raise(MineEventType.splashed, thing, seconds: seconds);
        }
        if (claws.X < 0 || claws.X > ground.Width || claws.Y > ground.Height) Hook = HookState.rises;
    }

    void Catch(MineThing thing)
    {
        (Hook, _met) = (HookState.rises, thing);
        if (thing.Kind.Explodes || HoldsHook(thing)) Hold(thing);
        else if (thing.Holds == null) Hang(thing);
        else if (thing.IsCracked)
        {
            Raise(MineEventType.burst, thing);
            _things.Remove(thing);
            Hang(thing.Holds);
        }
        else
        {
            thing.IsCracked = true;
            Raise(MineEventType.cracked, thing);
        }
    }

    void Hang(MineThing thing)
    {
        _things.Remove(thing);
        Load = thing;
        Raise(MineEventType.caught, thing);
        if (thing.Kind.Obstacle != ObstacleType.slime) return;
        float edge = _table.Things[SlimeChild].Radius;
        foreach (float aside in new[] { -SplitAside, SplitAside })
        {
            float x = Math.Clamp(thing.Place.X + aside, edge, _table.Ground.Width - edge);
            _things.Add(new MineThing(_table.Things[SlimeChild], thing.Place with { X = x }));
        }
        Raise(MineEventType.split, thing);
    }

    void Hold(MineThing thing)
    {
        Hook = HookState.held;
        if (thing.Kind.Explodes)
        {
            _hold = thing.Time = _table.Ground.Fuse;
            Raise(MineEventType.excused, thing);
        }
        else
        {
            _hold = _table.Ground.Hold;
            Raise(MineEventType.woken, thing);
        }
    }

    void LetGo()
    {
        Hook = HookState.rises;
        if (!_met!.Kind.Explodes) Raise(MineEventType.let_go, _met);
    }

    /// <summary>Brings the hook back to the winch, and pays for its load.</summary>
    void Arrive(MineThing? load)
    {
        (Hook, Length, Load, _met) = (HookState.swings, _table.Hook.Rest, null, null);
        if (load == null) Raise(MineEventType.empty);
        else if (load.Kind.Ore == MinerObjectType.chest) Open(load);
        else Weigh(load, WorthOf(load));
    }

    void Weigh(MineThing thing, int gold)
    {
        _pocket.Gold += gold;
        Raise(MineEventType.weighed, thing, gold);
    }

    void Open(MineThing chest)
    {
        var kind = _table.Chests[ChestKind];
        float chance = _chance.NextSingle();
        var tools = Enum.GetValues<ItemNonConsumableType>().Where(tool => _pocket[tool] < MinerDataConstant.MAX_ITEM_NON_CONSUMABLE_LEVEL).ToArray();
        if (chance < kind.Supply)
        {
            var supply = Pick(Enum.GetValues<ItemConsumableType>());
            _pocket.Add(supply);
            Raise(MineEventType.weighed, chest, item: supply);
        }
        else if (chance < kind.Supply + kind.Tool && tools.Length > 0)
        {
            var tool = Pick(tools);
            _pocket.Add(tool);
            Raise(MineEventType.weighed, chest, item: tool);
        }
        else Weigh(chest, (int)(Pick(_table.ChestGold) * (1 + Help(ItemNonConsumableType.key))));
    }

    /// <summary>Kind of all chests in the level, from 0 (plain) to 2 (splendid).</summary>
    public int ChestKind => (_pocket[ItemNonConsumableType.key] + 1) / 2;

    T Pick<T>(T[] items) => items[_chance.Next(items.Length)];

    void MoveThings(float seconds)
    {
        List<MineThing>? bombs = null;
        foreach (var thing in _things)
        {
            if (thing.Kind.Obstacle == ObstacleType.magic_block) MoveBlock(thing, seconds);
            else if (thing.Time > 0 && (thing.Time -= seconds) <= 0) (bombs ??= []).Add(thing);
            else if (thing.Kind.Walks && thing.Time <= 0) Walk(thing, seconds);
        }
        if (bombs == null) return;
        // A bomb that goes off is not destroyed by another one.
        _things.RemoveAll(bombs.Contains);
        bombs.ForEach(Explode);
    }

    /// <summary>Moves a rat to and fro.</summary>
    void Walk(MineThing thing, float seconds)
    {
        float step = _table.Ground.Walk * seconds * (thing.FacesLeft ? -1 : 1);
        if (IsFree(thing, step)) thing.Place = thing.Place with { X = thing.Place.X + step };
        else if (IsFree(thing, -step)) thing.FacesLeft = !thing.FacesLeft;
    }

    /// <summary>Whether a rat has room for a step.</summary>
    bool IsFree(MineThing walker, float step)
    {
        float radius = walker.Kind.Radius, x = walker.Place.X + step;
        if (x < radius || x > _table.Ground.Width - radius) return false;
        foreach (var other in _things)
        {
            var away = other.Place - new Vector2(x, walker.Place.Y);
            float room = other.Kind.Radius + radius;
            bool isAhead = MathF.Abs(away.Y) < room && away.X * step > 0 && MathF.Abs(away.X) < room + Nose;
            if (isAhead && other != walker && !other.Kind.IsPuddle) return false;
        }
        return true;
    }

    void MoveBlock(MineThing block, float seconds)
    {
        block.Time -= seconds;
        if (block.Next == null && block.Time <= _table.Ground.JumpSeen)
        {
            block.Next = MineGround.FindPlace(_table, _things, block.Kind, _chance) ?? block.Place;
            Raise(MineEventType.glimmered, block);
        }
        if (block.Time > 0) return;
        (block.Place, block.Next, block.Time) = (block.Next!.Value, null, _table.Ground.Jump);
        Raise(MineEventType.jumped, block);
    }

    void Explode(MineThing bomb)
    {
        for (int i = _things.Count - 1; i >= 0; i--)
        {
            var thing = _things[i];
            if (Vector2.Distance(thing.Place, bomb.Place) > _table.Ground.Bang) continue;
            _things.RemoveAt(i);
            Raise(MineEventType.blasted, thing);
        }
        Raise(MineEventType.exploded, bomb);
    }
}
