namespace UI;

/// <summary>The views that Escape must not close, and the steps that Escape takes when no view lies over the game.</summary>
public static class BackKeyHelper
{
    static readonly HashSet<string> s_notBackKeyModal = [nameof(ModalType.modal_mine_merchant), nameof(ModalType.modal_mine_lose_area)];

    static readonly HashSet<string> s_notBackKeyActivity =
    [
        nameof(ActivityType.activity_seven_day_login), nameof(ActivityType.activity_tutorial_dialog), nameof(ActivityType.activity_start_game),
        nameof(ActivityType.activity_story), nameof(ActivityType.activity_data_conflict_select),
    ];

    static readonly SortedList<int, Func<bool>> s_steps = [];

    public static bool IsInNotBackKeyActivity(string activityString) => s_notBackKeyActivity.Contains(activityString);

    public static bool IsInNotBackKeyModal(string modalString) => s_notBackKeyModal.Contains(modalString);

    /// <summary>
    /// Adds a step that Escape takes when no activity or modal is open, such as closing a sheet. Steps with lower places are tried first, until one
    /// returns true.
    /// </summary>
    public static void AddStep(int place, Func<bool> step) => s_steps.Register(place, step, "back key's step");

    internal static bool TrySteps() => s_steps.Values.Any(step => step());
}
