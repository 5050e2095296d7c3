namespace Miner;

/// <summary>A hook swings, goes down, is held by a bomb or a monster for a moment, or comes up.</summary>
public enum HookState { swings, falls, held, rises }

/// <summary>Events in the ground, for the views and the analytics.</summary>
public enum MineEventType
{
    /// <summary>The first throw has started the level's time; a throw has sent the hook down.</summary>
    began, thrown,
    /// <summary>A load hangs on the hook. The two small slimes that a slime leaves behind are already in the ground.</summary>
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
    /// <summary>The hook went through a puddle; the hook is clean again.</summary>
    splashed, cleaned,
    /// <summary>A magic block has jumped.</summary>
    jumped,
    /// <summary>A supply was used, and has worked.</summary>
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
    /// <summary>Everything that this throw has touched, and can't touch again. While the hook is held, the last thing holds it.</summary>
    readonly List<MineThing> _touched = [];
    /// <summary>Number of times that the hook has swung, there and back.</summary>
    float _swings;
    /// <summary>Seconds for which the hook is still held, and for which a mystic orb still works.</summary>
    float _hold, _still;
    bool _hasBegun, _areThingsLarger;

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
    public float Angle => _table.Hook.Reach * MathF.Sin(_swings * MathF.Tau);
    /// <summary>Cells from the winch to the claws.</summary>
    public float Length { get; private set; }
    public MineThing? Load { get; private set; }
    /// <summary>Seconds for which the hook is still slow after a puddle.</summary>
    public float Slow { get; private set; }
    /// <summary>Whether a mystic orb stops everything but the hook.</summary>
    public bool IsStill => _still > 0;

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
        float pull = hook.Pull * (1 + Help(ItemNonConsumableType.hook)) * Pace;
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

    /// <summary>Factor on the speed at which the hook swings and pulls.</summary>
    float Pace => Slow > 0 ? 0.5f : 1;

    void Raise(MineEventType type, MineThing? thing = null, int gold = 0, Enum? item = null, float seconds = 0) =>
        Happened?.Invoke(new MineEvent(type, thing, gold, item, seconds));

    // --- What the player does ---

    /// <summary>Sends the hook down, if it swings.</summary>
    public bool Throw()
    {
        if (Hook != HookState.swings || TimeLeft <= 0) return false;
        if (!_hasBegun) Raise(MineEventType.began);
        (_hasBegun, Hook) = (true, HookState.falls);
        _touched.Clear();
        Raise(MineEventType.thrown);
        return true;
    }

    /// <summary>Uses a supply, if the player has it and it is of use now.</summary>
    public bool Use(ItemConsumableType supply)
    {
        if (_pocket[supply] == 0 || TimeLeft <= 0) return false;
        switch (supply)
        {
            case ItemConsumableType.dynamite when Load != null || Hook == HookState.held: Arrive(null); break;
            case ItemConsumableType.space_stone when Load != null: Arrive(Load); break;
            case ItemConsumableType.miracle_dust when !_areThingsLarger: Enlarge(); break;
            case ItemConsumableType.mystic_orb when !IsStill: _still = _table.Ground.Still; break;
            default: return false;
        }
        _pocket.Add(supply, -1);
        Raise(MineEventType.used, item: supply);
        return true;
    }

    void Enlarge()
    {
        _areThingsLarger = true;
        foreach (var thing in Load == null ? _things : [.. _things, Load])
        {
            var content = thing.Holds ?? thing;
            if (content.Kind.Larger is { } larger) content.Kind = _table.Things[larger];
        }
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
                _swings += seconds / hook.Swing * Pace;
                break;
            case HookState.falls:
                Length += hook.Down * seconds;
                TouchThings();
                break;
            case HookState.held:
                _hold -= seconds;
                // An orb stops the bomb, so the hook is free at once.
                if (_hold <= 0 || IsStill && _touched[^1].Kind.Explodes) LetGo();
                break;
            case HookState.rises:
                Length -= SpeedOf(Load) * seconds;
                if (Length <= hook.Rest) Arrive(Load);
                else if (Load == null) TouchThings();
                break;
        }
    }

    /// <summary>Frees the hook from the bomb or monster that holds it.</summary>
    void LetGo()
    {
        Hook = HookState.rises;
        if (!_touched[^1].Kind.Explodes) Raise(MineEventType.let_go, _touched[^1]);
    }

    /// <summary>Lets an empty hook touch what it meets, even on its way up, and turn at the edge.</summary>
    void TouchThings()
    {
        var (ground, radius, claws) = (_table.Ground, _table.Hook.Radius, Claws);
        foreach (var thing in _things)
        {
            if (_touched.Contains(thing) || thing.DistanceTo(claws) > (thing.Kind.IsPuddle ? 0 : radius)) continue;
            Touch(thing);
            if (!thing.Kind.IsPuddle) return;
        }
        if (claws.X < 0 || claws.X > ground.Width || claws.Y > ground.Height) Hook = HookState.rises;
    }

    void Touch(MineThing thing)
    {
        var ground = _table.Ground;
        _touched.Add(thing);
        if (thing.Kind.IsPuddle)
        {
            float seconds = ground.Puddle * (1 - _table.Drier * _pocket[ItemNonConsumableType.clock]);
            Slow = Math.Max(0, Slow) + seconds;
            Raise(MineEventType.splashed, thing, seconds: seconds);
        }
        else if (thing.Kind.Explodes)
        {
            (Hook, _hold, thing.Time) = (HookState.held, ground.Fuse, ground.Fuse);
            Raise(MineEventType.excused, thing);
        }
        else if (HoldsHook(thing))
        {
            (Hook, _hold) = (HookState.held, ground.Hold);
            Raise(MineEventType.woken, thing);
        }
        else if (thing is { Holds: not null, IsCracked: false })
        {
            (Hook, thing.IsCracked) = (HookState.rises, true);
            Raise(MineEventType.cracked, thing);
        }
        else
        {
            (Hook, Load) = (HookState.rises, thing.Holds ?? thing);
            _things.Remove(thing);
            if (thing.Holds != null) Raise(MineEventType.burst, thing);
            if (thing.Kind.Obstacle == ObstacleType.slime) Split(thing);
            Raise(MineEventType.caught, Load);
        }
    }

    /// <summary>Leaves two small slimes behind.</summary>
    void Split(MineThing slime)
    {
        var child = _table.Things[SlimeChild];
        foreach (float aside in new[] { -SplitAside, SplitAside })
        {
            float x = Math.Clamp(slime.Place.X + aside, child.Radius, _table.Ground.Width - child.Radius);
            _things.Add(new MineThing(child, slime.Place with { X = x }));
        }
    }

    /// <summary>Brings the hook back to the winch, and pays for its load.</summary>
    void Arrive(MineThing? load)
    {
        (Hook, Length, Load) = (HookState.swings, _table.Hook.Rest, null);
        if (load == null)
        {
            Raise(MineEventType.empty);
            return;
        }
        var (gold, item) = load.Kind.Ore == MinerObjectType.chest ? OpenChest() : (WorthOf(load), null);
        _pocket.Gold += gold;
        if (item != null) _pocket.Add(item);
        Raise(MineEventType.weighed, load, gold, item);
    }

    /// <returns>The gold, or else the tool or supply, that was in the chest.</returns>
    (int Gold, Enum? Item) OpenChest()
    {
        var kind = _table.Chests[ChestKind];
        float chance = _chance.NextSingle();
        if (chance < kind.Supply) return (0, Pick(Enum.GetValues<ItemConsumableType>()));
        var tools = Enum.GetValues<ItemNonConsumableType>().Where(tool => _pocket[tool] < MinerDataConstant.MAX_ITEM_NON_CONSUMABLE_LEVEL).ToArray();
        if (chance < kind.Supply + kind.Tool && tools.Length > 0) return (0, Pick(tools));
        return ((int)(Pick(_table.ChestGold) * (1 + Help(ItemNonConsumableType.key))), null);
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
            if (isAhead && !other.Kind.IsPuddle) return false;
        }
        return true;
    }

    void MoveBlock(MineThing block, float seconds)
    {
        block.Time -= seconds;
        if (block.Time <= _table.Ground.JumpSeen) block.Next ??= MineGround.FindPlace(_table, _things, block.Kind, _chance) ?? block.Place;
        if (block.Time > 0) return;
        (block.Place, block.Next, block.Time) = (block.Next!.Value, null, _table.Ground.Jump);
        Raise(MineEventType.jumped, block);
    }

    void Explode(MineThing bomb)
    {
        foreach (var thing in _things.FindAll(thing => Vector2.Distance(thing.Place, bomb.Place) <= _table.Ground.Bang))
        {
            // A monster must let go while it is still in the ground, since its picture disappears with it.
            if (Hook == HookState.held && thing == _touched[^1]) LetGo();
            _things.Remove(thing);
            Raise(MineEventType.blasted, thing);
        }
        Raise(MineEventType.exploded, bomb);
    }
}
