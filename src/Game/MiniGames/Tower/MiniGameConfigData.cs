namespace MiniGame;

/// <summary>Kind of room on a floor, which decides its look and its number of rewards.</summary>
public enum MiniGameRoomType { normal, strange, special, mysterious }

public readonly record struct MiniGameRoomConfig(MiniGameRoomType roomType, int maxReward);

/// <param name="rate">Weight in the random choice for a floor.</param>
public readonly record struct MiniGameRoomRate(MiniGameRoomType roomType, float rate);

/// <summary>A reward that a floor may hide, and its weight in the random choice.</summary>
public sealed record MiniGameWebReward(float rate, ResourceItem reward);

/// <summary>Static data of the tower: rooms, rewards and torches.</summary>
public sealed class MiniGameConfigData : ICheckedTable
{
    /// <summary>The member "tower" of curves.json.</summary>
    /// <param name="Torches">Limit up to which torches grow back.</param>
    /// <param name="Regen">Seconds until one torch has grown.</param>
    /// <param name="Rooms">Number of rewards in each kind of room.</param>
    /// <param name="Rates">Weight of each currency among the rewards.</param>
    /// <param name="ChestRate">Weight of each chest, as a share of the weights of all currencies together.</param>
    /// <param name="From">Weights of the kinds of rooms, by the first floor to which they apply.</param>
    public sealed record Numbers(
        int Torches, float Regen, int[] Rooms, Dictionary<MoneyType, float> Rates, Dictionary<MoneyType, int> Amount, float ChestRate,
        int AdTorches, int AdsPerDay, Dictionary<int, float[]> From, Dictionary<MiniGameChestType, List<ResourceItem>> Chests);

    public int maxKey { get; private init; }
    public float keyRegenTime { get; private init; }
    public int maxNumberWatchAdsTorch { get; private init; }
    public int torchAdRewards { get; private init; }
    /// <summary>First floor on which members of the club can use automatic play.</summary>
    public int autoFloor { get; private init; }
    public SortedDictionary<int, MiniGameRoomRate[]> floorOpenRateMap { get; } = [];
    public Dictionary<MiniGameRoomType, MiniGameRoomConfig> miniGameRoomConfigMap { get; } = [];
    public List<MiniGameWebReward> webRewards { get; } = [];
    public Dictionary<MiniGameChestType, List<ResourceItem>> miniGameChestMap { get; private init; } = [];

    public static MiniGameConfigData Compute(Numbers numbers, int autoFloor)
    {
        var table = new MiniGameConfigData
        {
            maxKey = numbers.Torches, keyRegenTime = numbers.Regen, maxNumberWatchAdsTorch = numbers.AdsPerDay,
            torchAdRewards = numbers.AdTorches, autoFloor = autoFloor, miniGameChestMap = numbers.Chests,
        };
        foreach (var (floor, rates) in numbers.From)
            table.floorOpenRateMap[floor] = [.. rates.Select((rate, room) => new MiniGameRoomRate((MiniGameRoomType)room, rate))];
        for (int room = 0; room < numbers.Rooms.Length; room++)
            table.miniGameRoomConfigMap[(MiniGameRoomType)room] = new((MiniGameRoomType)room, numbers.Rooms[room]);
        foreach (var (money, rate) in numbers.Rates)
            table.webRewards.Add(new(rate, new ResourceItem(ResourceType.money, (int)money, numbers.Amount[money])));
        float chestRate = numbers.ChestRate * numbers.Rates.Values.Sum();
        foreach (var chest in numbers.Chests.Keys)
            table.webRewards.Add(new(chestRate, new ResourceItem(ResourceType.mini_game_chest, (int)chest, 1)));
        return table;
    }

    public MiniGameRoomConfig GetNewRandomRoom(int floor)
    {
        var rates = floorOpenRateMap.Last(row => row.Key <= floor).Value;
        return miniGameRoomConfigMap[Chance.Pick(rates, room => room.rate).roomType];
    }

    public ResourceItem GetWebRandomReward() => Chance.Pick(webRewards, web => web.rate).reward.Clone();

    /// <summary>Contents of several chests of the same kind.</summary>
    public List<ResourceItem> GetMiniGameChestReward(int id, int count) =>
        miniGameChestMap.TryGetValue((MiniGameChestType)id, out var contents)
            ? [.. Enumerable.Repeat(contents, count).SelectMany(ResourceService.FromTable)] : [];

    public void Check(TableCheck check)
    {
        const int Squares = MiniGameConstant.ROW * MiniGameConstant.COLUMN;
        check.Require(floorOpenRateMap.ContainsKey(MiniGameConstant.DEFAULT_LEVEL), "tower.from", "the rates of the first floor are missing");
        foreach (var room in Enum.GetValues<MiniGameRoomType>())
            check.Require(miniGameRoomConfigMap.TryGetValue(room, out var row) && row.maxReward is > 0 and <= Squares, "tower.rooms",
                $"the room '{room}' must hide 1 to {Squares} rewards");
        foreach (var (floor, rates) in floorOpenRateMap)
            check.Require(rates.Length <= miniGameRoomConfigMap.Count && rates.Any(room => room.rate > 0), $"tower.from.{floor}",
                "needs a rate above 0, and at most one for each kind of room");
    }
}
