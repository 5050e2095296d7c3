/*
 * Lists a row for each entry of worldLevelMap, lit or unlit by the world's level at the time of
 * construction. WillPushEnter then scrolls to the row of the level reached last. Nothing is
 * claimed here, since WorldLandService pays a level's reward at the moment the level is reached.
 */
namespace WorldLand;

/// <summary>The reward of each world level. The lamps of reached levels are lit.</summary>
public sealed class ModalWorldLevel : ModalFrame
{
    const float Height = 1300;

    readonly ScrollView _scrollRect;

    public ModalWorldLevel() : base(GetLocalizedString("world_level"))
    {
        _scrollRect = Body.Add(new ScrollView { ClipPadding = new Insets(24, 0, 24, 0) }.Sized(Width, Height));
        var rows = _scrollRect.SetContent(new Stack { Gap = 12 });
        int current = PlayerService.WorldLandService.GetWorldLevel();
        foreach (var row in PlayerService.WorldLandService.Config.worldLevelMap.Values)
            rows.Add(new WorldLevelElement(row, current));
    }

    public override Task WillPushEnter(object?[] args)
    {
        int current = PlayerService.WorldLandService.GetWorldLevel();
        // The map is sorted and its levels run from 1 without gaps, so level 4 is child 3. At
        // level 0 there is no such row, and the list isn't scrolled.
        if (current > 0) _scrollRect.ScrollToCenter(_scrollRect.Content.Object.Children[current - 1].Widget!, 0);
        return base.WillPushEnter(args);
    }
}

/// <summary>One level: its lamp and its reward. A new land is shown with its name.</summary>
public sealed class WorldLevelElement : Widget
{
    const float Height = 152;

    public WorldLevelElement(WorldLevelDataCsv row, int currentLevel)
    {
        FillsColumn = true;
        this.Sized(ModalFrame.Width, Height);
        bool isClaimed = currentLevel >= row.level, isLand = row.reward.ResourceType == ResourceType.land;
        // Only the next level is highlighted: at world level 4, rows 1 to 4 are lit and row 5
        // stands out.
        Add(Pieces.Row(isInLight: row.level == currentLevel + 1).Fill());
        Add(new Image(LandMap.LampSprite(isClaimed)) { KeepShape = true }.At(16, 14, 120, 120));
        Add(Pieces.Text(Styles.Name with { Size = 34 }, GetLocalizedString("level_x", row.level)).At(156, isLand ? 30 : 52, 500, 46));
        if (isLand)
            Add(Pieces.Text(Styles.Body with { Color = Palette.Accent }, WorldLandConfigData.NameOf(row.reward.ResourceId))
                .At(156, 78, 500, 42));
        var reward = Add(new ModuleUiItemReward().Anchored(1, 0.5f, 128, 128, -84, 0));
        reward.InitData(row.reward);
        reward.IsTaken = isClaimed;
        if (isLand && !isClaimed) reward.Add(new Badge(GetLocalizedString("new")));
    }
}
