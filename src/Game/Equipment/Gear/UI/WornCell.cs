namespace Gear;

/// <summary>The cell of a worn piece. It shows an outline while nothing is worn.</summary>
public sealed class WornCell : ItemCell
{
    readonly GearType _type;

    public WornCell(GearType type, NotificationType mark)
    {
        _type = type;
        Add(new NotificationObserver(mark));
    }

    /// <summary>Moves the lock into the corner, so that it doesn't cover the cell.</summary>
    public static void MoveLockAside(UIUnlockFeature gate) => gate.Lock.Anchored(1, 0, 80, 80, -38, 42);

    /// <param name="isOpen">Whether the place is unlocked.</param>
    public void ShowOutline(bool isOpen)
    {
        Show(null);
        Icon = LoadSpriteService.LoadIconType($"{_type}_icon_type{(isOpen ? "_default" : "")}");
    }
}
