namespace Miner;

/// <summary>Lays out what a level has in its ground: always the same from the same chance.</summary>
public static class MineGround
{
    const float Apart = 0.15f, Valuable = 100, Lane = 2, Deviation = 0.3f;
    /// <summary>Degrees from one look to the next.</summary>
    const float Look = 1.5f;
    const int Tries = 200, Rounds = 60;

    public static List<MineThing> LayOut(MineRunConfigData table, int area, int level, Random chance)
    {
        var things = new List<MineThing>();
        // The large ones first, as long as there is room; whoever walks sees where there is some way to go.
        foreach (var kind in Choose(table, area, level, chance).OrderBy(kind => kind.Walks).ThenByDescending(kind => kind.Radius))
        {
            if (FindPlace(table, things, kind, chance) is not { } place) continue;
            things.Add(new MineThing(kind, place)
            {
                Holds = kind.Obstacle == ObstacleType.ice_shell ? new MineThing(table.Things[table.Ice[chance.Next(table.Ice.Length)]], place) : null,
                FacesLeft = chance.Next(2) == 0,
                Time = kind.Obstacle == ObstacleType.magic_block ? table.Ground.Jump * chance.NextSingle() : 0,
            });
        }
        for (int round = 0; round < Rounds && things.Find(thing => IsHidden(table, things, thing)) is { } hidden; round++)
        {
            things.Remove(hidden);
            hidden.Place = FindPlace(table, things, hidden.Kind, chance) ?? hidden.Place;
            things.Add(hidden);
        }
        return things;
    }

    /// <summary>So many of each kind as the area has, and gold on top until there is enough for everybody.</summary>
    static List<MineKind> Choose(MineRunConfigData table, int area, int level, Random chance)
    {
        var kinds = new List<MineKind>();
        foreach (var (name, count) in table.Areas[area - 1].Lay)
        {
            float wanted = count[0] + (count[1] - count[0]) * (level - 1) / (MinerDataConstant.MAX_LEVEL_IN_AREA - 1f);
            int lying = (int)MathF.Round(wanted + Deviation * (2 * chance.NextSingle() - 1));
            for (int i = 0; i < lying; i++) kinds.Add(table.Things[name]);
        }
        while (kinds.Sum(kind => kind.Worth) < table.Ground.Rich * table.GetTarget(area, level)) kinds.Add(table.Things[table.Ground.Filler]);
        return kinds;
    }

    /// <summary>Somewhere where it touches nothing, if there is such a place.</summary>
    public static Vector2? FindPlace(MineRunConfigData table, List<MineThing> things, MineKind kind, Random chance)
    {
        var ground = table.Ground;
        float radius = kind.Radius, top = kind.Worth >= Valuable ? ground.Height / 2f : radius;
        for (int i = 0; i < Tries; i++)
        {
            var place = new Vector2(Between(radius, ground.Width - radius), Between(top, ground.Height - radius));
            if (Vector2.Distance(place, ground.WinchPlace) > ground.Clear + radius && things.TrueForAll(other => IsApart(other, place))) return place;
        }
        return null;

        float Between(float low, float high) => low + (high - low) * chance.NextSingle();

        bool IsApart(MineThing other, Vector2 place)
        {
            var away = Vector2.Abs(other.Place - place);
            float room = radius + other.Kind.Radius + Apart;
            return away.Length() >= room && !(kind.Walks && away.Y < room && away.X < room + Lane);
        }
    }

    /// <summary>Behind a stone there may be something, but not behind what never comes up.</summary>
    static bool IsHidden(MineRunConfigData table, List<MineThing> things, MineThing thing)
    {
        if (thing.Kind.Walks || thing.Kind.IsPuddle || NeverComesUp(thing)) return false;
        var inTheWay = things.FindAll(other => other == thing || NeverComesUp(other));
        for (float degrees = -table.Hook.Reach; degrees <= table.Hook.Reach; degrees += Look)
            if (FindFirst(table, inTheWay, degrees, out _) == thing) return false;
        return true;
    }

    static bool NeverComesUp(MineThing thing) => thing.Kind.Obstacle is ObstacleType.monster or ObstacleType.bomb;

    /// <summary>What a hook meets first that goes down at this angle.</summary>
    /// <param name="length">Of the rope, when they meet.</param>
    public static MineThing? FindFirst(MineRunConfigData table, List<MineThing> things, float degrees, out float length)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        MineThing? first = null;
        length = float.MaxValue;
        foreach (var thing in things)
        {
            if (thing.Kind.IsPuddle) continue;
            var way = thing.Place - table.Ground.WinchPlace;
            float along = way.X * sin + way.Y * cos, aside = way.X * cos - way.Y * sin, reach = thing.Kind.Radius + table.Hook.Radius;
            if (along <= 0 || MathF.Abs(aside) >= reach) continue;
            float met = along - MathF.Sqrt(reach * reach - aside * aside);
            if (met < length) (first, length) = (thing, met);
        }
        return first;
    }
}
