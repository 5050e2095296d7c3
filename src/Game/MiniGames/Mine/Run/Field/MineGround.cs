namespace Miner;

/// <summary>Lays out the things in the ground of a level. The same random seed always gives the same ground.</summary>
public static class MineGround
{
    const float Apart = 0.25f, Valuable = 100, Lane = 2, Deviation = 0.3f;
    const int Tries = 200, Attempts = 20;
    const string Chest = "chest";

    /// <param name="hasKey">Whether the player has the key, which adds a chest.</param>
    public static List<MineThing> LayOut(MineRunConfigData table, int area, int level, Random chance, bool hasKey = false)
    {
        // Things that never come up are placed first, then large ones, while there is room. Rats come last, where they can still walk.
        MineKind[] kinds = [.. Choose(table, area, level, chance, hasKey)
            .OrderBy(kind => kind.Walks).ThenByDescending(kind => kind.NeverComesUp).ThenByDescending(kind => kind.Radius)];
        var things = new List<MineThing>();
        // If a thing finds no place, all are laid out again.
        for (int i = 0; i < Attempts && !TryLay(table, kinds, things, chance); i++) { }
        return things;
    }

    static bool TryLay(MineRunConfigData table, MineKind[] kinds, List<MineThing> things, Random chance)
    {
        things.Clear();
        foreach (var kind in kinds)
        {
            if (FindPlace(table, things, kind, chance) is not { } place) continue;
            things.Add(new MineThing(kind, place)
            {
                Holds = kind.Obstacle != ObstacleType.ice_shell ? null
                    : new MineThing(table.Things[table.Ice[chance.Next(table.Ice.Length)]], place),
                FacesLeft = chance.Next(2) == 0,
                Time = kind.Obstacle == ObstacleType.magic_block ? table.Ground.Jump * chance.NextSingle() : 0,
            });
        }
        return things.Count == kinds.Length;
    }

    /// <summary>Chooses the kinds of things for a level, and adds more gold until the target can easily be reached.</summary>
    static List<MineKind> Choose(MineRunConfigData table, int area, int level, Random chance, bool hasKey)
    {
        var kinds = new List<MineKind>();
        foreach (var (name, count) in table.Areas[area - 1].Lay)
        {
            float wanted = count[0] + (count[1] - count[0]) * (level - 1) / (MinerDataConstant.MAX_LEVEL_IN_AREA - 1f);
            int lying = (int)MathF.Round(wanted + Deviation * (2 * chance.NextSingle() - 1));
            for (int i = 0; i < lying; i++) kinds.Add(table.Things[name]);
        }
        while (kinds.Sum(kind => kind.Worth) < table.Ground.Rich * table.GetTarget(area, level)) kinds.Add(table.Things[table.Ground.Filler]);
        if (hasKey) kinds.Add(table.Things[Chest]);
        return kinds;
    }

    /// <summary>Finds a random place that is free and that the hook can reach. With each try, things may lie closer together.</summary>
    public static Vector2? FindPlace(MineRunConfigData table, List<MineThing> things, MineKind kind, Random chance)
    {
        var ground = table.Ground;
        float radius = kind.Radius;
        // Rats have to pass below the swinging hook.
        float top = kind.Worth >= Valuable ? ground.Height / 2f : kind.Walks ? ground.Clear - ground.Winch + radius : radius;
        for (int i = 0; i < Tries; i++)
        {
            var place = new Vector2(Between(radius, ground.Width - radius), Between(top, ground.Height - radius));
            float apart = Apart * (1 - (float)i / Tries);
            if (Vector2.Distance(place, ground.WinchPlace) > ground.Clear + radius && things.TrueForAll(other => IsApart(other, place, apart))
                && (kind.Walks || HasWay(table, things, kind, place))) return place;
        }
        return null;

        float Between(float low, float high) => low + (high - low) * chance.NextSingle();

        bool IsApart(MineThing other, Vector2 place, float apart)
        {
            // The place to which a magic block will jump counts as well.
            var away = Vector2.Min(Vector2.Abs(other.Place - place), Vector2.Abs((other.Next ?? other.Place) - place));
            float room = radius + other.Kind.Radius + apart;
            return away.Length() >= room && !(kind.Walks && away.Y < room && away.X < room + Lane);
        }
    }

    /// <summary>Whether the hook can reach the place. Things that the player can remove are no obstacle.</summary>
    static bool HasWay(MineRunConfigData table, List<MineThing> things, MineKind kind, Vector2 place)
    {
        for (float degrees = -table.Hook.Reach; degrees <= table.Hook.Reach; degrees++)
        {
            float length = LengthTo(table, place, kind, degrees);
            if (length < float.MaxValue && !things.Exists(other => other.Kind.NeverComesUp && Meets(other, degrees) < length)) return true;
        }
        return false;

        float Meets(MineThing other, float degrees) => LengthTo(table, other.Place, other.Kind, degrees);
    }

    /// <summary>The first thing that the hook meets if it goes down at this angle.</summary>
    /// <param name="length">Length of the rope at which they meet.</param>
    public static MineThing? FindFirst(MineRunConfigData table, List<MineThing> things, float degrees, out float length)
    {
        MineThing? first = null;
        length = float.MaxValue;
        foreach (var thing in things)
        {
            float met = thing.Kind.IsPuddle ? float.MaxValue : LengthTo(table, thing.Place, thing.Kind, degrees);
            if (met < length) (first, length) = (thing, met);
        }
        return first;
    }

    /// <summary>Length of the rope at which a hook at this angle meets a thing; <see cref="float.MaxValue"/> if it misses.</summary>
    static float LengthTo(MineRunConfigData table, Vector2 place, MineKind kind, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        var way = place - table.Ground.WinchPlace;
        float along = way.X * sin + way.Y * cos, aside = way.X * cos - way.Y * sin;
        float reach = kind.Radius + kind.Long * cos + table.Hook.Radius;
        return along <= 0 || MathF.Abs(aside) >= reach ? float.MaxValue : along - MathF.Sqrt(reach * reach - aside * aside);
    }
}
