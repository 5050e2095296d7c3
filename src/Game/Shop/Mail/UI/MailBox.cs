/*
 * Animates between two states, full and empty. Show sets the caption and passes on whether there
 * are letters; Fill can also be called alone and leaves the caption as it is. A single tween turns
 * the flag and moves the walker, so both always agree.
 */
namespace Mail;

/// <summary>Picture of the letter box. While there are letters in it, its flag is up and the hero Tally stands beside it.</summary>
sealed class MailBox : Widget
{
    const float Height = 290, BoxSide = 176, TallyX = 640, Away = 1100, Feet = 266, Walking = 0.8f, FlagDown = -110;
    /// <summary>
    /// The flag turns about this point, given as fractions of its width and height.
    /// </summary>
    static readonly Vector2 s_screw = new(70 / 96f, 57 / 96f);
    static readonly Color s_warmth = Palette.Lamplight.Fade(0.5f);

    readonly Label _count;
    readonly Image _flag;
    readonly Widget _walker;
    readonly FigureImage _tally = new("hero_105") { Zoom = 0.8f };
    /// <summary>
    /// Null until the first Fill, which therefore sets the scene without a walk.
    /// </summary>
    bool? _isFull;

    public MailBox()
    {
        this.Sized(ModalFrame.Width, Height);
        var road = Add(new PictureWindow("bg11", zoom: 0.7f, top: 392).Fill()).Inside;
        var box = road.Add(new Image("mail/box").At(300, 96, BoxSide, BoxSide));
        _flag = box.Add(new Image("mail/flag") { Pivot = s_screw }.At(0, 0, BoxSide, BoxSide));
        // Has no size of its own. It carries the glow, the shadow and Tally, so that moving it
        // moves them together.
        _walker = road.Add(new Widget());
        _walker.Add(new Image("fx/glow") { Tint = s_warmth }.Anchored(0.5f, 0, 420, 420, -70, 170));
        _walker.Add(new Image("fx/shadow").Anchored(0.5f, 0, 170, 40, 0, 2));
        _walker.Add(_tally.StandOnEdge(0.5f));
        _count = Add(Pieces.Text(Styles.OnBattle with { Size = 40 }).At(26, 18, 500, 52));
    }

    public void Show(int letters)
    {
        _count.Text = letters == 0 ? "" : GetLocalizedString(letters == 1 ? "one_letter" : "x_letters", letters);
        Fill(letters > 0);
    }

    public void Fill(bool isFull)
    {
        // Repeated calls with the same state don't restart the walk.
        if (isFull == _isFull) return;
        // Must be read before _isFull is overwritten below.
        float seconds = _isFull == null ? 0 : Walking;
        _isFull = isFull;
        _tally.FacesLeft = isFull;
        _tally.Puppet.Play("run", loop: true);
        Tween.Run(this, "walk", seconds, t =>
        {
            // Runs from 1 to 0 when letters arrive and back when the box empties. At 0.75 the flag
            // is at -82.5 degrees and the walker at x = 985.
            float gone = isFull ? 1 - t : t;
            _flag.Object.Rotation = FlagDown * gone;
            _walker.At(TallyX + (Away - TallyX) * gone, Feet, 0, 0);
        }, Ease.Linear, realTime: true).Then(() => _tally.Puppet.Play("idle", loop: true));
    }
}
