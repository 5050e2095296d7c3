namespace UI;

/// <summary>The rows in which the player trains the hero, side by side where the window is wide.</summary>
public sealed class TrainingPanel : Widget, IFindable
{
    const float HeaderHeight = 102, ScrollTop = HeaderHeight - 6, RowWidth = 1032, Gap = 24, RowGap = 6, MostRowGap = 32, Sliver = 30;

    readonly Widget _header;
    readonly ScrollView _statScroll;
    readonly Grid _rows;
    readonly List<UiStatRowElement> _statRowElements = [];

    public TrainingPanel()
    {
        _statScroll = Add(new ScrollView().Fill(0, ScrollTop));
        _rows = _statScroll.SetContent(new Grid { Columns = 1, Cell = new Vector2(RowWidth, StatRow.Height), Gap = new Vector2(Gap, RowGap), Padding = new Insets(0, 6, 0, 24) });
        _header = Add(new Widget().Across(0, HeaderHeight, Gap, Gap));
        _header.Add(Pieces.Text(Styles.Heading, GetLocalizedString("training")).At(16, 28, 480, 60));
        _header.Add(Pieces.Text(Styles.Small, GetLocalizedString("hold_to_train"), Align.Right).Anchored(1, 1, 480, 44, -256, -60));
    }

    /// <summary>Highlights a stat's row, and lets the tutorial hand point at its button.</summary>
    public void ShowTutorialEnhanceStat(StatType statType)
    {
        if (_statRowElements.Find(row => row.StatType == statType) is not { } row) return;
        // An open sheet may cover the rows.
        this.Pub(MessageId.close_all_main_menu_sheet);
        _statScroll.ScrollIntoView(row);
        row.Flash(1);
        TutorialHand.PointBrieflyAt(row.UpgradeButton);
    }

    /// <summary>Shows the trainable stats in their order, those at their highest level last.</summary>
    public void InitRows()
    {
        var stats = PlayerService.PlayerStatsService.GetSortedStatTypes();
        while (_statRowElements.Count < stats.Count) _statRowElements.Add(_rows.Add(new UiStatRowElement()));
        for (int i = 0; i < stats.Count; i++) _statRowElements[i].Initialize(stats[i]);
        SpreadRows();
    }

    protected override void OnResized()
    {
        const float Column = RowWidth + Gap;
        float width = Size.X;
        _rows.Columns = Math.Max(1, (int)((width - Gap) / Column));
        SpreadRows();
        // The heading is aligned with the rows.
        float margin = Math.Max(Gap, (width - _rows.Columns * Column + Gap) / 2);
        _header.Across(0, HeaderHeight, margin, margin);
    }

    void SpreadRows() => _rows.SpreadRows(Size.Y - ScrollTop, RowGap, MostRowGap, Sliver);
}
