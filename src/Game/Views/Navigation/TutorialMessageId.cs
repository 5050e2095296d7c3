namespace Tutorial;

/// <summary>What the player opens and closes, for views that follow him.</summary>
public enum TutorialMessageId { sheet_opened, tutorial_modal_closed, main_menu_function_opened, view_opened }
