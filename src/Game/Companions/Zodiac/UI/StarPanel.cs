/*
 * Shows one star's effect and the items suited to it, and lets the player pin or remove one.
 * Select sets _starId and a first _itemId, a click on a cell changes _itemId, and both end in
 * Show, which rebuilds the panel from ZodiacService. The buttons only call the service; its
 * zodiac_equip_change message brings the panel back to Show. Select must come before such a
 * message, since _starId is 0 until then and star ids start at 1.
 */
namespace Zodiac;

/// <summary>What a star gives, and what the player could pin to it.</summary>
sealed class StarPanel : Widget
{
    const float Margin = 32, Item = 164;

    readonly Label _name, _level, _wish;
    readonly Image _effectIcon;
    readonly Label _effect;
    readonly Stack _items;
    readonly BaseButtonUI _equip = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("pin_it")).Named("pin"),
        _remove = new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("take_down")).Named("take_down");
    int _starId;
    /// <summary>
    /// The item selected in the panel, which need not be the pinned one. Null if nothing can be
    /// selected at first.
    /// </summary>
    int? _itemId;

    public StarPanel()
    {
        _name = Add(Pieces.Text(Styles.Heading).Across(26, 60, Margin, 320));
        _level = Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, align: Align.Right).Across(28, 56, 700, Margin));
        var gift = Add(Pieces.Row().Across(94, 88, 24, 24));
        _effectIcon = gift.Add(new Image { KeepShape = true }.Anchored(0, 0.5f, 52, 52, 54, 2));
        _effect = gift.Add(Pieces.Text(Styles.Value).Fill(100, 0, 420, 4));
        gift.Add(Pieces.Text(Styles.Small with { Size = 27 }, GetLocalizedString("while_pinned"), Align.Right).Fill(560, 0, 26, 4));
        _wish = Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }).Across(204, 52, Margin, Margin));
        _items = Add(new Stack { Horizontal = true, Gap = 26 }.Across(280, Item, Margin, Margin));
        // Both buttons take the same place, so Show must never make both visible.
        foreach (var button in new[] { _equip, _remove }) Add(button.Anchored(0.5f, 0, 1032, 116, 0, 140));
        _equip.OnClick += () =>
        {
            if (_itemId is { } item && !UIService.Refuses(Sky.OnEquipItemToStar(_starId, item))) AudioUtil.PlaySfx(AudioClipName.equip);
        };
        // _itemId stays, so the item just taken down remains selected and can be pinned again at
        // once.
        _remove.OnClick += () => Sky.OnUnEquipItemFromStar(_starId);
    }

    static ZodiacService Sky => PlayerService.ZodiacService;

    protected override void OnCreated() => this.Sub<int>(MessageId.zodiac_equip_change, _ => Show());

    /// <summary>Selects a star and its pinned item, or else the best item that the player can pin.</summary>
    public void Select(int starId)
    {
        _starId = starId;
        // Null for a star not yet found, or if no owned item has the level it asks for.
        _itemId = Sky.GetPlayerStar(starId) is { HasItem: true } star ? star.EquippedItemId : Sky.GetBestItem(starId);
        Show();
    }

    void Show()
    {
        var (star, found) = (Sky.Config.zodiacStarConfigMap[_starId], Sky.GetPlayerStar(_starId));
        _name.Text = GetLocalizedString(ZodiacConfigData.NameKey(_starId));
        _name.Style = Styles.Rarity(RarityService.GetColor(star.starRarity), 42);
        _level.Text = found == null ? GetLocalizedString("star_not_found") : GetLocalizedString("level_x", found.Level);
        // A star not yet found shows its effect at level 1, because level 0 would give a value of
        // 0.
        var effect = star.GetEffectData(found?.Level ?? ZodiacConstant.STAR_LEVEL_DEFAULT);
        (_effectIcon.Sprite, _effect.Text) = (effect.GetIcon(), effect.GetShortDescription());
        _wish.Text = GetLocalizedString("pin_from_level", GetLocalizedString($"{star.equipItemType}"), star.equipItemLevel);
        ShowItems(star, found);

        // Compares with the selection: if item 7 is pinned and 9 is selected, this is false, and
        // the button to pin replaces 7 by 9.
        bool isPinned = found is { HasItem: true } && found.EquippedItemId == _itemId;
        _remove.Visible = isPinned;
        _equip.Visible = found != null && _itemId != null && !isPinned;
        if (!_equip.Visible) return;
        // The button stays visible for an item that is missing or too low. A click then gets the
        // failed result from the service, which goes to UIService.Refuses.
        _equip.SetSprite(Sky.CanEquipItem(_starId, _itemId!.Value).IsSuccess);
        _equip.SetNoti(Sky.CanNotificationInStar(_starId));
    }

    /// <summary>Shows the suitable items, those with the highest level first. Items that the player lacks come last.</summary>
    void ShowItems(ZodiacStarConfigCsv star, PlayerStar? found)
    {
        _items.Object.DestroyChildren();
        // A missing item counts as level 0. The sort is stable, so items of equal level keep the
        // order of GetItems.
        foreach (int item in Sky.Config.GetItems(star).OrderByDescending(item => ZodiacService.GetItemLevel(star, item) ?? 0))
        {
            int? level = ZodiacService.GetItemLevel(star, item);
            var cell = _items.Add(new ItemCell().Sized(Item, Item).Named($"item_{item}"));
            cell.Show(LoadSpriteService.LoadIcon(star.ItemType, item), RarityService.GetRarity(star.ItemType, item),
                level == null ? "" : GetLocalizedString("lv_x", level));
            cell.IsLocked = level == null;
            // False for a null level, so an item that the player lacks is only locked, not marked
            // as too low.
            if (level < star.equipItemLevel) cell.CountColor = Palette.Loss;
            cell.IsInUse = found?.EquippedItemId == item;
            cell.IsSelected = item == _itemId;
            cell.OnClick += () =>
            {
                _itemId = item;
                // Destroys all the cells, this one too, so nothing that uses the cell may follow.
                Show();
            };
        }
    }
}
