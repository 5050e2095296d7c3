namespace Collectibles;

/// <summary>
/// An item in a list, with its level and number of copies. A tap opens its details. If the player can choose places, a button in the corner equips
/// or removes the item. Otherwise the corner shows whether the item is equipped, or would be an improvement.
/// </summary>
public abstract class CollectibleCell : Widget
{
    const float Gap = 6, Counting = 0.3f;

    readonly CollectibleKind _kind;
    readonly ItemCell _cell;
    readonly EffectImage _growing;
    readonly ProcessLevelItemUI _processLevelUI;
    readonly Image _canGrow;
    readonly BaseButtonUI _equipBtn, _unEquipBtn;
    int _level;
    bool _isPreview;

    /// <param name="size">Size of the cell: a square icon, and the bar of copies below it.</param>
    protected CollectibleCell(CollectibleKind kind, Vector2 size)
    {
        _kind = kind;
        this.Sized(size.X, size.Y);
        _cell = Add(new ItemCell().At(0, 0, size.X, size.X).Named("cell"));
        _cell.OnClick += Open;
        _growing = Add(new EffectImage().At(size.X / 2, size.X * 0.8f, 0, 0));
        _processLevelUI = Add(new ProcessLevelItemUI().At(0, size.X + Gap, size.X, size.Y - size.X - Gap));
        _canGrow = Add(new Image(LoadSpriteService.LoadPowerArrowIcon(isUp: true)) { KeepShape = true }
            .At(size.X - 36, size.X - 26, 46, 46));
        _equipBtn = Add(CornerButton("ui/btn-claim", "icons/plus").Named("quick_equip"));
        _equipBtn.OnClick += QuickEquip;
        _unEquipBtn = Add(CornerButton("ui/btn-danger", "icons/minus").Named("quick_unequip"));
        _unEquipBtn.OnClick += () => _kind.Places.UnEquip(Id);
    }

    public int Id { get; private set; } = CollectibleKind.None;

    /// <summary>Creates a hidden button for a cell's upper right corner.</summary>
    public static BaseButtonUI CornerButton(string sprite, string icon)
    {
        var button = new BaseButtonUI(sprite) { Visible = false }.Anchored(1, 1, 54, 54, -14, -14);
        button.Add(new Image(icon).Fill(4, 2, 4, 6));
        return button;
    }

    /// <param name="isPreview">Whether buttons and badges are left out.</param>
    public CollectibleCell Show(int id, bool isPreview = false)
    {
        (Id, _isPreview, _level) = (id, isPreview, 0);
        _cell.Show(_kind.Table.GetIcon(id), _kind.Table.GetRarity(id));
        Reload();
        return this;
    }

    /// <param name="delay">Seconds until the cell celebrates a new level.</param>
    public void Reload(float delay = 0)
    {
        var (isOwned, isTaken, canPlace) = (_kind.IsOwned(Id), _kind.Places.Has(Id), !_isPreview && _kind.Places.Placing != null);
        int before = _level;
        _level = _kind.GetLevel(Id);
        if (before > 0 && _level > before && IsEnabled) Celebrate(before, delay);
        else _cell.Count = isOwned ? GetLocalizedString("lv_x", _level) : "";
        _processLevelUI.SetData(_kind.GetCopies(Id), _kind.GetCopiesNeeded(Id), _kind.IsMaxLevel(Id));
        _cell.IsLocked = !isOwned;
        Alpha = isOwned ? 1 : 0.75f;
        _cell.IsInUse = isTaken && !canPlace;
        _cell.SetNoti(!_isPreview && !canPlace && _kind.Places.BestUnequipped.Contains(Id));
        _canGrow.Visible = !_isPreview && (_kind.CanEnhance(Id) || _kind.CanFuse(Id));
        _equipBtn.Visible = canPlace && isOwned && !isTaken;
        _unEquipBtn.Visible = canPlace && isTaken;
    }

    /// <summary>Colours the level if it is lower than <paramref name="levelCompare"/>.</summary>
    public void SetLevelColor(int levelCompare, Color color) => _cell.CountColor = _level < levelCompare ? color : Palette.Text;

    void Celebrate(int before, float delay)
    {
        int grown = _level - before;
        _cell.Count = GetLocalizedString("lv_x", before);
        Tween.Run(this, "count", Counting, t => _cell.Count = GetLocalizedString("lv_x", before + (int)(grown * t)), delay: delay);
        this.After("celebrate", delay, () =>
        {
            _cell.Punch(0.25f);
            _growing.Effect.Start("enhance");
        });
    }

    void Open()
    {
        if (_isPreview) PreviewService.ShowPreview(_kind.Table.Type, Id);
        else UIService.OpenModalAsync(_kind.Detail, args: Id).Forget();
    }

    /// <summary>Equips the item in a free place, or lets the player choose one.</summary>
    void QuickEquip()
    {
        if (_kind.Places.TryQuickEquip(Id).LogicCode == LogicCode.SUCCESS) AudioUtil.PlaySfx(AudioClipName.equip);
        else this.Pub(_kind.Places.Placing!.Begin, Id);
    }
}
