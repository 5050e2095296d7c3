namespace Kit;

/// <summary>A thing that the player owns or may get: a plate by rarity, a picture on it, and what there is to say about it.</summary>
public class ItemCell : BaseButtonUI
{
    static readonly Sprite s_empty = Art.Sprite("ui/cell-empty");

    readonly Image _icon;
    Label? _count;
    Image? _check, _selection, _lock;

    public ItemCell() : base("ui/cell-empty")
    {
        _icon = Add(Pieces.Inside(new Image { KeepShape = true, Visible = false }, 0.8f));
        this.Sized(172, 172);
    }

    public static Sprite PlateOf(RarityEnum rarity) => Art.Sprite($"box_rarity/{rarity}");

    /// <summary>Without an icon the cell is empty.</summary>
    public ItemCell Show(Sprite? icon, RarityEnum rarity = RarityEnum.none, string count = "")
    {
        SetSprite(icon == null ? s_empty : PlateOf(rarity));
        Icon = icon;
        Count = count;
        return this;
    }

    public Sprite? Icon
    {
        get => _icon.Sprite;
        set
        {
            _icon.Sprite = value;
            _icon.Visible = value != null;
        }
    }

    /// <summary>The level or the amount, in the lower left corner.</summary>
    public string Count
    {
        get => _count?.Text ?? "";
        set
        {
            if (_count == null && value.Length == 0) return;
            (_count ??= Add(AlongTheBottom(Pieces.Text(Styles.Count)))).Text = value;
        }
    }

    public Color CountColor { set => _count?.Color = value; }

    /// <summary>The player wears it.</summary>
    public bool IsInUse { set => Toggle(ref _check, value, () => new Image("icons/check").Anchored(1, 1, 56, 56, -20, -20)); }

    public bool IsSelected { set => Toggle(ref _selection, value, () => new Image("ui/cell-select").Fill(-10, -10, -10, -10)); }

    /// <summary>Shows what is not the player's yet as a shadow of itself.</summary>
    public bool IsLocked
    {
        set
        {
            _icon.Tint = value ? Palette.Ink.Fade(0.75f) : Color.White;
            Toggle(ref _lock, value, () => new Image("icons/lock").Anchored(1, 0, 64, 64, -30, 34));
        }
    }

    static Label AlongTheBottom(Label label)
    {
        (label.AnchorMin, label.AnchorMax) = (new(0, 0), new(1, 0));
        (label.SizeDelta, label.AnchoredPosition) = (new(-24, 36), new(0, 26));
        return label;
    }

    void Toggle(ref Image? mark, bool isShown, Func<Image> make)
    {
        if (isShown) mark ??= Add(make());
        if (mark != null) mark.Visible = isShown;
    }
}
