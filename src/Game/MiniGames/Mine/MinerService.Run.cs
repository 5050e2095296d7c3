using Ads;

namespace Miner;

/// <summary>
/// The player's own runs through the mine. The record has a run as it stood when he was at the merchant's last, so that whatever ends the
/// game leads back there; what happens in a level is in his <see cref="Pocket"/> until it is done.
/// </summary>
public sealed partial class MinerService
{
    /// <summary>Far enough apart for each level, and each time that the merchant unpacks, to be different.</summary>
    const int NextSeed = 7919, UnpackSeed = 104729;

    readonly DailyFilms _filmsOfRuns;
    MinePocket? _pocket;

    public MineRunConfigData Run => _config.Run;

    /// <summary>What he has with him just now.</summary>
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

    // --- Who goes down ---

    /// <summary>Who fights on the road, as long as the player has chosen nobody else.</summary>
    public int HeroSelected => Heroes.IsHeroOwned(Collection.HeroSelected) ? Collection.HeroSelected : Heroes.GetHeroUsing();

    /// <summary>Who goes down there: whoever has stopped for tea on his way, or else the chosen one.</summary>
    public int GetDigger(int areaId) =>
        PausedRun is { } run && run.AreaId == areaId && Heroes.IsHeroOwned(run.Hero) ? run.Hero : HeroSelected;

    static HeroService Heroes => PlayerService.HeroService;

    public void SetHeroSelected(int heroId)
    {
        Collection.HeroSelected = heroId;
        SavePlayerCollection();
        this.Pub(MessageId.on_mine_hero_change, heroId);
    }

    /// <summary>What somebody brings along, and how good it is.</summary>
    public (ItemNonConsumableType Tool, int Level) GetToolOf(int heroId) =>
        (Run.Friends.First(friend => friend.Value.Contains(heroId)).Key, Heroes.GetHeroRarity(heroId) >= HeroRarityType.SS ? 2 : 1);

    // --- Areas ---

    /// <summary>The furthest one that was reached.</summary>
    public int CurrentArea => Collection.CurrentArea?.Id ?? 1;

    /// <summary>Where whoever goes down now would go on.</summary>
    public int NextArea => PausedRun?.AreaId ?? CurrentArea;

    public int GetLevelsPassed(int areaId) => Collection.PlayerMinerAreas.GetValueOrDefault(areaId)?.MaxLevel ?? 0;

    /// <summary>Whoever has dug out an area knows the way.</summary>
    public bool CanSweep(int areaId) => GetLevelsPassed(areaId) == MinerDataConstant.MAX_LEVEL_IN_AREA;

    /// <summary>Crystals for an area: a cart, and what lies in its tenth level.</summary>
    public int GetIdleRewardQuantity(int areaId) => CrystalsInCart + Run.Crystals.Whole(areaId);

    /// <summary>Crystals that the next play brings up from there, or those that wait below, if they are more.</summary>
    public int GetNextPay(int areaId) => Math.Max(GetIdleRewardQuantity(areaId), Collection.IdleRewardsQuantity);

    void PassLevel(int areaId, int level)
    {
        var area = Collection.PlayerMinerAreas.GetValueOrDefault(areaId) ?? new PlayerMinerArea { Id = areaId };
        Collection.PlayerMinerAreas[areaId] = area;
        area.MaxLevel = Math.Max(area.MaxLevel, level);
        if (areaId < CurrentArea) return;
        Collection.CurrentArea = CanSweep(areaId) && areaId < MinerDataConstant.MAX_AREA ? new PlayerMinerArea { Id = areaId + 1 } : area;
    }

    /// <summary>A developer has been everywhere up to there.</summary>
    public void CheatUnlockArea(int areaId, int level)
    {
        for (int area = 1; area < areaId; area++) PassLevel(area, MinerDataConstant.MAX_LEVEL_IN_AREA);
        PassLevel(areaId, level);
        SavePlayerCollection();
    }

    // --- Plays: each brings up a cart, or a whole area ---

    /// <summary>Has a play ready, for a film if need be. Who loses keeps it until the day ends.</summary>
    /// <param name="go">Called when there is one.</param>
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

    /// <summary>All of an area at once, for the pay of a run. Uses the play that is ready.</summary>
    /// <returns>How many crystals it has brought.</returns>
    public int Sweep(int areaId)
    {
        int crystals = TakeUp(GetIdleRewardQuantity(areaId));
        UseFreePlay();
        Pay(crystals);
        this.Pub(MessageId.on_mine_sweep);
        return crystals;
    }

    /// <summary>If no play is left any more, the next one brings the crystals up. Where others wait, the most come first.</summary>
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

    /// <summary>One that was left at the merchant's.</summary>
    public PlayerMineAreaProcess? PausedRun => Collection.IsPause ? Collection.CurrentAreaProcess : null;

    /// <summary>A film lets him try a lost level again, once in a run.</summary>
    public bool CanTryAgain => Collection.NumberFailedArea <= 1;

    public int Area => Collection.CurrentAreaProcess?.AreaId ?? 1;

    /// <summary>The level that comes next on this run.</summary>
    public int Level => (Collection.CurrentAreaProcess?.CurrentLevel ?? 0) + 1;

    /// <param name="level">A developer may begin further down.</param>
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

    /// <summary>Lays out the next level, for somebody who has with him what he had at the merchant's.</summary>
    public MineField EnterLevel()
    {
        _pocket = null;
        var run = Collection.CurrentAreaProcess!;
        return new MineField(Run, run.AreaId, Level, SeedOf(run), Pocket);
    }

    int SeedOf(PlayerMineAreaProcess run) => unchecked(Collection.Seed + NextSeed * run.CurrentLevel);

    /// <returns>Crystals of the area, if that was its last level, and whether they have come up or wait below.</returns>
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

    /// <summary>The level that was lost begins anew.</summary>
    public void TryAgain()
    {
        Collection.IsPause = Collection.CurrentAreaProcess is { CurrentLevel: > 0 };
        SavePlayerCollection();
    }

    /// <summary>The run is over.</summary>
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

    // --- The merchant, who takes the run's gold ---

    public IReadOnlyDictionary<int, PlayerMineMerchantItem> MerchantItems => Collection.MerchantItems;

    /// <summary>How often he has unpacked again. With somebody new he begins anew.</summary>
    public int GetTimeReRoll(bool resumeGame)
    {
        if (!resumeGame)
        {
            Collection.NumberReRoll = 0;
            SavePlayerCollection();
        }
        return Collection.NumberReRoll;
    }

    /// <summary>Free once in a run, and with the best medal once on each visit.</summary>
    public int ReRollCost => !Collection.IsUnpacked && Pocket[ItemNonConsumableType.medal] == MinerDataConstant.MAX_ITEM_NON_CONSUMABLE_LEVEL
        ? 0 : Collection.NumberReRoll * Run.Merchant.Unpack;

    /// <summary>Lays out other goods.</summary>
    void Unpack()
    {
        Collection.MerchantItems.Clear();
        MineMerchant.LayOut(Run, Area, Pocket, Collection.MerchantItems, NewGoods);
        SavePlayerCollection();
    }

    /// <summary>On the same visit he always has the same in his next sack.</summary>
    Random NewGoods => new(unchecked(SeedOf(Collection.CurrentAreaProcess!) + UnpackSeed * (2 * Collection.NumberReRoll + (Collection.IsUnpacked ? 2 : 1))));

    /// <summary>He has a second sack.</summary>
    public bool ReRoll()
    {
        int cost = ReRollCost;
        if (!Pocket.Pay(cost)) return false;
        // What the medal brings makes the next time no dearer.
        if (cost > 0 || Collection.NumberReRoll == 0) Collection.NumberReRoll++;
        Collection.IsUnpacked = true;
        KeepPocket();
        Unpack();
        return true;
    }

    /// <summary>There is still something for his gold.</summary>
    public bool CanBuy => MerchantItems.Values.Any(offer => !offer.IsBuy && offer.Cost <= Pocket.Gold);

    public bool Buy(int slotId)
    {
        if (!MineMerchant.Sell(Run, Area, Pocket, Collection.MerchantItems, slotId, NewGoods)) return false;
        KeepPocket();
        TellOf(Collection.MerchantItems[slotId].Item);
        return true;
    }

    /// <summary>A developer gives it.</summary>
    public void AddItem(Enum item, int quantity)
    {
        Pocket.Add(item, quantity);
        KeepPocket();
        TellOf(item);
    }

    public static void TellOf(Enum item)
    {
        if (item is ItemConsumableType supply) typeof(MinerService).Pub(MessageId.on_miner_item_consumable_update, supply);
        else typeof(MinerService).Pub(MessageId.on_miner_item_non_consumable_update, (ItemNonConsumableType)item);
    }

    public bool IsTutorialMerchantActivated => Collection.IsTutorialMerchantActivated;

    /// <summary>He has explained himself, and need not again.</summary>
    public void TutorialMerchantActivated(bool isHeard = true)
    {
        Collection.IsTutorialMerchantActivated = isHeard;
        SavePlayerCollection();
    }
}
