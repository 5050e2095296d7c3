using System.Text.Json.Serialization;

namespace Miner;

/// <summary>A kind of things that a hook can meet.</summary>
public sealed class MineKind
{
    public float Weight { get; init; }
    /// <summary>In gold. Of ice and chests, what is in them on the whole.</summary>
    public float Worth { get; init; }
    /// <summary>In cells, as all lengths of the ground.</summary>
    public float Radius { get; init; }
    /// <summary>By so much it is longer than high, to each side.</summary>
    public float Long { get; init; }
    /// <summary>What it is, or what it carries.</summary>
    public MinerObjectType Ore { get; init; }
    /// <summary>s, m or l, for what there is in several sizes.</summary>
    public string Size { get; init; } = "s";
    /// <summary>Nothing for what only lies there.</summary>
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
    /// <summary>The tool that makes it worth more.</summary>
    public ItemNonConsumableType? Improver => Ore switch
    {
        MinerObjectType.stone => ItemNonConsumableType.grinder,
        MinerObjectType.gold => ItemNonConsumableType.mold,
        MinerObjectType.diamond => ItemNonConsumableType.polisher,
        MinerObjectType.chest => ItemNonConsumableType.key,
        _ => null,
    };
    /// <summary>What baking powder makes of it.</summary>
    public string? Larger { get; init; }

    public bool Walks { get; private init; }
    public bool Explodes { get; private init; }
    /// <summary>A hook goes through it.</summary>
    public bool IsPuddle { get; private init; }
    /// <summary>It stays in the way: something large, without enough ginger tonic, and a bomb takes along what is behind it.</summary>
    public bool NeverComesUp { get; private init; }
}

/// <summary>The ground below the winch, and what in it takes its time.</summary>
/// <param name="Winch">Its height over the earth.</param>
/// <param name="Clear">Around the winch, where nothing lies.</param>
/// <param name="Rich">How often a level's target lies in its ground; where it does not, there is more of the <paramref name="Filler"/>.</param>
/// <param name="Walk">Cells a second.</param>
/// <param name="Fuse">Seconds from a touch to the bang, which empties everything within <paramref name="Bang"/>.</param>
/// <param name="Hold">Seconds for which something large keeps the hook of somebody who has less than so much tonic.</param>
/// <param name="Jump">Seconds until a block is somewhere else; for the last of them one sees where.</param>
/// <param name="Puddle">Seconds for which a hook is slow.</param>
/// <param name="Still">Seconds for which a snow globe holds everything.</param>
public sealed record MineGroundCsv(int Width, int Height, float Winch, float Clear, float Rich, string Filler, float Walk, float Fuse, float Bang,
    float Hold, int HoldTonic, float Jump, float JumpSeen, float Puddle, float Still)
{
    [JsonIgnore] public Vector2 WinchPlace => new(Width / 2f, -Winch);
}

/// <param name="Reach">Degrees to both sides.</param>
/// <param name="Swing">Seconds there and back.</param>
/// <param name="Rest">How far below the winch it swings.</param>
/// <param name="Down">Cells a second, as its way <paramref name="Up"/> without a load.</param>
/// <param name="Pull">Over the weight it makes the speed with which a load comes up.</param>
public sealed record MineHookCsv(float Reach, float Swing, float Rest, float Down, float Up, float Pull, float Weight, float Radius);

/// <param name="Target">Gold by level, on top of what is in the pocket.</param>
/// <param name="Lay">How many of each kind lie there, at the first and at the last level.</param>
public sealed record MineAreaCsv(Curve Target, Dictionary<string, int[]> Lay);

/// <summary>What can be in chests of one kind instead of gold, and how likely that is.</summary>
public sealed record ChestLevelConfig(float Supply, float Tool);

/// <summary>Between two levels.</summary>
/// <param name="Tool">Cost by its next level.</param>
/// <param name="Deviation">Up to this share more or less.</param>
/// <param name="Dearer">So much in each further area.</param>
/// <param name="Places">Open to somebody without a medal.</param>
/// <param name="Unpack">What unpacking costs more each time.</param>
public sealed record MineMerchantCsv(Curve Tool, int Supply, float Deviation, float Dearer, int Places, int Unpack);

/// <summary>The runs through the mine: what lies in its ground, how the hook goes, and what things do.</summary>
public sealed class MineRunConfigData
{
    public float Seconds { get; init; }
    public MineGroundCsv Ground { get; init; } = null!;
    public MineHookCsv Hook { get; init; } = null!;
    public Dictionary<string, MineKind> Things { get; init; } = [];
    /// <summary>What may be in a block of ice.</summary>
    public string[] Ice { get; init; } = [];
    public MineAreaCsv[] Areas { get; init; } = [];
    /// <summary>Crystals of an area that has been won, on top of what a cart holds.</summary>
    public Curve Crystals { get; init; } = new(0);
    /// <summary>What a level of each does.</summary>
    public Dictionary<ItemNonConsumableType, float> Tools { get; init; } = [];
    /// <summary>The gold in a chest is one of these.</summary>
    public int[] ChestGold { get; init; } = [];
    /// <summary>From plain to splendid.</summary>
    public ChestLevelConfig[] Chests { get; init; } = [];
    /// <summary>The level of the opera glass from which on one sees what things are worth.</summary>
    public int WorthSeen { get; init; }
    /// <summary>So much sooner a puddle dries with each level of the watch.</summary>
    public float Drier { get; init; }
    public MineMerchantCsv Merchant { get; init; } = null!;
    /// <summary>Who brings which tool.</summary>
    public Dictionary<ItemNonConsumableType, int[]> Friends { get; init; } = [];

    /// <summary>What a level wants on top of what is in the pocket.</summary>
    public int GetTarget(int area, int level) => Areas[area - 1].Target.Whole(level);

    /// <summary>Who and what is in the way there.</summary>
    public IEnumerable<ObstacleType> GetObstacles(int area) =>
        Areas[area - 1].Lay.Keys.Select(name => Things[name].Obstacle).OfType<ObstacleType>();

    /// <summary>What makes one kind of things worth more wants some of them in the ground.</summary>
    public bool IsOfUse(ItemNonConsumableType tool, int area) =>
        Areas[area - 1].Lay.Keys.Any(name => Things[name].Improver == tool) || Things.Values.All(kind => kind.Improver != tool);

    public void Check(TableCheck check)
    {
        const string Place = "mine.run";
        check.Require(Areas.Length == MinerDataConstant.MAX_AREA, $"{Place}.areas", $"there are {MinerDataConstant.MAX_AREA} areas");
        var named = Areas.SelectMany(area => area.Lay.Keys).Concat(Ice).Concat(Things.Values.Select(kind => kind.Larger).OfType<string>());
        foreach (string name in named.Except(Things.Keys)) check.Require(false, $"{Place}.things", $"there is no '{name}'");
        foreach (var tool in Enum.GetValues<ItemNonConsumableType>())
            check.Require(Tools.ContainsKey(tool), $"{Place}.tools", $"there is no '{tool}'");
        var friends = Friends.Values.SelectMany(heroes => heroes).ToList();
        foreach (int hero in Singleton.Of<LoadResourceService>().LoadCsv<HeroConfigData>().heroDetailConfigMap.Keys)
            check.Require(friends.Contains(hero), $"{Place}.friends", $"{hero} brings no tool");
    }
}
