/*
 * Shows one item at a time in a panel that grows with its content. Show starts a new item and
 * clears the stat rows and the note of the previous one, so AddStat and SetNote must come after
 * it. Rows are kept in a list and reused, and each change ends in Fit, which sets the height.
 */
namespace Kit;

/// <summary>Describes the chosen item: name and kind, its values and how they would change, and its effect.</summary>
public sealed class DetailPanel : Widget
{
    const float Margin = 24, TextLeft = 236, Line = 46, ValueRight = 730, NoteRoom = 110, Smallest = 234;

    readonly ItemCell _cell = new();
    readonly Label _name, _kind, _note;
    readonly Image _noteIcon;
    readonly Widget _noteRoom;
    readonly List<(Label Name, Label Value, Label Gain)> _stats = [];
    /// <summary>
    /// Number of visible rows. They are the first ones in _stats; those after them are hidden and
    /// wait for reuse.
    /// </summary>
    int _shown;

    public DetailPanel()
    {
        this.Sized(ModalFrame.Width, Smallest);
        Add(Pieces.Row().Fill());
        Add(_cell.At(Margin, Margin, 186, 186));
        _name = Add(Pieces.Text(Styles.Heading).At(TextLeft, 20, 660, 56));
        _kind = Add(Pieces.Text(Styles.Small with { Size = 28 }).At(TextLeft, 74, 660, 40));
        _noteRoom = Add(new Widget { Visible = false });
        (_noteRoom.AnchorMin, _noteRoom.AnchorMax, _noteRoom.SizeDelta) = (new(0, 0), new(1, 0), new(-2 * Margin, NoteRoom));
        // The strip is anchored to the lower edge, so it moves down with it when Fit makes the
        // panel higher.
        _noteRoom.AnchoredPosition = new(0, NoteRoom / 2);
        _noteRoom.Add(Pieces.Divider().Across(0, 3));
        _noteIcon = _noteRoom.Add(new Image { KeepShape = true }.At(0, 18, 48, 48));
        _note = _noteRoom.Add(new Label(Styles.Body) { Wraps = true, Across = Across.Top }.Fill(58, 18));
    }

    public DetailPanel Show(Sprite? icon, RarityEnum rarity, string name, string kind)
    {
        _cell.Show(icon, rarity);
        (_name.Text, _name.Style) = (name, Styles.Rarity(RarityService.GetColor(rarity), 42));
        _kind.Text = kind;
        while (_shown > 0) ShowStat(--_shown, false);
        _noteRoom.Visible = false;
        Fit();
        return this;
    }

    /// <param name="gain">Change of the value. With a minus it is shown as a loss.</param>
    public DetailPanel AddStat(string name, string value, string gain = "")
    {
        // A new row is built only when all existing ones are in use. Its place depends on its
        // index alone, so it stays right when reused.
        if (_shown == _stats.Count)
        {
            float y = 122 + _shown * Line;
            _stats.Add((Add(Pieces.Text(Styles.Body with { Size = 30 }).At(TextLeft, y, 320, Line)),
                Add(Pieces.Text(Styles.Value with { Size = 32 }, align: Align.Right).At(ValueRight - 200, y, 200, Line)),
                Add(Pieces.Text(Styles.Body, align: Align.Right).At(ValueRight + 20, y, 154, Line))));
        }
        var row = _stats[_shown];
        (row.Name.Text, row.Value.Text, row.Gain.Text) = (name, value, gain);
        // Only a leading minus counts as a loss; "5" and "+5" both get the colour of a gain.
        row.Gain.Color = gain.StartsWith('-') ? Palette.Loss : Palette.Gain;
        ShowStat(_shown++, true);
        Fit();
        return this;
    }

    public void SetNote(Sprite icon, string text)
    {
        (_noteIcon.Sprite, _note.Text, _noteRoom.Visible) = (icon, text, true);
        Fit();
    }

    void ShowStat(int place, bool isShown)
    {
        var (name, value, gain) = _stats[place];
        name.Visible = value.Visible = gain.Visible = isShown;
    }

    /// <summary>
    /// Two rows need 140 + 2 * 46 = 232, so the minimum of 234 holds, which is the cell's 186 with
    /// a margin of 24 on both sides. Three rows need 278, and a note makes that 388.
    /// </summary>
    void Fit() => SizeDelta = SizeDelta with { Y = Math.Max(Smallest, 140 + _shown * Line) + (_noteRoom.Visible ? NoteRoom : 0) };
}
