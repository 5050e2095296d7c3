using Ads;

namespace MiniGame;

/// <param name="Opened">The squares that were lit, with a torch's own square last.</param>
/// <param name="Rewards">The rewards found there, which the player already has.</param>
public sealed record MiniGameResultCode(int LogicCode, List<Array2DIndex> Opened, List<ResourceItem> Rewards) : ResultCode(LogicCode)
{
    public MiniGameResultCode(int refusal) : this(refusal, [], []) { }

    public bool IsFloorDone => LogicCode == Base.LogicCode.MINI_GAME_UNLOCK_NEW_ROOM;
}

/// <summary>
/// The tower: floors of dark squares, some of which hide a reward. The player lights squares until all rewards are found, and then goes up.
/// </summary>
public sealed class MiniGameService : DailyServiceBase<PlayerMiniGameCollection>
{
    /// <summary>All squares in the order of automatic play: from the middle to the walls.</summary>
    static readonly Array2DIndex[] s_fromMiddle =
        [.. from row in Enumerable.Range(0, MiniGameConstant.ROW)
            from col in Enumerable.Range(0, MiniGameConstant.COLUMN)
            let toWall = Math.Min(Math.Min(row, MiniGameConstant.ROW - 1 - row), Math.Min(col, MiniGameConstant.COLUMN - 1 - col))
            orderby toWall descending
            select new Array2DIndex(row, col)];

    readonly MiniGameConfigData _miniGameData = Singleton.Of<LoadResourceService>().LoadCsv<MiniGameConfigData>();

    public MiniGameService()
    {
        Torches = new TorchGrowth(_miniGameData, () => Collection, SavePlayerCollection);
        CreateOrLoadPlayerCollection();
        Films = new DailyFilms(AdPlacementType.tower_torch, _miniGameData.maxNumberWatchAdsTorch, () => Collection, SavePlayerCollection);
        BeginRecord();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(Torches);
    }

    public TorchGrowth Torches { get; }

    /// <summary>Today's advertisements, each of which brings torches.</summary>
    public DailyFilms Films { get; }

    /// <summary>Rewards of the floor that was finished last.</summary>
    public List<ResourceItem> ClaimedRewards { get; private set; } = [];
    public MiniGameRoomType ClearedRoom { get; private set; }

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        BeginRecord();
    }

    protected override PlayerMiniGameCollection CreateCollection()
    {
        Torches.Fill();
        return base.CreateCollection();
    }

    void BeginRecord()
    {
        if (!Collection.HidesReward)
        {
            var room = _miniGameData.GetNewRandomRoom(GetFloor());
            Collection.InitializeMiniGameWebs(room.roomType, GetRandomRewards(room.maxReward));
            SavePlayerCollection();
        }
        Torches.CheckRegenKey();
    }

    protected override void OnNewDay()
    {
        Collection.NumberOfWatchAd = 0;
        // Last night's torches are added before the new day's gifts, which may reach the limit.
        Torches.CheckRegenKey();
    }

    protected override void KeepDates(StoredDates dates) => Collection.LastTimeRegenKey = dates.NotInFuture(Collection.LastTimeRegenKey);

    // --- The floor ---

    public int GetFloor() => Collection.Floor;

    public MiniGameRoomType GetCurrentRoomType() => Collection.RoomType;

    /// <summary>Number of squares lit on all floors, except those on which the player has put a torch by hand.</summary>
    public int GetNumberDestroyFog() => Collection.NumberDestroyFog;

    public IReadOnlyDictionary<Array2DIndex, PlayerMiniGameWeb> GetMiniGameWebs() => Collection.MiniGameWebs;

    List<ResourceItem> GetRandomRewards(int count) => [.. Enumerable.Range(0, count).Select(_ => _miniGameData.GetWebRandomReward())];

    /// <summary>Contents that the player gets instead of the chests.</summary>
    public List<ResourceItem> GetChestRewards(int id, int count) => _miniGameData.GetMiniGameChestReward(id, count);

    // --- Light ---

    public static Price PriceOf(MoneyType tool) => new(tool, 1);

    /// <summary>Lights all squares that a tool reaches, and pays their rewards.</summary>
    /// <param name="isByItself">Whether this is automatic play, which publishes the lit squares only at its end.</param>
    public MiniGameResultCode OnUseTool(MoneyType tool, Array2DIndex at, bool isByItself = false)
    {
        bool isTorch = tool == MoneyType.mini_game_torch;
        if (!Collection.IsContainWeb(at)) return new(LogicCode.MINI_GAME_WEB_NOT_HAVE);
        if (isTorch && Collection.IsOpenWeb(at)) return new(LogicCode.MINI_GAME_WEB_ALREADY_OPENED);
        if (!PriceOf(tool).CanPay) return new(LackOf(tool)) { Missing = tool };
        var opened = TowerLight.Find(Collection.MiniGameWebs, tool, at);
        if (opened.Count == 0) return new(LogicCode.SUCCESS);

        string source = $"{GetFloor() + (int)GetCurrentRoomType() * 1000}";
        PriceOf(tool).Pay(SpendSource.tower, source);
        foreach (var each in opened) Collection.MiniGameWebs[each].IsOpened = true;
        var rewards = ClaimRewards(opened, source);
        bool isFloorDone = !Collection.HidesReward;
        if (isFloorDone) UnlockNewRoom();
        // The square on which the player puts a torch by hand doesn't count.
        Collection.AddNumberDestroyFog(isTorch && !isByItself ? opened.Count - 1 : opened.Count);
        SavePlayerCollection();
        if (!isByItself) this.Pub(MessageId.mini_game_destroy_fog);
        return new(isFloorDone ? LogicCode.MINI_GAME_UNLOCK_NEW_ROOM : LogicCode.SUCCESS, opened, rewards);
    }

    static int LackOf(MoneyType tool) => tool switch
    {
        MoneyType.mini_game_light_sphere => LogicCode.MINI_GAME_NOT_ENOUGH_LIGHT_SPHERE,
        MoneyType.mini_game_magic_wand => LogicCode.MINI_GAME_NOT_ENOUGH_MAGIC_WAND,
        _ => LogicCode.MINI_GAME_NOT_ENOUGH_TORCH,
    };

    List<ResourceItem> ClaimRewards(List<Array2DIndex> opened, string source)
    {
        var found = opened.ConvertAll(at => Collection.MiniGameWebs[at]).FindAll(web => web is { HasReward: true, IsClaimedReward: false });
        if (found.Count == 0) return [];
        foreach (var web in found) web.IsClaimedReward = true;
        Collection.RewardClaimedCount += found.Count;
        var rewards = ResourceService.AddAll(RewardsOf(found), EarnSource.tower, source, ResourceFromType.normal);
        this.Pub(MessageId.mini_game_claim_reward);
        return rewards;
    }

    /// <summary>Rewards of these squares, with chests opened and effects included.</summary>
    static List<ResourceItem> RewardsOf(IEnumerable<PlayerMiniGameWeb> webs)
    {
        var rewards = ResourceService.CombineResources(
            ResourceService.GetRewardConverted(webs.Where(web => web.HasReward && web.Reward.ResourceId >= 0).Select(web => web.Reward)));
        foreach (var reward in rewards) reward.ResourceBigNumber = GetAmount(reward);
        return rewards;
    }

    /// <summary>Amount that the player gets, including effects.</summary>
    public static BigNumber GetAmount(ResourceItem reward) => reward is { ResourceType: ResourceType.money, ResourceId: (int)MoneyType.ore }
        ? EffectHelper.CalculateEffectValue(reward.ResourceBigNumber, PlayerService.EffectService.GetEffectData(EffectType.ore_obtain_amount))
        : reward.ResourceBigNumber;

    void UnlockNewRoom()
    {
        Singleton.Of<FirebaseTowerTracker>().LogTower(GetCurrentRoomType(), GetFloor());
        (ClaimedRewards, ClearedRoom) = (RewardsOf(Collection.MiniGameWebs.Values), GetCurrentRoomType());
        var room = _miniGameData.GetNewRandomRoom(GetFloor() + 1);
        Collection.OnNewFloorUnlock(room.roomType, GetRandomRewards(room.maxReward));
        this.Pub(MessageId.mini_game_floor_unlocked, GetFloor());
    }

    // --- Automatic play ---

    public bool IsHighEnoughForAuto => PlayerService.IsDeveloper || GetFloor() >= _miniGameData.autoFloor;

    public ResultCode CheckAuto() => IsHighEnoughForAuto
        ? PriceOf(MoneyType.mini_game_torch).Check() : LogicCode.MEMBERSHIP_MINIGAME_IS_NOT_ENOUGH_LEVEL;

    /// <summary>Lights squares until <paramref name="torchUse"/> torches are used or <paramref name="show"/> returns false.</summary>
    /// <param name="show">Shows the result of each torch, and returns whether to go on.</param>
    /// <returns>All rewards found, which the player already has.</returns>
    public async Task<List<ResourceItem>> AutoOpen(int torchUse, Func<MiniGameResultCode, Task<bool>> show)
    {
        var found = new List<ResourceItem>();
        for (bool goesOn = true; goesOn && torchUse > 0; torchUse--)
        {
            var result = OnUseTool(MoneyType.mini_game_torch, GetOpenIndex(), isByItself: true);
            if (result.Opened.Count == 0) break;
            found.AddRange(result.Rewards);
            goesOn = await show(result);
        }
        this.Pub(MessageId.mini_game_destroy_fog);
        return ResourceService.CombineResources(found);
    }

    public Array2DIndex GetOpenIndex() => Array.Find(s_fromMiddle, at => !Collection.IsOpenWeb(at));

    // --- Advertisements ---

    public int TorchAdReward => _miniGameData.torchAdRewards;

    /// <param name="pay">Called when the player has got the torches.</param>
    public void HandleOnWatchAds(Action pay) => Films.Watch(() =>
    {
        PlayerService.MoneyService.AddMoney(MoneyType.mini_game_torch, TorchAdReward);
        pay();
    });

    // --- For developers ---

    public void SetLevelMiniGame(int level)
    {
        Collection.Floor = Math.Max(MiniGameConstant.DEFAULT_LEVEL, level);
        SavePlayerCollection();
        this.Pub(MessageId.mini_game_floor_unlocked, GetFloor());
    }
}
