namespace Kit;

/// <summary>
/// A room: a page of the tab bar that fills the window's height and hides the battle. The player's portrait and purse stay visible.
/// </summary>
public abstract class RoomFrame : Sheet
{
    /// <param name="land">Name of a drawing in art/lands; null for a page of plain cloth.</param>
    /// <param name="clothTop">Distance from the window's top to the cloth: 800 for long lists, 1400 for a few words, null for no cloth.</param>
    protected RoomFrame(string? land, float? clothTop = null) => Scenery = Add(new Scenery(land, clothTop));

    public override bool IsRoom => true;

    protected Scenery Scenery { get; }
    protected Widget Picture => Scenery.Picture;
    protected Widget Cloth => Scenery.Cloth;

    /// <summary>Adds a currency beside gold and gems.</summary>
    protected void InPurse(Widget money) => Add(money.Anchored(0.5f, 1, 238, 60, 271, -60));

    /// <summary>Adds buttons above the tabs, each with its share of the width.</summary>
    protected void AddButtons(params ReadOnlySpan<(BaseButtonUI Button, float Share)> buttons) => Scenery.AddButtons(38, buttons);
}

/// <summary>The rooms of one tab, with a switch between them.</summary>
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

    /// <param name="args">Number of the room's <see cref="SheetType"/>, or nothing for the first room.</param>
    public override Task WillEnter(object?[] args) => args is [int page] ? Tabs.GoToSheet((SheetType)page) : Tabs.GoToFirstSheet();
}
