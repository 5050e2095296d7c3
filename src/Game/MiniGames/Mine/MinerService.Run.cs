using Ads;

namespace Miner;

/// <summary>
/// The player's own runs through the mine. Until a level is won, its gains are only in the <see cref="Pocket"/>. Then the run is saved, and can be
/// continued at the merchant.
/// </summary>
public sealed partial class MinerService
{
    /// <summary>Step between the random seeds of two levels.</summary>
    const int NextSeed = 7919;
    /// <summary>Step between the random seeds of the merchant's goods, so large that no seed repeats.</summary>
    const int UnpackSeed = 104729;

    readonly DailyFilms _filmsOfRuns;
    MinePocket? _pocket;

    public MineRunConfigData Run => _config.Run;

    /// <summary>The player's belongings at this moment of the run.</summary>
    public MinePocket Pocket => _pocket ??= new MinePocket
    {
        Gold = Collection.Gold, Tools = new(Collection.ItemNonConsumableLevels), Supplies = new(Collection.ItemConsumableQuantities),
    };

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        _pocket = null;
    }

    void KeepPocket()
    {
        Collection.Gold = Pocket.Gold;
        (Collection.ItemNonConsumableLevels, Collection.ItemConsumableQuantities) = (new(Pocket.Tools), new(Pocket.Supplies));
        SavePlayerCollection();
    }

    // --- The hero who digs ---

    /// <summary>The hero chosen for the mine, or else the one who fights in the campaign.</summary>
    public int HeroSelected => Heroes.IsHeroOwned(Collection.HeroSelected) ? Collection.HeroSelected : Heroes.GetHeroUsing();

    /// <summary>The hero of the run that is paused in this area, or else the chosen one.</summary>
    public int GetDigger(int areaId) =>
        PausedRun is { } run && run.AreaId == areaId && Heroes.IsHeroOwned(run.Hero) ? run.Hero : HeroSelected;

    static HeroService Heroes => PlayerService.HeroService;

    public void SetHeroSelected(int heroId)
    {
        Collection.HeroSelected = heroId;
        SavePlayerCollection();
        this.Pub(MessageId.on_mine_hero_change, heroId);
    }

    /// <summary>The tool that a hero brings along, and its level.</summary>
    public (ItemNonConsumableType Tool, int Level) GetToolOf(int heroId) =>
        (Run.Friends.First(friend => friend.Value.Contains(heroId)).Key, Heroes.GetHeroRarity(heroId) >= HeroRarityType.SS ? 2 : 1);

    // --- Areas ---

    /// <summary>The furthest area that was reached.</summary>
    public int CurrentArea => Collection.CurrentArea?.Id ?? 1;

    /// <summary>The area of the paused run, or else the furthest one.</summary>
    public int NextArea => PausedRun?.AreaId ?? CurrentArea;

    public int GetLevelsPassed(int areaId) => Collection.PlayerMinerAreas.GetValueOrDefault(areaId)?.MaxLevel ?? 0;

    /// <summary>Whether the area is finished, so that a play gets its crystals without a run.</summary>
    public bool CanSweep(int areaId) => GetLevelsPassed(areaId) == MinerDataConstant.MAX_LEVEL_IN_AREA;

    /// <summary>Crystals for a whole area.</summary>
    public int GetIdleRewardQuantity(int areaId) => CrystalsInCart + Run.Crystals.Whole(areaId);

    /// <summary>Crystals that the next play would pay for this area.</summary>
    public int GetNextPay(int areaId) => Math.Max(GetIdleRewardQuantity(areaId), Collection.IdleRewardsQuantity);

    void PassLevel(int areaId, int level)
    {
        var area = Collection.PlayerMinerAreas.GetValueOrDefault(areaId) ?? new PlayerMinerArea { Id = areaId };
        Collection.PlayerMinerAreas[areaId] = area;
        area.MaxLevel = Math.Max(area.MaxLevel, level);
        if (areaId < CurrentArea) return;
        Collection.CurrentArea = CanSweep(areaId) && areaId < MinerDataConstant.MAX_AREA ? new PlayerMinerArea { Id = areaId + 1 } : area;
    }

    /// <summary>Marks all levels up to this one as done, for developers.</summary>
    public void CheatUnlockArea(int areaId, int level)
    {
        for (int area = 1; area < areaId; area++) PassLevel(area, MinerDataConstant.MAX_LEVEL_IN_AREA);
        PassLevel(areaId, level);
        SavePlayerCollection();
    }

    // --- Plays: each pays the crystals of a cart or of a whole area ---

    /// <summary>Calls <paramref name="go"/>, after an advertisement if no free play is left. A lost run does not use up the play.</summary>
    public void TakePlay(Action go)
    {
        if (GetPlayMineType() == PlayMineType.Free) go();
        else _filmsOfRuns.Watch(() =>
        {
            Collection.IsUseFreeTicket = true;
            SavePlayerCollection();
            go();
        });
    }

    /// <summary>Uses a play to get the crystals of a whole area without a run.</summary>
    /// <returns>Number of crystals paid.</returns>
    public int Sweep(int areaId)
    {
        int crystals = TakeWaitingCrystals(GetIdleRewardQuantity(areaId));
        UseFreePlay();
        Pay(crystals);
        this.Pub(MessageId.on_mine_sweep);
        return crystals;
    }

    /// <summary>Pays for a won area, or for earlier ones if their waiting crystals are more. If no free play is left, all crystals wait.</summary>
    (int Crystals, bool IsPaid) PayArea(int crystals)
    {
        int waiting = Collection.IdleRewardsQuantity;
        if (GetPlayMineType() != PlayMineType.Free)
        {
            Collection.IdleRewardsQuantity += crystals;
            SavePlayerCollection();
            return (crystals, false);
        }
        UseFreePlay();
        (crystals, Collection.IdleRewardsQuantity) = (Math.Max(crystals, waiting), Math.Min(crystals, waiting));
        Pay(crystals);
        return (crystals, true);
    }

    // --- A run ---

    /// <summary>The run that can be continued at the merchant. The player may be on it now.</summary>
    public PlayerMineAreaProcess? PausedRun => Collection.IsPause ? Collection.CurrentAreaProcess : null;

    /// <summary>Whether the lost level can be tried again for an advertisement, once in a run.</summary>
    public bool CanTryAgain => Collection.NumberFailedArea <= 1;

    public int Area => Collection.CurrentAreaProcess?.AreaId ?? 1;

    /// <summary>The level that is being played; between two levels, the next one.</summary>
    public int Level => (Collection.CurrentAreaProcess?.CurrentLevel ?? 0) + 1;

    /// <param name="level">First level of the run; above 1 only for developers.</param>
    public void OnEnterArea(int areaId, int level = 1)
    {
        Collection.CurrentAreaProcess = new PlayerMineAreaProcess { AreaId = areaId, CurrentLevel = level - 1, Hero = HeroSelected };
        (Collection.IsPause, Collection.NumberFailedArea, Collection.NumberReRoll, Collection.Seed) = (false, 0, 0, Chance.Next(int.MaxValue));
        Collection.MerchantItems.Clear();
        var brought = GetToolOf(HeroSelected);
        _pocket = new MinePocket();
        _pocket.Add(brought.Tool, brought.Level);
        KeepPocket();
    }

    /// <summary>Lays out the next level. The pocket loses the gains of a lost level.</summary>
    public MineField EnterLevel()
    {
        _pocket = null;
        var run = Collection.CurrentAreaProcess!;
        return new MineField(Run, run.AreaId, Level, SeedOf(run), Pocket);
    }

    int SeedOf(PlayerMineAreaProcess run) => unchecked(Collection.Seed + NextSeed * run.CurrentLevel);

    /// <returns>After the last level, the crystals for the area, and whether they were paid at once; otherwise null.</returns>
    public (int Crystals, bool IsPaid)? WinLevel()
    {
        var run = Collection.CurrentAreaProcess!;
        PassLevel(run.AreaId, ++run.CurrentLevel);
        KeepPocket();
        if (run.CurrentLevel == MinerDataConstant.MAX_LEVEL_IN_AREA)
        {
            GiveUp();
            return PayArea(GetIdleRewardQuantity(run.AreaId));
        }
        (Collection.IsPause, Collection.IsUnpacked) = (true, false);
        Unpack();
        return null;
    }

    public void LoseLevel()
    {
        Collection.NumberFailedArea++;
        Collection.IsPause = false;
        SavePlayerCollection();
    }

    /// <summary>A run that has reached the merchant can be continued from there again.</summary>
    public void TryAgain()
    {
        Collection.IsPause = Collection.CurrentAreaProcess is { CurrentLevel: > 0 };
        SavePlayerCollection();
    }

    /// <summary>Ends the run for good.</summary>
    public void GiveUp()
    {
        (Collection.CurrentAreaProcess, Collection.IsPause) = (null, false);
        SavePlayerCollection();
    }

    public bool HasMet(ObstacleType who) => Collection.Met.Contains(who);

    public void Meet(ObstacleType who)
    {
        Collection.Met.Add(who);
        SavePlayerCollection();
    }

    // --- The merchant, who sells for the run's gold ---

    public IReadOnlyDictionary<int, PlayerMineMerchantItem> MerchantItems => Collection.MerchantItems;

    /// <summary>How often the price for replacing the merchant's goods has risen on this run. The first visit resets it.</summary>
    public int GetTimeReRoll(bool resumeGame)
    {
        if (!resumeGame)
        {
            Collection.NumberReRoll = 0;
            SavePlayerCollection();
        }
        return Collection.NumberReRoll;
    }

    /// <summary>Gold for replacing the merchant's goods. With the best medal, the first time on each visit is free.</summary>
    public int ReRollCost => !Collection.IsUnpacked && Pocket[ItemNonConsumableType.medal] == MinerDataConstant.MAX_ITEM_NON_CONSUMABLE_LEVEL
        ? 0 : Collection.NumberReRoll * Run.Merchant.Unpack;

    /// <summary>Replaces the merchant's goods.</summary>
    void Unpack()
    {
        Collection.MerchantItems.Clear();
        MineMerchant.LayOut(Run, Area, Pocket, Collection.MerchantItems, NewGoods);
        SavePlayerCollection();
    }

    /// <summary>Random source that gives the same goods again after a restart of the game.</summary>
    Random NewGoods => new(unchecked(SeedOf(Collection.CurrentAreaProcess!) + UnpackSeed * (2 * Collection.NumberReRoll + (Collection.IsUnpacked ? 2 : 1))));

    /// <summary>Replaces the merchant's goods for gold.</summary>
    public bool ReRoll()
    {
        int cost = ReRollCost;
        if (!Pocket.Pay(cost)) return false;
        // A free replacement raises the price only if it is the first on the run.
        if (cost > 0 || Collection.NumberReRoll == 0) Collection.NumberReRoll++;
        Collection.IsUnpacked = true;
        KeepPocket();
        Unpack();
        return true;
    }

    public bool CanBuy => MerchantItems.Values.Any(offer => !offer.IsBuy && offer.Cost <= Pocket.Gold);

    public bool Buy(int slotId)
    {
        if (!MineMerchant.Sell(Run, Area, Pocket, Collection.MerchantItems, slotId, NewGoods)) return false;
        KeepPocket();
        PublishItemChange(Collection.MerchantItems[slotId].Item);
        return true;
    }

    /// <summary>Adds a tool or a supply, for developers.</summary>
    public void AddItem(Enum item, int quantity)
    {
        Pocket.Add(item, quantity);
        KeepPocket();
        PublishItemChange(item);
    }

    public static void PublishItemChange(Enum item)
    {
        if (item is ItemConsumableType supply) typeof(MinerService).Pub(MessageId.on_miner_item_consumable_update, supply);
        else typeof(MinerService).Pub(MessageId.on_miner_item_non_consumable_update, (ItemNonConsumableType)item);
    }

    public bool IsTutorialMerchantActivated => Collection.IsTutorialMerchantActivated;

    /// <summary>Stores whether the merchant has explained his page.</summary>
    public void TutorialMerchantActivated(bool isHeard = true)
    {
        Collection.IsTutorialMerchantActivated = isHeard;
        SavePlayerCollection();
    }
}
