/*
 * Holds the player's saved state of the tower: the floor number, the kind of room, the grid of
 * squares and some counters. MiniGameService changes this state and saves it; nothing here saves
 * by itself. InitializeMiniGameWebs fills the grid, and Mend empties it if it isn't whole. An
 * empty grid hides no reward, which is the sign for the service's BeginRecord to create a new
 * floor.
 */
using System.Text.Json.Serialization;
using Ads;

namespace MiniGame;

public static class MiniGameConstant
{
    public const int DEFAULT_LEVEL = 1;
    public const int ROW = 6;
    public const int COLUMN = 6;
}

/// <summary>Names of the tower's data in the cloud.</summary>
public static class MiniGameTag
{
    public const string ROW = "row";
    public const string COLUMN = "column";
    public const string FLOOR = "floor";
    public const string ROOM_TYPE = "room_type";
    public const string WEB_DATA = "web_data";
    public const string LAST_TIME_REGEN_KEY = "last_time_regen_key";
    public const string HAS_REWARD = "has_reward";
    public const string IS_CLAIMED_REWARD = "is_claimed_reward";
    public const string IS_OPENED = "is_opened";
    public const string REWARD_CLAIMED_COUNT = "reward_claimed_count";
    public const string REWARD = "reward";
    public const string NUMBER_OF_WATCH_AD = "number_of_watch_ad";
    public const string TIME_REFRESH = "time_refresh";
    public const string NUMBER_DESTROY_FOG = "number_destroy_fog";
}

/// <summary>A square of the floor, counted from the upper left.</summary>
public readonly record struct Array2DIndex(int row, int col)
{
    public override string ToString() => $"{row}_{col}";
}

/// <summary>A square of the floor, under cobwebs until it is lit. If stored data lacks a value, the square counts as lit and paid.</summary>
public sealed class PlayerMiniGameWeb
{
    [CloudField(MiniGameTag.ROW)] public int Row { get; set; }
    [CloudField(MiniGameTag.COLUMN)] public int Column { get; set; }
    [CloudField(MiniGameTag.HAS_REWARD)] public bool HasReward { get; set; } = true;
    [CloudField(MiniGameTag.IS_CLAIMED_REWARD)] public bool IsClaimedReward { get; set; } = true;
    [CloudField(MiniGameTag.IS_OPENED)] public bool IsOpened { get; set; } = true;
    /// <summary>Id -1 means no reward.</summary>
    [CloudField(MiniGameTag.REWARD)] public ResourceItem Reward { get; set; } = new() { ResourceId = -1 };

    /// <summary>
    /// Derived from Row and Column, so it holds no state of its own, and setting it overwrites
    /// both.
    /// </summary>
    [CloudKey, JsonIgnore]
    public Array2DIndex Index { get => new(Row, Column); set => (Row, Column) = (value.row, value.col); }

    /// <summary>
    /// Depends on the light alone, not on IsClaimedReward, because OnUseTool lights a square before
    /// it pays the reward.
    /// </summary>
    public bool HidesReward => HasReward && !IsOpened;
}

/// <summary>The player's record of the tower.</summary>
public sealed class PlayerMiniGameCollection : BasePlayerComponent, IDailyRecord, IFilmCount
{
    [CloudField(MiniGameTag.WEB_DATA)] public Dictionary<Array2DIndex, PlayerMiniGameWeb> MiniGameWebs { get; set; } = [];
    [CloudField(MiniGameTag.FLOOR)] public int Floor { get; set; } = MiniGameConstant.DEFAULT_LEVEL;
    [CloudField(MiniGameTag.ROOM_TYPE)] public MiniGameRoomType RoomType { get; set; }
    /// <summary>Time from which the growth of the next torch is counted.</summary>
    [CloudField(MiniGameTag.LAST_TIME_REGEN_KEY)] public DateTime LastTimeRegenKey { get; set; } = TimeService.CurrentTime;
    /// <summary>
    /// Starts again from 0 on each floor, unlike NumberDestroyFog, which runs on across floors.
    /// </summary>
    [CloudField(MiniGameTag.REWARD_CLAIMED_COUNT)] public int RewardClaimedCount { get; set; }
    [CloudField(MiniGameTag.NUMBER_OF_WATCH_AD)] public int NumberOfWatchAd { get; set; }
    [CloudField(MiniGameTag.TIME_REFRESH)] public DateTime TimeRefresh { get; set; }
    [CloudField(MiniGameTag.NUMBER_DESTROY_FOG)] public int NumberDestroyFog { get; set; }

    DateTime IDailyRecord.Day { get => TimeRefresh; set => TimeRefresh = value; }
    int IFilmCount.Watched { get => NumberOfWatchAd; set => NumberOfWatchAd = value; }

    public bool HidesReward => MiniGameWebs.Values.Any(web => web.HidesReward);

    public bool IsContainWeb(Array2DIndex at) => MiniGameWebs.ContainsKey(at);

    /// <summary>
    /// Throws for a square that isn't in the grid, so OnUseTool asks IsContainWeb first.
    /// </summary>
    public bool IsOpenWeb(Array2DIndex at) => MiniGameWebs[at].IsOpened;

    public void OnNewFloorUnlock(MiniGameRoomType room, List<ResourceItem> rewards)
    {
        // Goes up by exactly one, because the service has already drawn the room and rewards for
        // GetFloor() + 1.
        Floor++;
        InitializeMiniGameWebs(room, rewards);
    }

    /// <summary>Makes all squares dark, and hides the rewards under random ones.</summary>
    public void InitializeMiniGameWebs(MiniGameRoomType room, List<ResourceItem> rewards)
    {
        (RoomType, RewardClaimedCount) = (room, 0);
        MiniGameWebs.Clear();
        for (int row = 0; row < MiniGameConstant.ROW; row++)
            for (int column = 0; column < MiniGameConstant.COLUMN; column++)
                MiniGameWebs[new(row, column)] = new PlayerMiniGameWeb
                {
                    Row = row, Column = column, HasReward = false, IsClaimedReward = false, IsOpened = false,
                };
        // Draws again until it hits a square without a reward, so no reward replaces another. This
        // ends only if there are no more rewards than squares; MiniGameConfigData.Check requires 1
        // to 36 for each room.
        foreach (var reward in rewards)
        {
            PlayerMiniGameWeb web;
            do web = MiniGameWebs[new(Chance.Next(MiniGameConstant.ROW), Chance.Next(MiniGameConstant.COLUMN))];
            while (web.HasReward);
            (web.HasReward, web.Reward) = (true, reward);
        }
    }

    /// <summary>
    /// Adds as long and stops at the limit: 2147483640 + 10 gives 2147483647, where an int sum
    /// would wrap to a negative number that Mend turns into 0.
    /// </summary>
    public void AddNumberDestroyFog(int value) => NumberDestroyFog = (int)Math.Min(int.MaxValue, (long)NumberDestroyFog + value);

    /// <summary>Clears a floor that lacks squares, so that the service creates a new one.</summary>
    protected override void Mend()
    {
        Floor = Math.Max(MiniGameConstant.DEFAULT_LEVEL, Floor);
        // A stored number outside the enum, such as 7, has no row in the room table and no name
        // for its pictures.
        if (!Enum.IsDefined(RoomType)) RoomType = MiniGameRoomType.normal;
        (NumberOfWatchAd, NumberDestroyFog) = (Math.Max(0, NumberOfWatchAd), Math.Max(0, NumberDestroyFog));
        // Keys of a dictionary are distinct, so 36 of them within the 6 by 6 range must cover each
        // square once. TowerLight looks squares up without checking, and would throw at a gap.
        bool isWhole = MiniGameWebs.Count == MiniGameConstant.ROW * MiniGameConstant.COLUMN
            && MiniGameWebs.Keys.All(at => at is { row: >= 0 and < MiniGameConstant.ROW, col: >= 0 and < MiniGameConstant.COLUMN });
        if (!isWhole) MiniGameWebs.Clear();
    }
}
