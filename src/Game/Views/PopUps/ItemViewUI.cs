/*
 * Pairs an icon with a text such as "x5", filled either from a resource, which also sets the icon,
 * or from a plain number.
 */
namespace UI;

/// <summary>A small icon with a quantity.</summary>
public sealed class ItemViewUI : Widget
{
    readonly Image _icon;
    readonly Label _quantityTxt;

    public ItemViewUI(Sprite? icon = null)
    {
        this.Sized(190, 72);
        _icon = Add(new Image(icon) { KeepShape = true }.Anchored(0, 0.5f, 72, 72, 36));
        _quantityTxt = Add(Pieces.Text(Styles.Value).Fill(84));
    }

    public void SetData(ResourceItem resourceItem)
    {
        _icon.Sprite = LoadSpriteService.LoadIcon(resourceItem.ResourceType, resourceItem.ResourceId);
        _quantityTxt.Text = $"x{resourceItem.ResourceBigNumber.GetValueInInteger()}";
    }

    /// <summary>
    /// Leaves the icon as the constructor set it. The text is written even while the widget is
    /// hidden.
    /// </summary>
    public void SetData(int quantity, bool active)
    {
        Visible = active;
        _quantityTxt.Text = $"x{quantity}";
    }
}
