using System.Text.Json.Serialization;

namespace Miner;

/// <summary>A kind of thing that the hook can meet.</summary>
public sealed class MineKind
{
    public float Weight { get; init; }
    /// <summary>Worth in gold; for ice and chests, the average worth of their contents.</summary>
    public float Worth { get; init; }
    /// <summary>Radius in cells, the unit of all lengths in the ground.</summary>
    public float Radius { get; init; }
    /// <summary>Cells added to the radius on the left and on the right.</summary>
    public float Long { get; init; }
    /// <summary>What the thing consists of, or what a rat carries.</summary>
    public MinerObjectType Ore { get; init; }
    /// <summary>Size in the picture's name: s, m or l.</summary>
    public string Size { get; init; } = "s";
    /// <summary>Null for a thing that only lies there.</summary>
    public ObstacleType? Obstacle
    {
        get;
        init
        {
            field = value;
            Walks = value is ObstacleType.rat or ObstacleType.rat_with_stone or ObstacleType.rat_with_gold or ObstacleType.rat_with_diamond
                or ObstacleType.explosive_rat;
            Explodes = value is ObstacleType.bomb or ObstacleType.explosive_rat;
            IsPuddle = value == ObstacleType.poison;
            NeverComesUp = value is ObstacleType.monster or ObstacleType.bomb;
        }
    }
    /// <summary>The tool that raises the thing's worth.</summary>
    public ItemNonConsumableType? Improver => Ore switch
    {
        MinerObjectType.stone => ItemNonConsumableType.grinder,
        MinerObjectType.gold => ItemNonConsumableType.mold,
        MinerObjectType.diamond => ItemNonConsumableType.polisher,
        MinerObjectType.chest => ItemNonConsumableType.key,
        _ => null,
    };
    /// <summary>Name of the kind into which miracle dust turns the thing.</summary>
    public string? Larger { get; init; }

    public bool Walks { get; private init; }
    public bool Explodes { get; private init; }
    /// <summary>Whether the hook passes through the thing.</summary>
    public bool IsPuddle { get; private init; }
    /// <summary>True for bombs, and for monsters even if the power bottle lets them come up.</summary>
    public bool NeverComesUp { get; private init; }
}

/// <summary>Static data of the ground, and of the things that move or act there.</summary>
/// <param name="Winch">Height of the winch above the earth.</param>
/// <param name="Clear">Radius around the winch in which nothing lies.</param>
/// <param name="Rich">Minimum worth of a level's things, as a factor on its target. If need be, the kind <paramref name="Filler"/> is added.</param>
/// <param name="Walk">Cells a second at which rats walk.</param>
/// <param name="Fuse">Seconds from a touch until a bomb goes off, which destroys everything within <paramref name="Bang"/>.</param>
/// <param name="Hold">Seconds for which a monster holds the hook, if the power bottle is below the level <paramref name="HoldTonic"/>.</param>
/// <param name="Jump">Seconds between two jumps of a magic block. For the last <paramref name="JumpSeen"/> of them, the next place is shown.</param>
/// <param name="Puddle">Seconds for which a puddle slows the hook.</param>
/// <param name="Still">Seconds for which a mystic orb stops everything but the hook.</param>
public sealed record MineGroundCsv(int Width, int Height, float Winch, float Clear, float Rich, string Filler, float Walk, float Fuse, float Bang,
    float Hold, int HoldTonic, float Jump, float JumpSeen, float Puddle, float Still)
{
    [JsonIgnore] public Vector2 WinchPlace => new(Width / 2f, -Winch);
}

/// <param name="Reach">Degrees by which the hook swings to either side.</param>
/// <param name="Swing">Seconds of a whole swing, there and back.</param>
/// <param name="Rest">Length of the rope while the hook swings.</param>
/// <param name="Down">Cells a second on the way down. <paramref name="Up"/> is the speed on the way up without a load.</param>
/// <param name="Pull">Cells a second at which a weight of 1 comes up, the hook's <paramref name="Weight"/> included.</param>
public sealed record MineHookCsv(float Reach, float Swing, float Rest, float Down, float Up, float Pull, float Weight, float Radius);

/// <param name="Target">Gold that each level demands on top of what the player already has.</param>
/// <param name="Lay">Number of things of each kind, at the first and at the last level.</param>
public sealed record MineAreaCsv(Curve Target, Dictionary<string, int[]> Lay);

/// <summary>Chances that a chest has a supply or a tool in it, instead of gold.</summary>
public sealed record ChestLevelConfig(float Supply, float Tool);

/// <param name="Tool">Price of a tool by its next level.</param>
/// <param name="Deviation">Largest share by which a price is randomly higher or lower.</param>
/// <param name="Dearer">Share by which prices rise with each further area.</param>
/// <param name="Places">Number of offers without a medal.</param>
/// <param name="Unpack">Gold by which the price for replacing the goods rises each time.</param>
public sealed record MineMerchantCsv(Curve Tool, int Supply, float Deviation, float Dearer, int Places, int Unpack);

/// <summary>Static data of the runs through the mine.</summary>
public sealed class MineRunConfigData
{
    public float Seconds { get; init; }
    public MineGroundCsv Ground { get; init; } = null!;
    public MineHookCsv Hook { get; init; } = null!;
    public Dictionary<string, MineKind> Things { get; init; } = [];
    /// <summary>Names of the things that may be in a block of ice.</summary>
    public string[] Ice { get; init; } = [];
    public MineAreaCsv[] Areas { get; init; } = [];
    /// <summary>Crystals for a won area, on top of those in a cart.</summary>
    public Curve Crystals { get; init; } = new(0);
    /// <summary>Effect of one level of each tool.</summary>
    public Dictionary<ItemNonConsumableType, float> Tools { get; init; } = [];
    /// <summary>Possible amounts of gold in a chest.</summary>
    public int[] ChestGold { get; init; } = [];
    /// <summary>Contents of the chests, from plain to splendid ones.</summary>
    public ChestLevelConfig[] Chests { get; init; } = [];
    /// <summary>Lowest level of the scope that shows what things are worth.</summary>
    public int WorthSeen { get; init; }
    /// <summary>Share by which each level of the clock shortens the effect of a puddle.</summary>
    public float Drier { get; init; }
    public MineMerchantCsv Merchant { get; init; } = null!;
    /// <summary>Ids of the heroes who bring each tool.</summary>
    public Dictionary<ItemNonConsumableType, int[]> Friends { get; init; } = [];

    /// <summary>Gold that a level demands on top of what the player already has.</summary>
    public int GetTarget(int area, int level) => Areas[area - 1].Target.Whole(level);

    public IEnumerable<ObstacleType> GetObstacles(int area) =>
        Areas[area - 1].Lay.Keys.Select(name => Things[name].Obstacle).OfType<ObstacleType>();

    /// <summary>Whether a tool helps in an area, which may lack the things whose worth the tool raises.</summary>
    public bool IsOfUse(ItemNonConsumableType tool, int area) =>
        Areas[area - 1].Lay.Keys.Any(name => Things[name].Improver == tool) || Things.Values.All(kind => kind.Improver != tool);

    public void Check(TableCheck check)
    {
        const string Place = "mine.run";
        check.Require(Areas.Length == MinerDataConstant.MAX_AREA, $"{Place}.areas", $"there must be {MinerDataConstant.MAX_AREA} areas");
        var named = Areas.SelectMany(area => area.Lay.Keys).Concat(Ice).Concat(Things.Values.Select(kind => kind.Larger).OfType<string>());
        foreach (string name in named.Except(Things.Keys)) check.Require(false, $"{Place}.things", $"there is no '{name}'");
        foreach (var tool in Enum.GetValues<ItemNonConsumableType>())
            check.Require(Tools.ContainsKey(tool), $"{Place}.tools", $"the tool '{tool}' is missing");
        var friends = Friends.Values.SelectMany(heroes => heroes).ToList();
        foreach (int hero in Singleton.Of<LoadResourceService>().LoadCsv<HeroConfigData>().heroDetailConfigMap.Keys)
            check.Require(friends.Contains(hero), $"{Place}.friends", $"the hero {hero} is missing: each brings a tool");
    }
}
