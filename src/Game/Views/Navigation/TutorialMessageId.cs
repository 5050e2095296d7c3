namespace Tutorial;

/// <summary>Messages about views and features that have been opened, and modals that have been closed.</summary>
public enum TutorialMessageId { sheet_opened, tutorial_modal_closed, main_menu_function_opened, view_opened }
