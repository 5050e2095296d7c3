using Tutorial;

namespace UI;

/// <summary>
/// A way to a feature, step by step:
/// <code>
/// new Way().Past(FeatureType.expedition).ToTab(SheetType.sheet_expedition).Past(FeatureType.research).ToModal(ModalType.modal_alchemy)
/// </code>
/// </summary>
public sealed class Way
{
    readonly List<Func<int, Task<bool>>> _steps = [];
    readonly List<Func<bool>> _gates = [];

    /// <summary>Whether all features on the way are unlocked.</summary>
    public bool IsOpen => _gates.TrueForAll(isOpen => isOpen());

    /// <summary>While this feature is locked, the way ends here and the player reads what unlocks it.</summary>
    public Way Past(FeatureType gate)
    {
        _gates.Add(() => PlayerService.UnlockFeatureService.IsUnlocked(gate));
        return Step(_ =>
        {
            var (isUnlocked, message) = PlayerService.UnlockFeatureService.GetUnlockFeatureData(gate);
            if (isUnlocked) this.Pub(TutorialMessageId.main_menu_function_opened, gate);
            else UIService.ShowToastNotification(message ?? "");
            return Task.FromResult(isUnlocked);
        });
    }

    /// <summary>Leads to the battle and the training, and closes everything over them.</summary>
    public Way ToRoad() => Leave(_ => this.Pub(MessageId.close_all_main_menu_sheet));

    public Way ToTab(SheetType sheet) => Leave(target => this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(sheet, target)));

    public Way ToTab(SheetType sheet, SheetType page) =>
        Leave(_ => this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(sheet, (int)page)));

    public Way ToShop(SheetType page) => Leave(target => this.Pub(MessageId.go_to_shop_sheet, new GotoShopMessage(page, target)));

    /// <summary>Opens the modal over the open views, so that the player comes back to them.</summary>
    public Way ToModal(ModalType modal) => Then(_ => UIService.OpenModalAsync(modal).Forget());

    /// <param name="go">Called with the id of the item to show; -1 for none.</param>
    public Way Then(Action<int> go) => Step(target =>
    {
        go(target);
        return Task.FromResult(true);
    });

    /// <summary>Continues along another way.</summary>
    /// <param name="targetId">Id of the item to show, if it is always the same one.</param>
    public Way To(DirectionType direction, int? targetId = null)
    {
        _gates.Add(() => PlayerService.DirectionService.IsOpen(direction));
        return Then(target => PlayerService.DirectionService.GotoFeature(direction, targetId ?? target));
    }

    /// <param name="targetId">Id of the item to show; -1 for none.</param>
    public void Go(int targetId = -1) => Walk(targetId).Forget();

    async Task Walk(int targetId)
    {
        foreach (var step in _steps)
            if (!await step(targetId)) return;
    }

    /// <summary>Adds a step on the main screen, which open modals would hide.</summary>
    Way Leave(Action<int> go) => Step(async target =>
    {
        await UIService.CloseAllModalsAsync();
        go(target);
        return true;
    });

    Way Step(Func<int, Task<bool>> step)
    {
        _steps.Add(step);
        return this;
    }
}
