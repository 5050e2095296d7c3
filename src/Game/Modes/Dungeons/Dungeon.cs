namespace Dungeons;

/// <summary>Describes a dungeon: its key, reward, foe and views.</summary>
public sealed record Dungeon(GameplayMode Mode)
{
    /// <summary>All dungeons, in the order of their tab.</summary>
    public static IReadOnlyList<Dungeon> All { get; } =
    [
        new(GameplayMode.gem_dungeon)
        {
            Key = MoneyType.dungeon_gem_key, Pays = MoneyType.gem, EarnSource = EarnSource.gem_dungeon,
            Feature = FeatureType.gem_dungeon, Task = QuestTarget.dungeon_gem,
            Land = "den", Foe = "e_gem_dungeon", Screen = ScreenType.screen_dungeon_gem, Table = Read<DungeonGemConfigData>,
            OutOfTime = MessageId.dungeon_gem_run_out_of_time, WaveChange = MessageId.dungeon_gem_wave_change,
        },
        new(GameplayMode.gold_dungeon)
        {
            Key = MoneyType.dungeon_gold_key, Pays = MoneyType.gold, EarnSource = EarnSource.gold_dungeon,
            Feature = FeatureType.gold_dungeon, Task = QuestTarget.dungeon_gold,
            Land = "vault", Foe = "e_gold_dungeon", Screen = ScreenType.screen_dungeon_gold, Table = Read<DungeonGoldConfigData>,
            OutOfTime = MessageId.dungeon_gold_run_out_of_time,
        },
        new(GameplayMode.relic_dungeon)
        {
            Key = MoneyType.dungeon_relic_key, Pays = MoneyType.relic, EarnSource = EarnSource.relic_dungeon,
            Feature = FeatureType.relic_dungeon, Task = QuestTarget.dungeon_relic,
            Land = "cabinet", Foe = "e_relic_dungeon", FoeZoom = 0.74f,
            Screen = ScreenType.screen_dungeon_relic, Table = Read<DungeonRelicConfigData>,
            OutOfTime = MessageId.dungeon_relic_run_out_of_time, WaveChange = MessageId.dungeon_relic_wave_change, FirstWave = 1,
        },
        new(GameplayMode.trait_dungeon)
        {
            Key = MoneyType.dungeon_trait_key, Pays = MoneyType.trait_key, EarnSource = EarnSource.trait_dungeon,
            Feature = FeatureType.trait_dungeon, Task = QuestTarget.dungeon_trait,
            Land = "tale", Foe = "e_trait_dungeon", FoeZoom = 0.92f,
            Screen = ScreenType.screen_dungeon_trait, Table = Read<DungeonTraitConfigData>,
            OutOfTime = MessageId.dungeon_trait_run_out_of_time, HasLevels = false, Chooser = ModalType.modal_dungeon_trait_level_select,
        },
        new(GameplayMode.ring_dungeon)
        {
            Key = MoneyType.dungeon_ring_key, EarnSource = EarnSource.dungeon,
            Feature = FeatureType.ring_dungeon, Task = QuestTarget.dungeon_ring,
            Land = "smithy", Foe = "412", Screen = ScreenType.screen_dungeon_ring, Table = Read<DungeonRingConfigData>,
            OutOfTime = MessageId.dungeon_ring_run_out_of_time, Chooser = ModalType.modal_dungeon_ring_level_select,
            Keys = DungeonConstant.REGEN_MAX_KEY_RING, Ads = DungeonConstant.REGEN_WATCH_AD_MAX_RING,
        },
    ];

    public required MoneyType Key { get; init; }
    /// <summary>Currency of the reward; null for the forge, which gives a ring.</summary>
    public MoneyType? Pays { get; init; }
    public required EarnSource EarnSource { get; init; }
    public required FeatureType Feature { get; init; }
    public required QuestTarget Task { get; init; }
    public required string Land { get; init; }
    /// <summary>Type of the boss or, at the forge, of the foe in the dungeon's picture.</summary>
    public required string Foe { get; init; }
    /// <summary>Scale at which the foe fits into the dungeon's picture.</summary>
    public float FoeZoom { get; init; } = 1;
    public required ScreenType Screen { get; init; }
    public required Func<DungeonConfigData> Table { get; init; }
    public required MessageId OutOfTime { get; init; }
    /// <summary>Message with the number of beaten waves; null if the dungeon doesn't count them.</summary>
    public MessageId? WaveChange { get; init; }
    /// <summary>Number of waves shown as beaten before the first <see cref="WaveChange"/> message.</summary>
    public int FirstWave { get; init; }
    /// <summary>Whether the player chooses a level. Otherwise each fight climbs from level 1 on.</summary>
    public bool HasLevels { get; init; } = true;
    public ModalType Chooser { get; init; } = ModalType.modal_dungeon_level_select;
    /// <summary>Number to which the keys are refilled each day.</summary>
    public int Keys { get; init; } = DungeonConstant.REGEN_MAX_KEY;
    /// <summary>Number of further keys a day from advertisements.</summary>
    public int Ads { get; init; } = DungeonConstant.REGEN_WATCH_AD_MAX;

    public string Name => GetLocalizedString($"{Mode}");
    public Sprite KeyIcon => LoadSpriteService.LoadCurrencyIcon(Key);
    public Sprite PrizeIcon => Pays is { } money ? LoadSpriteService.LoadCurrencyIcon(money) : Art.Sprite("icons/ring");

    public static Dungeon Of(GameplayMode mode) => All.First(dungeon => dungeon.Mode == mode);

    static DungeonConfigData Read<T>() where T : DungeonConfigData, new() => Singleton.Of<LoadResourceService>().LoadCsv<T>();
}
