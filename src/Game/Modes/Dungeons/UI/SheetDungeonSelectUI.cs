/*
 * Lays out one row for each dungeon under a countdown to the next keys. ReloadData restarts the
 * countdown and refreshes all rows; it runs when the tab is enabled, when the day or clock
 * changes, and when features are unlocked. Entering with a mode as argument points the tutorial's
 * hand at that dungeon's button.
 */
namespace Dungeons;

/// <summary>The tab of the dungeons, with a row for each.</summary>
public sealed class SheetDungeonSelectUI : RoomFrame
{
    const float FirstTop = 186, Pitch = 310, TimeTop = 114;

    readonly TimePill _timeRemainUI = new(isPressing: false);
    readonly List<DungeonSelectElement> _allDungeonElements = [];

    public SheetDungeonSelectUI() : base(land: null)
    {
        var next = Cloth.Add(new Stack { Horizontal = true, Gap = 18, FitWidth = true, Pivot = new(0.5f) }.Anchored(0.5f, 1, 0, 56, 0, -TimeTop - 28));
        next.Add(new Label(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("new_keys_in")) { FitWidth = true }.Sized(0, 56));
        next.Add(_timeRemainUI);
        foreach (var dungeon in Dungeon.All)
        {
            var element = Cloth.Add(new DungeonSelectElement(dungeon).Named($"{dungeon.Mode}"));
            // The count is read before the row is added, so the tops are 186, 496, 806 and so on.
            // Rows are 296 high, which leaves 14 between them.
            _allDungeonElements.Add(element.At(24, FirstTop + Pitch * _allDungeonElements.Count, 1032, 296));
        }
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, ReloadData);
        this.Sub(MessageId.clock_set_back, ReloadData);
        this.Sub<List<FeatureType>>(MessageId.unlock_feature_has_new_unlocked, _ => ReloadData());
    }

    /// <summary>The tab is also enabled again when the player returns from a dungeon.</summary>
    protected override void OnEnabled() => ReloadData();

    public override Task WillEnter(object?[] args)
    {
        // The argument is optional: without a leading integer no hand is shown.
        if (args is [int mode, ..]) ShowTutorialHand((GameplayMode)mode);
        return Task.CompletedTask;
    }

    void ReloadData()
    {
        _timeRemainUI.Start(PlayerService.DungeonService.GetRemainTimeToRefreshTime());
        _allDungeonElements.ForEach(element => element.LoadChangeDetail());
    }

    void ShowTutorialHand(GameplayMode mode)
    {
        // Entrance is null while the dungeon is locked or has neither key nor advertisement. The
        // pattern then fails and no hand appears.
        if (_allDungeonElements.Find(element => element.Dungeon.Mode == mode) is { Entrance: { } way }) TutorialHand.PointBrieflyAt(way);
    }
}
