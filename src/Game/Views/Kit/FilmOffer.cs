namespace Kit;

/// <summary>A modal that offers a reward for an advertisement.</summary>
public abstract class FilmOffer(string title) : ModalFrame(title)
{
    AdsButtonUI? _film;

    public override void DidPushEnter(object?[] args)
    {
        base.DidPushEnter(args);
        if (_film != null) TutorialHand.MoveToNext(_film);
    }

    /// <param name="land">Name of a drawing in art/lands.</param>
    /// <param name="top">Height of the drawing's upper part that is not shown.</param>
    protected PictureWindow AddPicture(string land, float top, float height) =>
        Body.Add(new PictureWindow(land, top: top).Sized(Width, height));

    /// <param name="brings">Text of the button: what the advertisement brings.</param>
    protected void AddFilm(string line, string brings, Action watch)
    {
        Body.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, line, Align.Center).Sized(Width, 40));
        _film = new AdsButtonUI(brings).Named("watch");
        _film.OnClick += watch;
        AddButtons((_film, 1));
    }
}
