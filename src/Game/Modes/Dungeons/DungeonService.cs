using Ads;

namespace Dungeons;

/// <summary>The dungeons' keys, levels and rewards. Except at the forge, a battle costs a key only if it pays a reward.</summary>
public sealed partial class DungeonService : DailyServiceBase<PlayerDungeonCollection>
{
    /// <summary>Levels chosen since the game was started. Without a choice, the highest open level counts.</summary>
    readonly Dictionary<GameplayMode, int> _selectedLevels = [];
    readonly Dictionary<GameplayMode, DailyFilms> _films;

    public DungeonService()
    {
        CreateOrLoadPlayerCollection();
        _films = Dungeon.All.ToDictionary(dungeon => dungeon.Mode, dungeon => new DailyFilms(
            AdPlacementType.dungeon_get_key, dungeon.Ads, () => Collection.GetFilmCount(dungeon.Mode), SavePlayerCollection));
    }

    static MoneyService Wallet => PlayerService.MoneyService;

    // --- Keys ---

    public int GetKeys(GameplayMode mode) => Wallet.GetMoney(Dungeon.Of(mode).Key).GetValueInInteger();

    public static Price GetPrice(GameplayMode mode) => new(Dungeon.Of(mode).Key, 1);

    public bool CanEnterDungeon(GameplayMode mode) => GetPrice(mode).CanPay || HasUnfinishedRun(mode);

    /// <summary>Number of keys that advertisements can still bring today.</summary>
    public int GetNumberWatchAdRemain(GameplayMode mode) => _films[mode].Left;

    /// <param name="enter">Called when the player has received the key.</param>
    public void WatchAdForKey(GameplayMode mode, Action enter) => _films[mode].Watch(() =>
    {
        var dungeon = Dungeon.Of(mode);
        ResourceService.AddMoney(dungeon.Key, BigNumber.One, dungeon.EarnSource, null, ResourceFromType.ads);
        enter();
    });

    public TimeSpan GetRemainTimeToRefreshTime() => TimeService.GetNextDayMidNightOfTime(Collection.TimeRefresh) - TimeService.CurrentTime;

    /// <summary>Fills up the keys. Extra keys are kept.</summary>
    protected override void OnNewDay()
    {
        foreach (var dungeon in Collection.DungeonModes.Values) dungeon.WatchAdNumber = 0;
        foreach (var dungeon in Dungeon.All)
            if (!Wallet.IsHaveEnoughMoney(dungeon.Key, dungeon.Keys)) Wallet.SetMoney(dungeon.Key, BigNumber.Normal(dungeon.Keys));
    }

    static void SpendKey(GameplayMode mode) => GetPrice(mode).Pay(SpendSource.dungeon_win, $"{mode}");

    // --- Levels ---

    /// <summary>Whether the player has won on this level before or, in the trait dungeon, has played at all.</summary>
    public bool IsCleared(GameplayMode mode, int level) =>
        Dungeon.Of(mode).HasLevels ? level < GetCurrentDungeonLevel(mode) : Collection.IsPlayedTraitDungeon;

    public int GetCurrentDungeonLevel(GameplayMode mode) => Collection.GetDungeonLevel(mode);

    public int GetSelectedDungeonLevel(GameplayMode mode) =>
        _selectedLevels.TryGetValue(mode, out int level) ? level : GetCurrentDungeonLevel(mode);

    public void SetSelectedDungeonLevel(GameplayMode mode, int level) =>
        _selectedLevels[mode] = Math.Clamp(level, DungeonConstant.DEFAULT_LEVEL, GetCurrentDungeonLevel(mode));

    /// <summary>Chooses a level even if it is not open yet.</summary>
    public void CheatSelectedDungeonLevel(GameplayMode mode, int level) => _selectedLevels[mode] = level;

    // --- Battles ---

    /// <summary>Seconds that a battle may take.</summary>
    public float GetDungeonTime(GameplayMode mode) => PlayerService.EffectService.GetBossBattleTime(Dungeon.Of(mode).Table().DungeonTime);

    public List<ResourceItem> GetDungeonClearReward(GameplayMode mode, int level) => Dungeon.Of(mode).Table().GetRewards(level);

    /// <summary>Amount of the reward that one key brings on the highest open level.</summary>
    public BigNumber GetWorthOfKey(GameplayMode mode) => GetDungeonClearReward(mode, GetCurrentDungeonLevel(mode))[0].ResourceBigNumber;

    /// <summary>Takes the key and pays the reward. A victory on the highest open level opens the next one.</summary>
    /// <returns>The rewards, which are paid already.</returns>
    public List<ResourceItem> OnDungeonWin(GameplayMode mode)
    {
        SpendKey(mode);
        int level = GetSelectedDungeonLevel(mode);
        var rewards = Pay(mode, level);
        if (Collection.OnDungeonWin(mode, level)) SetSelectedDungeonLevel(mode, GetCurrentDungeonLevel(mode));
        SavePlayerCollection();
        this.Pub(MessageId.dungeon_clear, mode);
        return rewards;
    }

    /// <summary>Takes the key, and pays for the level reached in the trait dungeon.</summary>
    public void OnDungeonTraitFinish(int levelReach, out List<ResourceItem> rewards)
    {
        const GameplayMode mode = GameplayMode.trait_dungeon;
        SpendKey(mode);
        Collection.OnDungeonTraitWin(levelReach);
        SavePlayerCollection();
        rewards = Pay(mode, levelReach);
        this.Pub(MessageId.dungeon_clear, mode);
    }

    /// <summary>
    /// Clears the chosen level several times without a battle. When the keys run out, this uses up today's advertisements without showing them.
    /// </summary>
    /// <returns>The sum of the rewards, which are paid already.</returns>
    public async Task<List<ResourceItem>> OnDungeonSweep(GameplayMode mode, int quantity)
    {
        int level = GetSelectedDungeonLevel(mode);
        var rewards = new List<ResourceItem>();
        for (; quantity > 0; quantity--)
        {
            if (CanEnterDungeon(mode)) SpendKey(mode);
            else _films[mode].CountOne();
            SavePlayerCollection();
            rewards.AddRange(Pay(mode, level));
            this.Pub(MessageId.dungeon_clear, mode);
            await Wait.NextFrame();
        }
        return ResourceService.CombineResources(rewards);
    }

    /// <summary>Pays for one clearing of a level: the letters for running events, then the dungeon's own reward.</summary>
    static List<ResourceItem> Pay(GameplayMode mode, int level)
    {
        var source = Dungeon.Of(mode).EarnSource;
        var paid = new List<ResourceItem>();
        foreach (var (feast, letters) in FeatureLinks.FindLetters()) Add(letters, feast, $"{source}");
        Add(PlayerService.DungeonService.GetDungeonClearReward(mode, level), source, $"{level}");
        return paid;

        void Add(List<ResourceItem> rewards, EarnSource from, string id) =>
            paid.AddRange(ResourceService.AddAll(rewards, from, id, ResourceFromType.normal));
    }

    // --- Badge ---

    /// <summary>
    /// Returns the badge of the dungeons' tab: a dot if a dungeon can be entered, or a symbol if an advertisement would bring a key.
    /// </summary>
    public ShowNotificationType GetDungeonNotification()
    {
        var open = Dungeon.All.Where(dungeon => PlayerService.UnlockFeatureService.IsAnnounced(dungeon.Feature)).ToArray();
        return Array.Exists(open, dungeon => CanEnterDungeon(dungeon.Mode)) ? ShowNotificationType.dot
            : Array.Exists(open, dungeon => GetNumberWatchAdRemain(dungeon.Mode) > 0) ? ShowNotificationType.ad : ShowNotificationType.none;
    }
}
