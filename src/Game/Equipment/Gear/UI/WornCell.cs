namespace Gear;

/// <summary>Something that the hero wears, or the outline of what he could wear there.</summary>
public sealed class WornCell : ItemCell
{
    readonly GearType _type;

    public WornCell(GearType type, NotificationType mark)
    {
        _type = type;
        Add(new NotificationObserver(mark));
    }

    /// <summary>What will be there is seen behind its lock.</summary>
    public static void ShowBehind(UIUnlockFeature gate) => gate.Lock.Anchored(1, 0, 80, 80, -38, 42);

    /// <param name="isOpen">Something can be worn there by now.</param>
    public void ShowOutline(bool isOpen)
    {
        Show(null);
        Icon = LoadSpriteService.LoadIconType($"{_type}_icon_type{(isOpen ? "_default" : "")}");
    }
}
