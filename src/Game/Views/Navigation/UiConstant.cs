namespace UI;

/// <summary>The layers of the interface, from back to front.</summary>
public static class UiConstant
{
    public const string
        SCREENS = "Screens",
        // This layer is inside the main screen, below its sheets.
        MAIN_MENU = "MainMenu",
        ACTIVITIES_HUB = "ActivitiesHub",
        MODALS = "Modals",
        ACTIVITIES = "Activities",
        MODAL_PREVIEW = "ModalPreview",
        ACTIVITY_TUTORIAL = "ActivityTutorial",
        ACTIVITIES_NOTIFICATION = "ActivitiesNotification",
        ACTIVITY_SLEEP_MODE = "ActivitySleepMode";
}
