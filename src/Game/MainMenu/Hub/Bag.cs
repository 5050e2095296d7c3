namespace UI;

/// <summary>The button for all side buttons that have no place beside the battle. It has a badge if any of them has one.</summary>
sealed class Bag : Widget, IFeaturePlace, IFindable
{
    readonly Mark _mark;

    public Bag()
    {
        this.Named("bag");
        var button = Add(new FeatureButton(Art.Sprite("icons/rucksack"), GetLocalizedString("more")).Fill());
        button.OnClick += () => UIService.OpenActivityAsync(ActivityBag.Key).Forget();
        _mark = button.Add(new Mark());
    }

    public SideEntry[] Inside { get; set; } = [];

    public bool Holds(FeatureType feature) => Array.Exists(Inside, entry => entry.Holds(feature));

    public void ShowMark()
    {
        var shown = ShowNotificationType.none;
        foreach (var entry in Inside)
        {
            var state = entry.Mark?.ShowNotificationType ?? ShowNotificationType.none;
            if (state == ShowNotificationType.dot || shown == ShowNotificationType.none) shown = state;
        }
        _mark.Show(shown);
    }
}

/// <summary>Shows the bag's buttons on a tray. A tap on a button or beside the tray closes it.</summary>
public sealed class ActivityBag : Activity
{
    public const string Key = "activity_bag";

    const int Columns = 3, MostRows = 3;
    const float Cell = 96, Margin = 49, Growing = 0.15f;
    static readonly Vector2 s_gap = new(68, 40), s_fromBag = new(-19, 33);

    readonly Widget _tray = new Image("ui/modal") { IsTouchTarget = true, Pivot = new(1) };

    public override Task Initialize(object?[] args)
    {
        if (Scene.Find<Bag>() is not { Inside: { Length: > 0 } inside } bag)
        {
            Object.Destroy();
            return Task.CompletedTask;
        }
        var anywhere = Add(new Button().Fill(-10, -10, -10, -10));
        anywhere.Add(new Image { Tint = Palette.Ink.Fade(0.55f) }.Fill());
        anywhere.OnClick += Close;
        Add(new Echo(bag));
        // A full tray gets wider, not higher, or it would reach below the battle.
        int columns = Math.Min(inside.Length, Math.Max(Columns, (inside.Length + MostRows - 1) / MostRows));
        int rows = (inside.Length + columns - 1) / columns;
        var size = new Vector2(columns, rows) * (new Vector2(Cell) + s_gap) - s_gap + new Vector2(2 * Margin);
        Add(_tray.Anchored(1, 1, size.X, size.Y));
        var buttons = _tray.Add(new Grid { Columns = columns, Cell = new(Cell), Gap = s_gap }.Fill(Margin, Margin - 4, Margin, Margin + 4));
        foreach (var entry in inside)
        {
            var button = buttons.Add(entry.Make());
            // The copy is visible, like the button that it stands for.
            button.Visible = true;
            button.Object.GetInChildren<Button>()!.OnClick += Close;
        }
        _tray.CanvasPosition = new Vector2(bag.CanvasRect.Left, bag.CanvasRect.Top) + s_fromBag;
        return Task.CompletedTask;
    }

    public override Task WillShow(object?[] args)
    {
        _tray.PopIn(0, Growing);
        return Task.CompletedTask;
    }

    void Close() => UIService.CloseActivityAsync(this, playAnimation: false).Forget();
}
