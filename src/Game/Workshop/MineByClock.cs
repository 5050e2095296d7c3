using Miner;

namespace Workshop;

/// <summary>
/// Plays rare moments of the mine, so that pictures can be taken of them:
/// <c>./play --open mine_moment:3 --shot x.png --at 7,8,9</c>. The number chooses one of <see cref="s_grounds"/>.
/// </summary>
static class MineByClock
{
    /// <param name="Throws">Number of times that the hook is thrown at the first thing.</param>
    /// <param name="Things">"ice:diamond_s" is ice with a small diamond inside.</param>
    sealed record Ground(int Area, int Level, (int Had, int Wanted) Gold, int Throws, params (string Kind, float Right, float Down)[] Things)
    {
        public (ItemNonConsumableType Tool, int Level)[] Tools { get; init; } = [];
        /// <summary>Seconds left for the level; 0 for the full time.</summary>
        public float Left { get; init; }
    }

    static readonly Ground[] s_grounds =
    [
        // 1: the hook catches gold. 2: a light thing. 3: a heavy thing.
        new(1, 4, (88, 236), 1, ("gold_m", 15.3f, 7.8f), ("stone_s", 8.4f, 5), ("stone_l", 3.6f, 7), ("gold_s", 6.6f, 9.8f), ("gold_l", 9.5f, 12),
            ("stone_s", 19.3f, 4.3f), ("stone_l", 19, 11), ("rat", 12.5f, 10.6f)),
        new(3, 7, (220, 549), 1, ("diamond_s", 15.7f, 10.2f), ("stone_l", 7, 9.5f), ("gold_s", 4, 4), ("gold_m", 3, 11.5f), ("stone_s", 18.5f, 3.5f)),
        new(3, 7, (220, 549), 1, ("stone_l", 7, 10.2f), ("diamond_s", 15.7f, 9.5f), ("gold_s", 4, 4), ("gold_m", 3, 11.5f), ("stone_s", 18.5f, 3.5f)),
        // 4: a bomb. 5: a monster. 6: the same monster, with enough tonic.
        new(2, 5, (220, 549), 1, ("bomb", 14.4f, 8.6f), ("gold_m", 12.3f, 9.1f), ("stone_s", 16.2f, 9.4f), ("rat_gold", 11.4f, 10.7f), ("gold_s", 19.6f, 3.4f),
            ("stone_l", 2.5f, 5.6f), ("gold_l", 4, 12)),
        new(5, 9, (864, 1650), 1, ("monster", 13.8f, 8.2f), ("stone_l", 3.6f, 5), ("gold_s", 19.3f, 3), ("gold_m", 5, 11), ("stone_s", 9.5f, 12)),
        new(5, 9, (864, 1650), 1, ("monster", 13.8f, 8.2f), ("stone_l", 3.6f, 5), ("gold_s", 19.3f, 3), ("gold_m", 5, 11), ("stone_s", 9.5f, 12))
            { Tools = [(ItemNonConsumableType.power_bottle, 3)] },
        // 7: ice. 8: a slime that splits in two. 9: a puddle.
        new(3, 7, (220, 549), 2, ("ice:diamond_s", 6.7f, 10.4f), ("puddle", 2.6f, 5.2f), ("gold_s", 14.8f, 5.6f), ("stone_l", 18.6f, 7.5f)),
        new(2, 5, (220, 549), 1, ("slime", 14.8f, 8.8f), ("gold_s", 20, 4), ("stone_l", 2.5f, 5.6f)),
        new(3, 7, (220, 549), 1, ("gold_m", 4.9f, 11), ("puddle", 7.7f, 4.9f), ("stone_s", 13.8f, 3), ("stone_l", 17.8f, 6.5f), ("gold_s", 2.2f, 9)),
        // 10: the gold for the level is reached. 11: an area is won. 12: the time runs out.
        new(1, 4, (148, 236), 1, ("gold_l", 15, 8), ("stone_l", 3.5f, 4.5f), ("gold_s", 5, 7.5f), ("gold_m", 6.7f, 12), ("stone_l", 18.5f, 7.5f)),
        new(1, 10, (421, 428), 1, ("gold_l", 15, 8), ("stone_l", 3.5f, 4.5f), ("stone_s", 8, 5), ("stone_s", 12, 13), ("stone_l", 18.5f, 7.5f))
            { Left = 8 },
        new(1, 4, (188, 236), 1, ("gold_l", 14.6f, 11.4f), ("stone_l", 3.5f, 4.5f), ("stone_s", 8, 5), ("gold_m", 16, 12), ("stone_l", 18.5f, 7.5f))
            { Left = 4 },
    ];

    /// <summary>Seconds from the start of the game until the hook begins to swing.</summary>
    const double Begins = 5;

    static MinerService Mine => PlayerService.MinerService;

    public static async Task Run(int number)
    {
        var ground = s_grounds[number - 1];
        await CheatMiner.GoDown(new MineGamePlayMessage(ground.Area, ground.Level));
        await UIService.CloseAllModalsAsync();
        await Wait.Until(() => Loop.RealTime >= Begins);
        Mine.Pocket.Gold = ground.Gold.Had;
        foreach (var (tool, level) in ground.Tools) Mine.Pocket.Add(tool, level);
        MineThing[] things = [.. ground.Things.Select(row => Make(row.Kind.Split(':'), new Vector2(row.Right, row.Down)))];
        var field = new MineField(Mine.Run, Mine.Pocket, ground.Gold.Wanted - ground.Gold.Had, things);
        if (ground.Left > 0)
        {
            field.Throw();
            field.Advance(field.TimeLeft - ground.Left);
        }
        ((ManagerModeMine)ManagerModeBase.Instance!).Dig(field);
        if (ground.Left > 0) typeof(MineByClock).Pub(MessageId.on_mine_start_count_down);
        for (int i = 0; i < ground.Throws; i++)
        {
            await Wait.Until(() => field.Hook == HookState.swings && IsInSight(field, things[0].Place));
            field.Throw();
        }
    }

    static MineThing Make(string[] kinds, Vector2 place) =>
        new(Mine.Run.Things[kinds[0]], place) { Holds = kinds is [_, var held] ? Make([held], place) : null };

    static bool IsInSight(MineField field, Vector2 place)
    {
        const float Close = 1.5f;
        var way = place - Mine.Run.Ground.WinchPlace;
        return MathF.Abs(field.Angle - MathF.Atan2(way.X, way.Y) * 180 / MathF.PI) < Close;
    }
}
