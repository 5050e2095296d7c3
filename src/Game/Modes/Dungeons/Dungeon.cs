namespace Dungeons;

/// <summary>One of the rooms under the hill: what opens it, what it takes and pays, and who lives there.</summary>
public sealed record Dungeon(GameplayMode Mode)
{
    /// <summary>In the order in which they stand in the tab.</summary>
    public static IReadOnlyList<Dungeon> All { get; } =
    [
        new(GameplayMode.gold_dungeon)
        {
            Key = MoneyType.dungeon_gold_key, Pays = MoneyType.gold, EarnSource = EarnSource.gold_dungeon,
            Feature = FeatureType.gold_dungeon, Task = QuestTarget.dungeon_gold,
            Land = "vault", Foe = "e_gold_dungeon", Screen = ScreenType.screen_dungeon_gold, Table = Read<DungeonGoldConfigData>,
            Won = MessageId.dungeon_gold_win, OutOfTime = MessageId.dungeon_gold_run_out_of_time,
        },
    ];

    public required MoneyType Key { get; init; }
    public required MoneyType Pays { get; init; }
    public required EarnSource EarnSource { get; init; }
    public required FeatureType Feature { get; init; }
    public required QuestTarget Task { get; init; }
    /// <summary>The landscape of the fight, and who waits in it.</summary>
    public required string Land { get; init; }
    public required string Foe { get; init; }
    public required ScreenType Screen { get; init; }
    public required Func<DungeonConfigData> Table { get; init; }
    /// <summary>What the battle tells: that it is won, and that its time is over.</summary>
    public required MessageId Won { get; init; }
    public required MessageId OutOfTime { get; init; }
    /// <summary>How many of its waves have fallen; nothing where there is but one.</summary>
    public MessageId? WaveChange { get; init; }
    public ModalType Chooser { get; init; } = ModalType.modal_dungeon_level_select;
    /// <summary>Brought back to so many every day, and so many more for advertisements.</summary>
    public int Keys { get; init; } = DungeonConstant.REGEN_MAX_KEY;
    public int Ads { get; init; } = DungeonConstant.REGEN_WATCH_AD_MAX;

    public string Name => GetLocalizedString($"{Mode}");
    public Sprite KeyIcon => LoadSpriteService.LoadCurrencyIcon(Key);

    public static Dungeon Of(GameplayMode mode) => All.First(dungeon => dungeon.Mode == mode);

    static DungeonConfigData Read<T>() where T : DungeonConfigData, new() => Singleton.Of<LoadResourceService>().LoadCsv<T>();
}
