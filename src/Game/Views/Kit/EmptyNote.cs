namespace Kit;

/// <summary>Shown in place of an empty list: the silhouette of an item that could be there, and one line of text.</summary>
public sealed class EmptyNote : Widget
{
    public EmptyNote(Sprite icon, string text)
    {
        this.Sized(ModalFrame.Width, 320);
        Add(new Image(icon) { KeepShape = true, Tint = Palette.Ink.Fade(0.75f) }.Anchored(0.5f, 1, 190, 190, 0, -110));
        Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, text, Align.Center).Anchored(0.5f, 0, 820, 44, 0, 62));
    }
}
