namespace Kit;

/// <summary>
/// A page of the tab bar over the whole height, without the battle: a picture, below it the cloth. Who plays, gold, gems and settings stay
/// above it.
/// </summary>
public abstract class RoomFrame : Sheet
{
    /// <param name="land">A drawing of art/lands; none for a page of plain cloth.</param>
    /// <param name="clothTop">Where the cloth begins: 800 for long lists, 1400 for a few words; none for a picture alone.</param>
    protected RoomFrame(string? land, float? clothTop = null) => Scenery = Add(new Scenery(land, clothTop));

    public override bool IsRoom => true;

    protected Scenery Scenery { get; }
    protected Widget Picture => Scenery.Picture;
    protected Widget Cloth => Scenery.Cloth;

    /// <summary>Beside gold and gems: what else is spent here.</summary>
    protected T InPurse<T>(T money) where T : Widget => Add(money.Anchored(0.5f, 1, 238, 60, 271, -60));

    /// <summary>Buttons above the tabs, the wider the more they matter.</summary>
    protected void AddButtons(params ReadOnlySpan<(BaseButtonUI Button, float Share)> buttons) => Scenery.AddButtons(38, buttons);
}

/// <summary>The rooms behind one tab. Where there are several, a switch below the purse chooses between them.</summary>
public abstract class RoomTabs : Sheet
{
    protected RoomTabs(params SheetTab[] rooms)
    {
        Tabs = new SheetCustomMenuBarController(Add(new SheetContainer(GetType().Name)), rooms);
        Add(Tabs.Anchored(0.5f, 1, 1032, 68, 0, -158)).Visible = rooms.Length > 1;
    }

    public override bool IsRoom => true;

    protected SheetCustomMenuBarController Tabs { get; }

    public override Task Initialize(object?[] args) => Tabs.Initialize(initAll: false);

    /// <param name="args">The page that is asked for, or none for the first.</param>
    public override Task WillEnter(object?[] args) => args is [int page] ? Tabs.GoToSheet((SheetType)page) : Tabs.GoToFirstSheet();
}
