namespace Kit;

/// <summary>
/// A button that leads to a place: its picture, name and a short note, and a figure that leans out of the picture. Below the note there is room for
/// a countdown or a button.
/// </summary>
public sealed class PictureRow : BaseButtonUI
{
    const float Height = 276, IconSize = 48;

    readonly PictureWindow _window;
    readonly Label _name, _note;
    Image? _lock;
    Label? _opens;

    public PictureRow(string land, string name, string note = "") : this(Art.Sprite($"lands/{land}"), name, note) { }

    public PictureRow(Sprite picture, string name, string note = "") : base("ui/row")
    {
        FillsColumn = true;
        this.Sized(ModalFrame.Width, Height);
        _window = Add(new PictureWindow(picture).Fill());
        _name = Add(Pieces.Text(Styles.OnBattle with { Size = 38 }, name).At(30, 18, 560, 52));
        _note = Add(Pieces.Text(Styles.OnBattleSmall with { Color = Palette.Accent }, note).At(30, 68, 560, 36));
    }

    public string Note { set => _note.Text = value; }

    /// <summary>Icon before the name, for the reward that the place offers.</summary>
    public Sprite Icon
    {
        set
        {
            Add(new Image(value) { KeepShape = true }.At(30, 20, IconSize, IconSize));
            _name.At(30 + IconSize + 14, 18, 560, 52);
        }
    }

    /// <summary>Adds the figure that leans out of the picture.</summary>
    public FigureImage AddInhabitant(string look, float zoom, float fromRight = 220) =>
        _window.AddBefore(new FigureImage(look) { Zoom = zoom, FacesLeft = true }.StandOnEdge(1, -fromRight, 19));

    /// <summary>Adds a widget in the lower left corner.</summary>
    public T AddBelow<T>(T widget) where T : Widget => Add(widget.Tied(0, 0, 26 + widget.SizeDelta.X / 2, 24 + widget.SizeDelta.Y / 2));

    /// <summary>Whether the picture is darkened, since there is nothing to do in the place now.</summary>
    public bool IsDark { set => _window.IsDark = value; }

    /// <summary>Text that says what unlocks the place; null once it is unlocked.</summary>
    public string? Lock
    {
        set
        {
            if (value == null && _lock == null) return;
            _lock ??= AddBelow(new Image("icons/lock") { KeepShape = true }.Sized(64, 64));
            _opens ??= Add(Pieces.Text(Styles.OnBattleSmall).Anchored(0, 0, 600, 40, 404, 56));
            _lock.Visible = value != null;
            _opens.Text = value ?? "";
        }
    }
}
