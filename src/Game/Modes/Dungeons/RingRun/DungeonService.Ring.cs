using Ring;

namespace Dungeons;

/// <summary>
/// The forge: a run of fifteen floors makes one ring, which heroes on a bench improve. The key is spent at the beginning, and the player keeps the
/// ring however the run ends.
/// </summary>
public sealed partial class DungeonService
{
    const GameplayMode Forge = GameplayMode.ring_dungeon;

    public DungeonRingConfigData DungeonRingConfigData { get; } = Singleton.Of<LoadResourceService>().LoadCsv<DungeonRingConfigData>();

    /// <summary>The current run at the forge.</summary>
    public PlayerDungeonRing? RingRun => Collection.DungeonRingDetail;

    /// <summary>Whether an unfinished run can be continued. Its key is already paid.</summary>
    public bool HasUnfinishedRun(GameplayMode mode) => mode == Forge && RingRun != null;

    /// <summary>Level of the ring without the bonus of the heroes on the bench.</summary>
    public int GetRingLevel() => GetSelectedDungeonLevel(Forge) + FeatureLinks.GetForgeBonus().RingLevels;

    /// <summary>Returns the heroes on the bench.</summary>
    public List<int> GetDungeonRingHeroSelectedIds() =>
        [.. Collection.HeroSelectedIds.Where(PlayerService.HeroService.IsHeroOwned).Distinct()];

    public void OnDungeonRingSelectHeroes(IEnumerable<int> heroIds)
    {
        Collection.HeroSelectedIds = [.. heroIds];
        SavePlayerCollection();
    }

    public int GetRingDungeonHeroPoint(int heroId) => DungeonRingConfigData.GetHeroPoint(PlayerService.HeroService.GetHeroRarity(heroId));

    /// <summary>Begins a run, or continues the current one.</summary>
    /// <param name="heroPoint">Points of the heroes on the bench.</param>
    public ResultCode OnEnterRingDungeon(int heroPoint, bool isSweep)
    {
        if (RingRun is { } begun)
        {
            RingConfigData.Renew(begun.ForRing);
            return LogicCode.SUCCESS;
        }
        if (GetPrice(Forge).Check() is { IsSuccess: false } refused) return refused;
        if (PlayerService.RingService.IsRingReachedMaxNumber()) return LogicCode.RING_OVER_MAX_NUMBER;
        GetPrice(Forge).Pay(SpendSource.ring_dungeon_enter, $"{GetSelectedDungeonLevel(Forge)}");
        var (level, bonus) = (GetRingLevel(), DungeonRingConfigData.GetDungeonRingPointBonusConfig(heroPoint));
        Collection.DungeonRingDetail = new PlayerDungeonRing
        {
            CurrentLevel = level,
            ChosenLevel = GetSelectedDungeonLevel(Forge),
            IsSweep = isSweep,
            IsFighting = false,
            RingCreating = PlayerService.RingService.BeginRing((RarityEnum)bonus.rarity, level + bonus.level),
        };
        DrawCards();
        return LogicCode.SUCCESS;
    }

    public bool IsRingDungeonCanWatchAdRefreshCard => RingRun is { } run
        && run.WatchAdRefreshNumber - FeatureLinks.GetForgeBonus().OtherCards < DungeonConstant.RING_DUNGEON_WATCH_AD_REFRESH_CARD_MAX_NUMBER;

    /// <summary>Replaces the cards after an advertisement.</summary>
    /// <returns>False if the player has chosen a card, or has ended the run, in the meantime.</returns>
    public bool OnRingDungeonRefreshCard()
    {
        if (RingRun is not { IsFighting: false } run) return false;
        run.WatchAdRefreshNumber++;
        DrawCards();
        return true;
    }

    public void OnSelectRingDungeonCard(RingDungeonCardData card)
    {
        if (RingRun is not { IsFighting: false } run) return;
        (run.SelectingRingDungeonCard, run.IsFighting) = (card, true);
        run.RingTracking.Add(new RingTrackingData
        {
            Wave = run.CurrentFloor, Options = [.. run.RingDungeonCards.Select(each => each.CardModeId)], SelectedOption = card.CardModeId,
        });
        if (card.CardType == RingDungeonEnhanceType.enhance_fighter) run.RingTempBuff.Add(card.CardEffect);
        SavePlayerCollection();
        PlayerService.EffectService.ReloadEffects();
    }

    /// <summary>Adds the won card's effect to the ring if the card was for the ring. Then offers the next cards, or ends the run.</summary>
    /// <returns>The run, if that was its last floor.</returns>
    public PlayerDungeonRing? OnWinRingDungeonFloor()
    {
        if (RingRun is not { IsFighting: true, SelectingRingDungeonCard: { } card } run) return null;
        if (card.CardType == RingDungeonEnhanceType.enhance_reward)
        {
            if (card.CardEffect.EffectType == EffectType.ring_rarity_up) run.RingCreating.Rarity++;
            else run.RingCreating.RingEffects.Add(card.CardEffect);
        }
        if (run.CurrentFloor >= DungeonConstant.RING_DUNGEON_MAX_FLOOR) return OnDungeonRingFinish(isWin: true);
        run.CurrentFloor++;
        (run.SelectingRingDungeonCard, run.IsFighting, run.WatchAdRefreshNumber) = (null, false, 0);
        DrawCards();
        return null;
    }

    /// <summary>Ends the run early. The player gets the ring as it is.</summary>
    /// <returns>The run, if there was one.</returns>
    public PlayerDungeonRing? OnGetOutOfRingDungeon() => OnDungeonRingFinish(isWin: false);

    PlayerDungeonRing? OnDungeonRingFinish(bool isWin)
    {
        if (RingRun is not { } run) return null;
        int level = run.ChosenLevel;
        // This fails if the rings' table could not be read. The run is then kept, and brings its ring later.
        PlayerService.RingService.OnEarnRing(run.RingCreating);
        Collection.DungeonRingDetail = null;
        if (isWin && Collection.OnDungeonWin(Forge, level)) SetSelectedDungeonLevel(Forge, GetCurrentDungeonLevel(Forge));
        SavePlayerCollection();
        PlayerService.EffectService.ReloadEffects();
        Singleton.Of<FirebaseRingDungeonTracker>().LogRingDungeon(level, run.CurrentFloor, run.RingTracking);
        if (isWin) this.Pub(MessageId.dungeon_clear, Forge);
        return run;
    }

    void DrawCards()
    {
        RingRun!.RingDungeonCards = DungeonRingConfigData.GenerateRingDungeonCards(RingRun.ChosenLevel, RingRun.CanUpgradeRingRarity);
        SavePlayerCollection();
    }

    // --- Effects that help the hero during a run ---

    /// <summary>Returns the run's effects that are put on the hero at the start of each fight.</summary>
    public IEnumerable<EffectData> GetDungeonRingTempBuff() => Helps(isLasting: false);

    /// <summary>Returns the run's effects that work only as passive bonuses. At the forge, they are granted like those of a worn ring.</summary>
    public IEnumerable<EffectData> GetLastingRingEffects() => IsAtForge ? Helps(isLasting: true) : [];

    public bool IsAtForge
    {
        get;
        set
        {
            field = value;
            PlayerService.EffectService.ReloadEffects();
        }
    }

    IEnumerable<EffectData> Helps(bool isLasting) => RingRun is not { } run ? []
        : run.RingTempBuff.Select(effect => effect.ToEffectData())
            .Where(effect => EffectHelper.IsOnlyLasting(effect.effectType) == isLasting);
}
