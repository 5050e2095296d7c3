namespace Tutorial;

/// <summary>Messages published when a view opens or closes.</summary>
public enum TutorialMessageId { sheet_opened, tutorial_modal_closed, main_menu_function_opened, view_opened }
