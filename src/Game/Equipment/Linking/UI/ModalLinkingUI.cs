/*
 * Builds a tab for each entry of LinkingKind.All and places the container for their sheets below
 * the tab bar.
 */
namespace ItemLinking;

/// <summary>All links, with a page for each kind.</summary>
public sealed class ModalLinkingUI : ModalFrame
{
    const float PageHeight = 1516;

    readonly SheetCustomMenuBarController _sheetController;

    public ModalLinkingUI() : base(GetLocalizedString("links"))
    {
        var sheets = new SheetContainer("LinkingSheets");
        _sheetController = Body.Add(new SheetCustomMenuBarController(sheets, [.. LinkingKind.All.Select(kind =>
            new SheetTab(kind.Sheet, GetLocalizedString(kind.Name), kind.Mark))]));
        Body.Add(new Widget().Sized(Width, PageHeight)).Add(sheets);
    }

    public override async Task Initialize(object?[] args)
    {
        // The tab controller is initialized before GoToNews uses it. That call is not awaited, so
        // Initialize does not wait for it to finish.
        await _sheetController.Initialize();
        _sheetController.GoToNews().Forget();
    }
}
