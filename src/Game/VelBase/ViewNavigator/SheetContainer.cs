/*
 * Loads tab pages, keeps them by the instance id of their object and switches between them. A page
 * must be registered before it can be shown, by path or by id; the path is only a way to look up
 * the id. Showing and hiding run inside Transition, and a request that arrives meanwhile is
 * refused, not queued.
 */
namespace VelBase.ViewNavigator;

/// <summary>Tab pages, of which at most one is shown. They are part of another view.</summary>
public sealed class SheetContainer(string name) : Container<SheetContainer>(name)
{
    readonly Dictionary<int, Sheet> _sheets = [];

    public IReadOnlyDictionary<int, Sheet> Sheets => _sheets;
    public int? ActiveSheetId { get; private set; }
    public Sheet? ActiveSheet => ActiveSheetId is { } id ? _sheets.GetValueOrDefault(id) : null;

    /// <summary>Makes a page and returns its id, or null if it cannot be made.</summary>
    public async Task<int?> RegisterAsync(string resourcePath, params object?[] args)
    {
        if (await Load<Sheet>(new WindowOptions(resourcePath), args) is not { } sheet) return null;
        // A registered page stays hidden until ShowAsync makes it visible.
        sheet.Visible = false;
        _sheets[sheet.Object.InstanceId] = sheet;
        return sheet.Object.InstanceId;
    }

    public async Task<int?> FindOrRegisterAsync(string resourcePath) =>
        TryGetSheetId(resourcePath, out int id) ? id : await RegisterAsync(resourcePath);

    public bool TryGetSheetId(string resourcePath, out int id)
    {
        foreach (var (key, sheet) in _sheets)
            if (sheet.ResourcePath == resourcePath)
            {
                id = key;
                return true;
            }
        id = 0;
        return false;
    }

    public Task ShowAsync(string resourcePath, bool playAnimation = false, params object?[] args)
    {
        if (TryGetSheetId(resourcePath, out int id)) return ShowAsync(id, playAnimation, args);
        LogHelper.LogError($"`{resourcePath}` must be registered before showing.");
        return Task.CompletedTask;
    }

    public async Task ShowAsync(int id, bool playAnimation = false, params object?[] args)
    {
        if (IsRefused()) return;
        if (ActiveSheetId == id)
        {
            LogHelper.LogWarning($"Cannot transition because the sheet {id} is already active.");
            return;
        }
        await Transition(async () =>
        {
            // An unknown id throws here, before any page has changed. The exiting page is null
            // when none is active; Guard then skips its steps.
            var (exiting, entering) = (ActiveSheet, _sheets[id]);
            (entering.Visible, entering.IsShown) = (true, false);
            // Both pages prepare at the same time, while the old one is still visible. Each has
            // its own Guard, so a failure in one is logged and does not stop the other.
            await Reveal(entering, () => Task.WhenAll(
                Guard(exiting, () => exiting!.WillExit(args)), Guard(entering, () => entering.WillEnter(args))));
            if (playAnimation) await Guard(entering, () => entering.Animation.Enter(entering));
            // The old page goes only after the entering animation, so it stays behind the new one
            // until then.
            if (exiting != null) exiting.Visible = false;
            // Set before the callbacks, so DidExit and DidEnter already see the new page as
            // active. The transition still runs, so a change they request directly is refused.
            ActiveSheetId = id;
            Guard(exiting, () => exiting!.DidExit(args));
            Guard(entering, () => entering.DidEnter(args));
        });
    }

    public async Task HideAsync(bool playAnimation = false, params object?[] args)
    {
        if (IsRefused()) return;
        if (ActiveSheet is not { } exiting)
        {
            LogHelper.LogWarning("Cannot transition because there is no active sheet.");
            return;
        }
        await Transition(async () =>
        {
            await Guard(exiting, () => exiting.WillExit(args));
            if (playAnimation) await Guard(exiting, () => exiting.Animation.Exit(exiting));
            exiting.Visible = false;
            // Cleared only after the exit animation, but before DidExit, which therefore finds no
            // active page.
            ActiveSheetId = null;
            Guard(exiting, () => exiting.DidExit(args));
        });
    }

    bool IsRefused()
    {
        if (IsInTransition) LogHelper.LogError("Cannot transition because there is a sheet already in transition.");
        return IsInTransition;
    }
}
