/*
 * Shows the treasures of one type as a row of cells, with the chosen one drawn large beside its
 * texts and buttons. The constructor lays out the fixed parts; Initialize then takes the type from
 * its arguments, makes the cells and chooses a treasure. Choose, Equip and Enhance end in Reload,
 * which redraws everything from the TreasureKind and the current Id. Levels and ownership are
 * therefore not stored here, and a new action only has to change the kind and call Reload.
 */
namespace Treasures;

/// <summary>All treasures of one type. The chosen one is shown large, with its buttons.</summary>
public abstract class ModalTreasureDetail : ModalFrame
{
    /// <summary>
    /// Wide is what the narrow button and the gap leave of Width, so the two visible buttons fill
    /// the row exactly.
    /// </summary>
    const float TopHeight = 440, WindowWidth = 412, ButtonHeight = 134, Narrow = 360, Gap = 24, Wide = Width - Narrow - Gap;

    readonly TreasureKind _kind;
    readonly Image _icon;
    readonly EffectImage _growing;
    readonly Label _nameTxt, _levelTxt, _ownedEffectTxt;
    readonly ClickableText _descriptionTxt;
    readonly Stack _tiles;
    readonly BaseButtonUI _equipBtn, _enhanceMaxObj;
    readonly CostButton _enhanceBtn;
    readonly Widget _levelTag, _notOwnedObj;
    /// <summary>
    /// Cells by treasure id, filled in Initialize. Reload goes through them to redraw the row.
    /// </summary>
    readonly Dictionary<int, ItemCell> _cells = [];

    /// <param name="furniture">What the treasure hangs in or stands on, laid out for a window of 412 x 440.</param>
    /// <param name="thing">Place of the treasure in that window.</param>
    /// <param name="notOwned">Shown instead of the buttons if the player does not own the treasure.</param>
    protected ModalTreasureDetail(TreasureKind kind, Image furniture, Rect thing, Widget notOwned)
    {
        _kind = kind;
        var top = Body.Add(new Widget().Sized(Width, TopHeight));
        var window = top.Add(new PictureWindow("wagon-wall", zoom: 0.9f, top: 130).At(0, 0, WindowWidth, TopHeight)).Inside;
        window.Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.7f) }.At(-40, -20, 490, 490));
        window.Add(furniture);
        _icon = window.Add(new Image { KeepShape = true }.At(thing.X, thing.Y, thing.Width, thing.Height));
        _levelTag = window.Add(Pieces.Tag(out _levelTxt).Anchored(0.5f, 0, 100, 44, 0, 50));
        // The effect has no size of its own; it sits at the middle of the treasure, 80% of the way
        // down. For a treasure at Y 100 with a height of 200 that is Y 260.
        _growing = window.Add(new EffectImage().At(thing.Center.X, thing.Y + thing.Height * 0.8f, 0, 0));

        var about = top.Add(Pieces.Row().At(WindowWidth + 18, 0, Width - WindowWidth - 18, TopHeight));
        _nameTxt = about.Add(Pieces.Text(Styles.Heading).Across(22, 56, 24, 24));
        AddCaption("having_it", 88);
        _ownedEffectTxt = about.Add(Pieces.Text(Styles.Name).Across(126, 46, 24, 24));
        about.Add(Pieces.Divider().Across(190, 3, 24, 24));
        AddCaption($"{kind.Table.Name}_in_place", 206);
        _descriptionTxt = about.Add(new ClickableText(Styles.Body).Fill(24, 248, 24, 10));

        _tiles = Body.Add(new Stack { Horizontal = true, Gap = 17, Along = 0.5f }.Sized(Width, 190));

        var buttons = Body.Add(new Stack { Horizontal = true, Gap = Gap, Along = 0.5f }.Sized(Width, ButtonHeight));
        _equipBtn = buttons.Add(new BaseButtonUI(ButtonLook.Secondary).Sized(Narrow, ButtonHeight).Named("equip"));
        _equipBtn.OnClick += Equip;
        _enhanceBtn = buttons.Add(new CostButton(ButtonLook.Primary, "").Sized(Wide, ButtonHeight).Named("enhance"));
        _enhanceBtn.WhileHeld(Enhance);
        // Shares its slot with the enhance button and the widget for treasures not owned. All
        // three have the width Wide, and Reload makes exactly one of them visible.
        _enhanceMaxObj = buttons.Add(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("max")).Sized(Wide, ButtonHeight));
        _enhanceMaxObj.SetInteractable(false);
        _notOwnedObj = buttons.Add(notOwned.Sized(Wide, ButtonHeight));

        void AddCaption(string name, float top) =>
            about.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString(name)).Across(top, 42, 24, 24));
    }

    /// <summary>
    /// The treasure that the buttons act on. Choose is the one place that sets it, and it redraws
    /// at once, so the buttons and the picture agree.
    /// </summary>
    protected int Id { get; private set; }

    public override Task Initialize(object?[] args)
    {
        // Without a type as first argument the window gets no title and no cells, and Reload does
        // not run.
        if (args is not [int type, ..]) return Task.CompletedTask;
        Title = GetLocalizedString(_kind.Table.TypeKey(type));
        foreach (int id in _kind.Table.GetIds(type))
        {
            var cell = _cells[id] = _tiles.Add(new ItemCell().Sized(190, 190).Named($"thing_{id}"));
            cell.OnClick += () => Choose(id);
        }
        int worn = _kind.GetEquipped(type);
        // Prefers the equipped treasure, then the first owned one, then the first of the type.
        // With ids 4, 5 and 6, none equipped and only 5 owned, it chooses 5; with none owned, 4.
        // If nothing is equipped, the type needs at least one id, since First throws on an empty
        // sequence.
        Choose(worn == TreasureKind.None ? _cells.Keys.FirstOrDefault(_kind.IsOwned, _cells.Keys.First()) : worn);
        return Task.CompletedTask;
    }

    void Choose(int id)
    {
        Id = id;
        Reload();
    }

    protected virtual void Reload()
    {
        // All cells are of the same type, so one look at the chosen treasure's place answers for
        // the whole row.
        bool isFree = _kind.GetEquipped(_kind.Table.GetType(Id)) == TreasureKind.None;
        foreach (var (id, cell) in _cells)
        {
            bool isOwned = _kind.IsOwned(id);
            cell.Show(_kind.Table.GetIcon(id), count: isOwned ? GetLocalizedString("lv_x", _kind.GetLevel(id)) : "");
            (cell.IsLocked, cell.IsInUse, cell.IsSelected) = (!isOwned, _kind.IsEquipped(id), id == Id);
            // Marks the owned treasures that could fill the empty place. The chosen one is left
            // out because the equip button carries its mark.
            cell.SetNoti(isOwned && isFree && id != Id);
        }
        var (owned, inPlace, price) = (_kind.IsOwned(Id), _kind.IsEquipped(Id), _kind.GetEnhancePrice(Id));
        _icon.Sprite = _kind.Table.GetIcon(Id).Fine;
        _icon.Tint = owned ? Color.White : Palette.Ink.Fade(0.75f);
        _nameTxt.Text = GetLocalizedString(_kind.Table.NameKey(Id));
        (_levelTag.Visible, _levelTxt.Text) = (owned, GetLocalizedString("lv_x", _kind.GetLevel(Id)));
        _ownedEffectTxt.Text = _kind.GetOwnedStats(Id).GetStatDetailInTextWithColor();
        _descriptionTxt.Show(_kind, Id);

        _notOwnedObj.Visible = !owned;
        _equipBtn.Visible = owned;
        _equipBtn.SetData(GetLocalizedString($"{_kind.Table.Name}_{(inPlace ? "is_in_place" : "put_in_place")}"), !inPlace);
        _equipBtn.SetNoti(isFree);
        (_enhanceBtn.Visible, _enhanceMaxObj.Visible) = (owned && price != null, owned && price == null);
        // A null price means that there is no further level to buy, so an owned treasure shows the
        // "max" button and there is no cost to fill in.
        if (price is not { } cost) return;
        _enhanceBtn.Name = GetLocalizedString("raise_to_level_x", _kind.GetLevel(Id) + 1);
        _enhanceBtn.Show(cost, besideOwned: true);
    }

    void Equip()
    {
        // A refused request leaves before the sound and the redraw, as nothing has changed.
        if (UIService.Refuses(_kind.Equip(Id))) return;
        AudioUtil.PlaySfx(AudioClipName.equip);
        _icon.Punch();
        Reload();
    }

    /// <summary>
    /// Runs repeatedly while the button is held. Reload puts the new level and the next price on
    /// the button before the next step, and the result tells the button whether a level was gained.
    /// </summary>
    bool Enhance()
    {
        if (UIService.Refuses(_kind.Enhance(Id))) return false;
        AudioUtil.PlaySfx(AudioClipName.enhance_stat);
        _growing.Effect.Start("enhance");
        _ownedEffectTxt.Punch(0.1f);
        Reload();
        return true;
    }
}
