namespace Gacha;

/// <summary>
/// A summon lantern, which hangs from the ceiling of the market. The chosen one hangs large in the middle, the others at the sides.
/// </summary>
public sealed class SummonLantern : Button
{
    const float Beam = 236, Moving = 0.35f, Shape = 460 / 320f;
    const float Drop = 30, Falling = 0.1f, Flaring = 0.12f;
    /// <summary>Places of the lanterns: in the middle, at the right, at the left.</summary>
    static readonly (float X, float Top, float Width)[] s_places = [(540, 330, 420), (960, 424, 216), (120, 424, 216)];

    readonly Image _chain, _picture, _flare;
    readonly Widget _hanging, _caption;
    readonly UIUnlockFeature _lock;
    readonly Label _level;
    readonly Bar _progress;
    readonly Badge _waiting;
    (float X, float Top, float Width) _place;

    public SummonLantern(GachaKind kind, int place)
    {
        Kind = kind;
        this.Named($"{kind.Type}");
        _hanging = Add(new Widget { Pivot = new(0.5f, 1) }.Fill());
        _hanging.Object.Add(new Swing());
        _chain = _hanging.Add(new Image("summon/chain"));
        _picture = _hanging.Add(new Image(PictureOf(kind)));
        _flare = _picture.Add(new Image(PictureOf(kind).White) { Alpha = 0 }.Fill());
        _lock = _picture.Add(new UIUnlockFeature(kind.Gate, shape: PictureOf(kind).Name));
        _waiting = _picture.Add(new Badge { Visible = false }.Tied(0.88f, 0.84f));
        _caption = Add(new Widget().Anchored(0.5f, 0, 200, 80, 0, -50));
        _caption.Add(Pieces.Text(Styles.OnBattle, GetLocalizedString($"{kind.Gate}"), Align.Center).Across(0, 42));
        _progress = _caption.Add(new Bar(Palette.Experience).At(30, 48, 164, 28));
        _caption.Add(Pieces.Tag(out _level).At(0, 44, 56, 38));
        Place = place;
        Hang(s_places[place]);
        _caption.Alpha = place == 0 ? 0 : 1;
    }

    public GachaKind Kind { get; }
    /// <summary>Index of the place. 0 is the middle.</summary>
    public int Place { get; private set; }
    /// <summary>At the sides, quick further taps are ignored: they are meant for the lantern that was there before.</summary>
    public override Stake Stake => Place > 0 ? Stake.Much : Stake.None;

    public static Sprite PictureOf(GachaKind kind) => Art.Sprite($"summon/{kind.Type}");

    /// <summary>Passes taps on the chain to the lock, which covers only the picture.</summary>
    public override void Click()
    {
        if (_lock.IsClosed) _lock.Click();
        else base.Click();
    }

    public void Reload()
    {
        var summons = PlayerService.GachaService;
        int level = summons.GetLevelGacha(summons.GetNumberOfGacha(Kind.Type), out int beyond);
        _level.Text = $"{level}";
        _progress.Amount = summons.IsMaxLevel(level) ? 1 : (float)beyond / summons.GetGachaLevelUpRequire(level);
        // The lantern in the middle needs no badge, since the button below it shows the advertisements.
        _waiting.Visible = Place > 0 && Kind.IsOpen && FeatureLinks.HasFilms() && summons.FilmsOf(Kind.Type).CanWatch;
        _waiting.Text = $"{summons.FilmsOf(Kind.Type).Left}";
    }

    public void MoveTo(int place)
    {
        Place = place;
        var (from, to) = (_place, s_places[place]);
        float shown = _caption.Alpha;
        Tween.Run(this, "hang", Moving, t =>
        {
            Hang((Mix(from.X, to.X, t), Mix(from.Top, to.Top, t), Mix(from.Width, to.Width, t)));
            _caption.Alpha = Mix(shown, place == 0 ? 0 : 1, t);
        }, Ease.QuadInOut, realTime: true);
    }

    /// <summary>Lets the lantern drop a little and flare up, just before the items come out.</summary>
    public async Task Burst()
    {
        var rest = s_places[0];
        await Tween.Run(this, "hang", Falling, t => Hang(rest with { Top = rest.Top + Drop * t }), Ease.QuadIn, realTime: true).Done();
        await Tween.Run(this, "flare", Flaring, t => _flare.Alpha = t, realTime: true).Done();
    }

    /// <summary>Shows the lantern again after the summon.</summary>
    public void ComeBack()
    {
        (IsShown, _flare.Alpha) = (true, 0);
        Hang(s_places[0]);
        this.Punch(0.08f);
    }

    void Hang((float X, float Top, float Width) place)
    {
        _place = place;
        float chain = place.Top - Beam, height = place.Width * Shape;
        this.At(place.X - place.Width / 2, Beam, place.Width, chain + height);
        _chain.At(place.Width / 2 - 8, 0, 16, chain + height * 0.05f);
        _picture.At(0, chain, place.Width, height);
    }

    static float Mix(float from, float to, float share) => from + (to - from) * share;
}
