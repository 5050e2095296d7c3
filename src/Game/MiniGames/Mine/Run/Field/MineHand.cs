namespace Miner;

/// <summary>A simulated player who digs in the mine. Tests use it to find out how hard the runs are.</summary>
/// <param name="aim">Degrees by which throws usually miss.</param>
/// <param name="eye">Share of throws that are meant for the best thing. The others are meant for any of the best five.</param>
/// <param name="wait">Seconds of thinking before a throw.</param>
public sealed class MineHand(MineRunConfigData table, Random chance, float aim, float eye, float wait)
{
    /// <summary>Seconds of a step in <see cref="Play"/>, while the hook swings and while it is down.</summary>
    const float Beat = 1 / 60f, Away = 1 / 20f;
    const float AtWalkers = 1.6f, Overtime = 0.5f, Little = 0.1f;
    const int Seen = 5;

    /// <summary>The tools worth buying, the most helpful first.</summary>
    static readonly ItemNonConsumableType[] s_plainlyGood =
    [
        ItemNonConsumableType.clock, ItemNonConsumableType.mold, ItemNonConsumableType.medal, ItemNonConsumableType.hook,
        ItemNonConsumableType.power_bottle, ItemNonConsumableType.polisher,
    ];

    readonly List<MineThing> _things = [];
    MineThing? _wanted;
    float _thinks, _miss, _before;

    public static MineHand Hasty(MineRunConfigData table, Random chance) => new(table, chance, aim: 5, eye: 0.4f, wait: 0.15f);
    public static MineHand Ordinary(MineRunConfigData table, Random chance) => new(table, chance, aim: 3, eye: 0.75f, wait: 0.35f);
    public static MineHand Practised(MineRunConfigData table, Random chance) => new(table, chance, aim: 1.4f, eye: 0.95f, wait: 0.2f);

    /// <summary>Digs until the level's time is over, or nothing is worth another throw.</summary>
    public void Play(MineField field)
    {
        while (field.TimeLeft > 0 && WatchHook(field, Beat)) field.Advance(field.Hook == HookState.swings ? Beat : Away);
    }

    /// <summary>Throws the hook at the right time. Called in each frame.</summary>
    /// <returns>False if nothing is worth another throw.</returns>
    public bool WatchHook(MineField field, float seconds)
    {
        if (field.Hook != HookState.swings) _wanted = null;
        else if (_wanted == null || !field.Things.Contains(_wanted)) return Choose(field);
        else if ((_thinks -= seconds) <= 0) Watch(field);
        return true;
    }

    /// <summary>Buys the tools that help, and sometimes others by mistake.</summary>
    /// <param name="buy">Buys the offer in this place. Buying a medal may add another offer.</param>
    public void Shop(IReadOnlyDictionary<int, PlayerMineMerchantItem> goods, Func<int, bool> buy)
    {
        for (int slot = 0; slot < MineMerchant.Places; slot++)
            if (goods.GetValueOrDefault(slot)?.Item is ItemNonConsumableType tool && (s_plainlyGood.Contains(tool) || chance.NextSingle() > eye)) buy(slot);
    }

    /// <summary>Rank of a tool, 0 for the best.</summary>
    public static int GetPlace(ItemNonConsumableType tool) => Array.IndexOf(s_plainlyGood, tool) is >= 0 and var place ? place : s_plainlyGood.Length;

    bool Choose(MineField field)
    {
        _things.Clear();
        _things.AddRange(field.Things);
        var options = new List<(float Rate, MineThing Thing)>();
        foreach (var thing in _things)
        {
            float degrees = DegreesTo(thing.Place);
            if (thing.Kind.IsPuddle || thing.Kind.Explodes || MathF.Abs(degrees) > table.Hook.Reach) continue;
            if (MineGround.FindFirst(table, _things, degrees, out float length) != thing) continue;
            float way = length - table.Hook.Rest;
            float takes = wait + table.Hook.Swing / 3 + way / table.Hook.Down + way / field.SpeedOf(thing.Holds ?? thing);
            if (takes < field.TimeLeft + Overtime) options.Add((((field.HoldsHook(thing) ? 0 : field.WorthOf(thing)) + Little) / takes, thing));
        }
        if (options.Count == 0) return false;
        options.Sort((a, b) => b.Rate.CompareTo(a.Rate));
        _wanted = options[chance.NextSingle() < eye ? 0 : chance.Next(Math.Min(Seen, options.Count))].Thing;
        _miss = aim * Bell() * (_wanted.Kind.Walks ? AtWalkers : 1);
        (_thinks, _before) = (wait, float.NaN);
        return true;
    }

    /// <summary>Throws the hook once it points at the wanted thing, or ahead of a rat.</summary>
    void Watch(MineField field)
    {
        var place = _wanted!.Place;
        if (_wanted.Kind.Walks)
        {
            float falls = (Vector2.Distance(place, table.Ground.WinchPlace) - table.Hook.Rest) / table.Hook.Down;
            place.X += (_wanted.FacesLeft ? -1 : 1) * table.Ground.Walk * falls;
        }
        float edge = table.Hook.Reach - 1, off = field.Angle - Math.Clamp(DegreesTo(place) + _miss, -edge, edge);
        // In the next frame, the hook would point further away from the place.
        if (MathF.Abs(off) <= MathF.Abs(off - _before) / 2) field.Throw();
        _before = off;
    }

    float DegreesTo(Vector2 place)
    {
        var way = place - table.Ground.WinchPlace;
        return MathF.Atan2(way.X, way.Y) * 180 / MathF.PI;
    }

    /// <summary>A normally distributed random number, with mean 0 and standard deviation 1.</summary>
    float Bell() => MathF.Sqrt(-2 * MathF.Log(1 - chance.NextSingle())) * MathF.Cos(MathF.Tau * chance.NextSingle());
}
