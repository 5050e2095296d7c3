namespace Boards;

/// <summary>Replaces the learn button if the chosen node is locked or at its highest level.</summary>
public sealed class LearnPlaceholder : BaseButtonUI
{
    readonly Image _lock;

    public LearnPlaceholder() : base(ButtonLook.Primary)
    {
        SetInteractable(false);
        _lock = Add(new Image("icons/lock") { KeepShape = true }.Anchored(0.5f, 0.5f, 84, 84, 0, 6));
    }

    public void Show(Board board, BoardNode node)
    {
        Visible = !board.IsOpen(node);
        _lock.Visible = !board.IsUnlocked(node);
        SetButtonName(_lock.Visible ? "" : GetLocalizedString("max"));
    }
}
