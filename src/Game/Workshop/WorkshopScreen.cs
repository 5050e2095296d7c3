using Sandbox;

namespace Workshop;

/// <summary>Shows developers what the engine and the game's widgets can do.</summary>
public sealed class WorkshopScreen : Screen
{
    public const string Key = "workshop";

    /// <summary>--open selects a page by its number, so add new ones at the end.</summary>
    static readonly (string Name, Func<Widget> Make)[] s_pages =
    [
        ("Kit", () => new KitPage()), ("States", () => new StatesPage()), ("Road", () => new RoadPage()), ("Texts", () => new TextPage()),
        ("Lists", () => new ListPage()), ("Views", () => new ViewPage()), ("Film", () => new FilmPage()), ("Mine", () => new MinePage()),
        ("Sandbox", () => new SandboxPage()),
    ];

    readonly Segments _tabs;
    readonly Widget _room;

    public WorkshopScreen()
    {
        Add(new Image { Tint = Palette.Panel, IsTouchTarget = true }.Fill());
        _room = Add(new Widget().Fill(0, 116));
        _tabs = Add(new Segments([.. s_pages.Select(page => page.Name)]).Anchored(0.5f, 1, 1032, 68, 0, -58));
        _tabs.Tapped += Show;
    }

    /// <param name="args">Number of the page, from 0, and id of the hero in the sandbox; both are optional.</param>
    public override Task Initialize(object?[] args)
    {
        int page = args is [int wanted, ..] ? wanted : 0;
        if (page < 0 || page >= s_pages.Length)
        {
            Object.Destroy();
            return Task.CompletedTask;
        }
        _tabs.Select(page);
        Show(page);
        if (args is [_, int hero]) _room.Object.GetInChildren<SandboxPage>()?.Hero = hero;
        return Task.CompletedTask;
    }

    protected override void OnEnabled() => UIService.ActiveActivityHubMainMenu(false);
    protected override void OnDisabled() => UIService.ActiveActivityHubMainMenu(true);

    void Show(int page)
    {
        _room.Object.DestroyChildren();
        _room.Add(s_pages[page].Make().Fill());
    }
}
