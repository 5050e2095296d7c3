namespace Kit;

/// <summary>An item: a plate in the colour of its rarity, its icon, and short notes on the corners.</summary>
public class ItemCell : BaseButtonUI
{
    static readonly Sprite s_empty = Art.Sprite("ui/cell-empty");

    readonly Image _icon;
    Label? _count;
    Image? _check, _selection, _lock, _taken, _grade, _stars;
    Label? _starTxt;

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

    public bool IsInUse { set => this.Toggle(ref _check, value, () => new Image("icons/check").Anchored(1, 1, 56, 56, -20, -20)); }

    /// <summary>The frame of a chosen cell lies below the notes on its corners.</summary>
    public bool IsSelected
    {
        set
        {
            this.Toggle(ref _selection, value, () => new Image("ui/cell-select").Fill(-10, -10, -10, -10));
            _selection?.Object.SiblingIndex = 1;
        }
    }

    /// <summary>Whether the player has got the item already.</summary>
    public bool IsTaken
    {
        set
        {
            _icon.Alpha = value ? 0.45f : 1;
            _count?.Visible = !value;
            this.Toggle(ref _taken, value, () => Pieces.Inside(new Image("icons/check") { KeepShape = true }, 0.72f));
        }
    }

    /// <summary>Icon of a hero's grade, in the upper left corner.</summary>
    public Sprite? Grade
    {
        set
        {
            this.Toggle(ref _grade, value != null, () => new Image { KeepShape = true }.Anchored(0, 1, 56, 56, 16, -16));
            _grade?.Sprite = value;
        }
    }

    /// <summary>Number of times that the item was improved.</summary>
    public int Stars
    {
        set
        {
            this.Toggle(ref _stars, value > 0, () => Pieces.Tag(out _starTxt).Anchored(0, 1, 62, 40, 20, -8));
            _starTxt?.Text = $"+{value}";
        }
    }

    /// <summary>Whether the player doesn't own the item yet.</summary>
    public bool IsLocked
    {
        set
        {
            _icon.Tint = value ? Palette.Ink.Fade(0.75f) : Color.White;
            this.Toggle(ref _lock, value, () => new Image("icons/lock").Anchored(1, 0, 64, 64, -30, 34));
        }
    }

    static Label AlongTheBottom(Label label)
    {
        (label.AnchorMin, label.AnchorMax) = (new(0, 0), new(1, 0));
        (label.SizeDelta, label.AnchoredPosition) = (new(-24, 36), new(0, 26));
        return label;
    }
}
