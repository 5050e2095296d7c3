namespace UI;

public static partial class UIService
{
    /// <summary>Asks a question. Closing the popup without an answer calls <paramref name="onClickNo"/>, too.</summary>
    /// <param name="isForGood">Whether a yes can't be undone.</param>
    public static Task<bool> OpenModalPopupConfirm(Action? onClickYes, string content, string? textYes = null, string? textNo = null,
        Action? onClickNo = null, bool playAnimation = true, bool haveNoButton = true, bool reverseButton = false,
        string layerModal = UiConstant.MODALS, bool isForGood = false) =>
        Ask(ModalType.modal_pop_up_confirm, playAnimation, layerModal, new ModalConfirmData(GetLocalizedString("notice"), content, onClickYes, onClickNo,
            textYes.Or("confirm"), textNo.Or("no"), haveNoButton, reverseButton) { IsYesForGood = isForGood });

    public static Task OpenModalPopupConfirm(Action? onClickYes, string title, string content, string? textYes, string? textNo,
        Action? onClickNo = null, bool playAnimation = true, bool haveNoButton = true, bool reverseButton = false) =>
        Ask(ModalType.modal_pop_up_confirm, playAnimation, UiConstant.MODALS, new ModalConfirmData(title, content, onClickYes, onClickNo,
            textYes.Or("confirm"), textNo.Or("no"), haveNoButton, reverseButton));

    /// <summary>Tells the player something that nobody has asked for, as soon as <see cref="NextTurn"/> allows it.</summary>
    /// <param name="isDue">Returns whether this is still true when the popup may open.</param>
    public static Task TellInTurn(string content, Func<bool>? isDue = null) =>
        InTurn(() => OpenModalPopupConfirm(null, content, GetLocalizedString("ok"), haveNoButton: false), isDue);

    /// <param name="isForGood">Whether a yes can't be undone.</param>
    /// <returns>Whether the question could be asked.</returns>
    public static Task<bool> OpenModalPopupWarning(Action? onClickYes, string content, Action? onClickCancel = null, bool playAnimation = true,
        bool haveNoButton = true, bool reverseButton = false, bool isForGood = false) =>
        Ask(ModalType.modal_pop_up_warning, playAnimation, UiConstant.MODALS, new ModalConfirmData(GetLocalizedString("warning"), content, onClickYes,
            onClickCancel, GetLocalizedString("confirm"), GetLocalizedString("cancel"), haveNoButton, reverseButton)
            { IsYesForGood = isForGood });

    /// <summary>Opens the club's page, and says that the action is only for members.</summary>
    public static void LeadToClub()
    {
        OpenModalAsync(ModalType.modal_membership).Forget();
        ShowLogicCodePopup(LogicCode.MEMBERSHIP_IS_NOT_ACTIVED);
    }

    /// <summary>Lets the player pay for sweeps, which bring a fight's reward without the fight.</summary>
    public static Task OpenModalSweepConfirm(Action<int> onSweep, ResourceItem resourceItem, int sweepAdQuantity, string title,
        string description, string sweepButtonName) =>
        Push(ModalsOf(UiConstant.MODALS), ModalType.modal_sweep_confirm, true, true, null,
            [new SweepConfirmData(title, description, sweepButtonName, resourceItem, sweepAdQuantity, onSweep)]);

    public static Task OpenModalMineConfirmBuyCrystal(bool playAnimation = true) =>
        Push(ModalsOf(UiConstant.MODALS), ModalType.modal_mine_confirm_buy_crystal, playAnimation, true, null, []);

    /// <summary>Called for Escape. Closes the view that was opened last, or leaves the mode, sheet or screen, or asks whether to quit.</summary>
    public static async Task OnAndroidBackButtonTrigger()
    {
        if (IsAsleep)
        {
            CloseSleepMode();
            return;
        }
        var activities = ActivitiesOf(UiConstant.ACTIVITIES);
        // Views of the tutorial's layer handle Escape themselves. The player can't mean a view that is just opening or closing.
        if (ActivitiesOf(UiConstant.ACTIVITY_TUTORIAL).Front != null || Screens.IsInTransition || ModalsOf(UiConstant.MODALS).IsInTransition
            || ModalsOf(UiConstant.MODAL_PREVIEW).IsInTransition || activities.Front is { IsShown: false }) return;

        // Nor can the player mean a modal that an activity hides.
        View?[] open =
            [ModalsOf(UiConstant.MODAL_PREVIEW).Current, activities.Front, activities.IsOpaque ? null : ModalsOf(UiConstant.MODALS).Current];
        // The newest object has the highest id.
        switch (open.MaxBy(view => view?.Object.InstanceId))
        {
            case Activity activity:
                if (!BackKeyHelper.IsInNotBackKeyActivity(activity.ResourcePath))
                    await activities.HideAsync(activity.ResourcePath, playAnimation: false);
                return;
            case Modal modal:
                if (!BackKeyHelper.IsInNotBackKeyModal(modal.ResourcePath) && !modal.TakeBackKey()) CloseModal(modal);
                return;
        }
        if (BackKeyHelper.TrySteps()) return;
        if (Screens.Views.Count > 1) await CloseScreenAsync(playAnimation: false);
        else OpenModalPopupWarning(Boot.Application.AskToQuit, GetLocalizedString("are_you_sure_to_quit")).Forget();
    }

    static Task<bool> Ask(ModalType modalType, bool playAnimation, string layer, ModalConfirmData data) =>
        Push(ModalsOf(layer), modalType, playAnimation, null, null, [data]);

    static string Or(this string? text, string key) => string.IsNullOrEmpty(text) ? GetLocalizedString(key) : text;
}
