/*
 * Shows one item and acts on it through a CollectibleKind, which answers for ownership, levels,
 * copies and places. The constructor creates the buttons once; Initialize stores the id and fills
 * the summary, then Reload sets the numbers and decides which buttons appear. Reload runs again on
 * the messages subscribed in OnCreated, so the click handlers don't refresh the texts themselves.
 * They pass the id to the kind or its places, then either close the modal or play effects in it.
 */
namespace Collectibles;

/// <summary>Details of an item, and buttons to equip, improve or fuse it. Each kind adds its own details to <see cref="About"/>.</summary>
public abstract class ModalCollectible : ModalFrame
{
    /// <summary>
    /// A narrow button, the gap and a wide button add up to Width, so the row holds one of each.
    /// </summary>
    const float ButtonHeight = 110, ButtonGap = 24, Narrow = 380, Wide = Width - Narrow - ButtonGap;

    readonly CollectibleKind _kind;
    readonly DetailPanel _summary;
    readonly EffectImage _growing;
    readonly ProcessLevelDetailUI _levelDetailUI;
    readonly Label _ownedEffectTxt;
    readonly Stack _buttons;
    readonly BaseButtonUI _equipBtn, _removeBtn, _enhanceBtn, _fuseBtn;
    readonly Widget _notOwnedObj;

    /// <param name="isPreview">Whether the buttons are left out.</param>
    protected ModalCollectible(CollectibleKind kind, bool isPreview = false) : base(GetLocalizedString($"resource_type_{kind.Table.Type}"))
    {
        _kind = kind;
        _summary = Body.Add(new DetailPanel());
        _growing = _summary.Add(new EffectImage().At(117, 140, 0, 0));
        _levelDetailUI = _summary.Add(new ProcessLevelDetailUI().At(236, 142, 664, 52));
        About = Body.Add(new Stack { Gap = Body.Gap, FitHeight = true }.Sized(Width, 0));
        _ownedEffectTxt = AddRow(Body, "owned_effect");

        // A preview hides the whole row, so Reload can switch the single buttons without knowing
        // about previews.
        _buttons = Body.Add(new Stack { Horizontal = true, Gap = ButtonGap, Along = 0.5f, Visible = !isPreview }.Sized(Width, ButtonHeight));
        _equipBtn = AddButton(ButtonLook.Secondary, kind.Places.EquipText, Narrow, Equip).Named("equip");
        _removeBtn = AddButton(ButtonLook.Secondary, "leave_here", Narrow, Remove);
        _enhanceBtn = AddButton(ButtonLook.Primary, "enhance", Wide, Enhance);
        _fuseBtn = AddButton(ButtonLook.Primary, "fuse", Wide, Fuse);
        _notOwnedObj = _buttons.Add(new Stack { Horizontal = true, Gap = 12, FitWidth = true }.Sized(0, ButtonHeight));
        _notOwnedObj.Add(new Image("icons/lock").Sized(64, 64));
        _notOwnedObj.Add(new Label(Styles.Name with { Color = Palette.Quiet }, GetLocalizedString("unowned")) { FitWidth = true }
            .Sized(0, 64));
    }

    protected int Id { get; private set; }

    /// <summary>Column for a kind's own details, below the summary.</summary>
    protected Stack About { get; }

    /// <summary>Text beside the rarity.</summary>
    protected virtual string Note => "";

    /// <summary>Adds a row with a name, and returns the label for its value.</summary>
    protected static Label AddRow(Widget place, string name)
    {
        var row = place.Add(Pieces.Row().Sized(Width, 72));
        row.Add(Pieces.Text(Styles.Small with { Size = 28 }, GetLocalizedString(name)).Fill(24, 0, 400, 2));
        return row.Add(Pieces.Text(Styles.Name, align: Align.Right).Fill(540, 0, 24, 2));
    }

    BaseButtonUI AddButton(ButtonLook look, string name, float width, Action click)
    {
        var button = _buttons.Add(new BaseButtonUI(look, GetLocalizedString(name)).Sized(width, ButtonHeight).Named(name));
        button.OnClick += click;
        return button;
    }

    protected override void OnCreated()
    {
        // New copies change the progress shown and can decide whether the item may be enhanced, so
        // they cause a reload besides the kind's own changes.
        foreach (var change in _kind.Changes.Append(MessageId.copies_earned)) this.Sub(change, Reload);
    }

    public override Task Initialize(object?[] args)
    {
        // Id must be set before Note is read, as an override may depend on it. If the first
        // argument is not an int, the previous Id stays, which is 0 at first.
        if (args is [int id, ..]) Id = id;
        var (rarity, note) = (_kind.Table.GetRarity(Id), Note);
        _summary.Show(_kind.Table.GetIcon(Id), rarity, GetLocalizedString(_kind.Table.NameKey(Id)),
            GetLocalizedString($"{rarity}") + (note.Length > 0 ? $"  ·  {note}" : ""));
        Reload();
        return Task.CompletedTask;
    }

    /// <summary>Called when the modal opens, and after each change to items of this kind.</summary>
    protected virtual void Reload()
    {
        var (isOwned, isTaken) = (_kind.IsOwned(Id), _kind.Places.Has(Id));
        _levelDetailUI.SetData(_kind.GetLevel(Id), _kind.GetCopies(Id), _kind.GetCopiesNeeded(Id), _kind.IsMaxLevel(Id));
        _ownedEffectTxt.Text = _kind.GetOwnedStats(Id).GetStatDetailInTextWithColor();
        _notOwnedObj.Visible = !isOwned;
        // Equip needs an item that isn't in a place, remove one that is, so the two never share
        // the row. For a kind without a choice of places, an equipped item shows neither.
        _equipBtn.Visible = isOwned && !isTaken;
        _removeBtn.Visible = isTaken && _kind.Places.Placing != null;
        _enhanceBtn.Visible = isOwned && !_kind.IsMaxLevel(Id);
        _enhanceBtn.SetInteractable(_kind.CanEnhance(Id));
        _fuseBtn.Visible = _kind.CanFuse(Id);
    }

    /// <summary>
    /// Without a choice of places, the item goes to place 1. Otherwise the player chooses a place
    /// if this is the only open modal; if not, a quick equip is tried first.
    /// </summary>
    void Equip()
    {
        var places = _kind.Places;
        if (places.Placing is not { } placing) places.Equip(Id, 1);
        else if (UIService.GetModalCountActive() == 1)
        {
            // Closes without animation before the message makes the page show its board. Nothing
            // is equipped yet, so the sound is left to PlacingBoard.
            UIService.CloseModal(this, playAnimation: false);
            this.Pub(placing.Begin, Id);
            return;
        }
        // Another modal hides the page on which a place is chosen.
        else if (!places.TryQuickEquip(Id).IsSuccess)
        {
            PlayerService.DirectionService.GotoFeature(placing.Page, Id);
            return;
        }
        AudioUtil.PlaySfx(AudioClipName.equip);
        Close();
    }

    void Remove()
    {
        _kind.Places.UnEquip(Id);
        Close();
    }

    void Enhance()
    {
        // A refused attempt ends here, so effects and sound play only after a success.
        if (UIService.Refuses(_kind.Enhance(Id))) return;
        _growing.Effect.Start("enhance");
        _ownedEffectTxt.Punch(0.1f);
        _levelDetailUI.Punch(0.06f);
        AudioUtil.PlaySfx(ConstantAudio.SFX_UPGRADE);
    }

    void Fuse()
    {
        var result = _kind.Fuse(Id);
        // Reward is read only after this check, because it relies on a successful result.
        if (UIService.Refuses(result)) return;
        UIService.CloseModal(this, playAnimation: false);
        UIService.ShowFuseEnhanceModal(new List<ResourceItem> { result.Reward! }, false);
    }
}
