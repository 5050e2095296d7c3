namespace Tutorial;

/// <summary>Messages about opened views and features, and closed modals.</summary>
public enum TutorialMessageId { sheet_opened, tutorial_modal_closed, main_menu_function_opened, view_opened }
