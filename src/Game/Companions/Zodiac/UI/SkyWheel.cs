/*
 * Draws the sky wheel with its signs, stars and moon, and keeps a tappable field over each sign.
 * Turn is the one source of every position: its setter moves the fields, while OnDraw and PlaceOf
 * compute the stars' places from it through DirectionOf. What the player has found is copied into
 * the SignFields by Show, and drawing reads only that copy. While IsHeld is set, Show does nothing
 * and the wheel does not turn by itself, so an animation can drive Turn and Shadow over the old
 * state.
 */
namespace Zodiac;

/// <summary>
/// The wheel of the sky, which turns slowly about the moon. Signs and stars stay upright on it, and a tap on a field opens its sign.
/// </summary>
public sealed class SkyWheel : Widget
{
    public const float Side = 1080;
    /// <summary>
    /// Distances from the middle of the moon. A field reaches from 372 - 94 = 278 to 466 when its
    /// sign is straight up, so it takes in the middle of the stars at 316 and the symbol at 450.
    /// </summary>
    const float StarsFromMoon = 316, SignsFromMoon = 450, FieldsFromMoon = 372, Field = 188, MoonSide = 300;
    const float SecondsATurn = 600, Darkness = 0.65f;
    static readonly Sprite s_wheel = Art.Sprite("lands/zodiac-wheel"), s_moon = Art.Sprite("zodiac/moon"),
        s_unfound = Art.Sprite("zodiac/star-off"), s_found = Art.Sprite("zodiac/star-on"), s_pinned = Art.Sprite("zodiac/star-gold");

    readonly SignField[] _signs;
    readonly Widget _words;
    readonly Label _number, _ofAll;

    public SkyWheel()
    {
        this.Sized(Side, Side);
        // The index in _signs is also used as the number of the ZodiacType, in PlaceOf and for the
        // shadow. The keys must therefore come in the order of the enum, as
        // ZodiacConfigData.Compute adds them.
        _signs = [.. Sky.Config.Signs.Keys.Select(sign => Add(new SignField(sign).Sized(Field, Field).Named($"{sign}")))];
        _words = Add(new Widget { TakesTouches = false }.Anchored(0.5f, 0.5f, MoonSide, MoonSide));
        _number = _words.Add(Pieces.Text(new TextStyle(66, Weight.Bold, Palette.OnGold), align: Align.Center).Across(88, 80));
        _ofAll = _words.Add(Pieces.Text(Styles.Body with { Color = Palette.OnGold }, align: Align.Center).Across(162, 40));
        // Assigned for the setter's sake, which puts the fields in their places. _signs must exist
        // by then.
        Turn = 0;
        Show();
    }

    static ZodiacService Sky => PlayerService.ZodiacService;

    /// <summary>Angle as a share of a full turn, clockwise.</summary>
    public float Turn
    {
        get;
        set
        {
            // The value is not wrapped here. SkyAnimation passes values above 1 while it spins the
            // wheel.
            field = value;
            for (int i = 0; i < _signs.Length; i++) _signs[i].Place(DirectionOf(i), FieldsFromMoon, SignsFromMoon);
        }
    }

    /// <summary>Whether an animation turns the wheel. New stars are shown when it ends.</summary>
    public bool IsHeld
    {
        get;
        set
        {
            field = value;
            // Does nothing when the hold begins. When it ends, this catches up on the messages
            // that Show ignored meanwhile, so the hold must begin before new stars are granted if
            // they are to stay hidden.
            Show();
        }
    }

    /// <summary>The sign whose creature casts a shadow on the moon, and the shadow's strength, 0 to 1.</summary>
    public (ZodiacType Sign, float Share) Shadow { private get; set; }

    protected override void OnCreated()
    {
        this.Sub<int>(MessageId.zodiac_star_level_change, _ => Show());
        this.Sub<int>(MessageId.zodiac_equip_change, _ => Show());
        // No level is shown here, but ZodiacService.UpdatePlayerCollection sends this message too,
        // and the stars may differ after it.
        this.Sub(MessageId.zodiac_level_change, Show);
    }

    /// <summary>
    /// The badges also depend on the items that the player owns, and the messages above do not tell
    /// of new ones.
    /// </summary>
    protected override void OnEnabled() => Show();

    void Show()
    {
        if (IsHeld) return;
        (_number.Text, _ofAll.Text) = ($"{Sky.NumberOfStars}", GetLocalizedString("of_x_stars", Sky.Config.zodiacStarConfigMap.Count));
        foreach (var sign in _signs) sign.Show();
    }

    protected override void OnUpdate(float seconds)
    {
        // The remainder keeps Turn from 0 to below 1.
        if (!IsHeld) Turn = (Turn + Loop.RealStep / SecondsATurn) % 1;
    }

    Vector2 DirectionOf(int sign)
    {
        // Sine goes to x and cosine to y, so that 0 points up and growing shares run clockwise.
        // With Turn at 0.25, cancer, number 3 of 12, is at 0.5, straight down.
        var (sin, cos) = MathF.SinCos(MathF.Tau * (Turn + (float)sign / _signs.Length));
        return new Vector2(sin, cos);
    }

    /// <summary>Position of a star, from the middle of the moon.</summary>
    public Vector2 PlaceOf(int starId)
    {
        var sign = Sky.Config.zodiacStarConfigMap[starId].zodiacType;
        // A star's index among its sign's stars is also its index in the shape. The result holds
        // only for the present Turn and must agree with DrawSign, or finds would not fall from
        // their stars.
        int place = Array.FindIndex(Sky.Config.Signs[sign], star => star.id == starId);
        return DirectionOf((int)sign) * StarsFromMoon + Sky.Config.Shapes[sign][place];
    }

    protected override void OnDraw(Painter painter, float alpha)
    {
        var (sky, tint) = (Object.World, Color.White.Fade(alpha));
        // Negative, because positive angles run anticlockwise with y upwards. The picture thus
        // turns along with DirectionOf.
        painter.Draw(s_wheel, Matrix3x2.CreateRotation(-MathF.Tau * Turn) * sky, Rect.Around(default, Side, Side), tint);
        painter.Draw(s_moon, sky, Rect.Around(default, MoonSide, MoonSide), tint);
        for (int i = 0; i < _signs.Length; i++) DrawSign(painter, i, alpha);
        // The count of stars gives way to the shadow, which covers the same place on the moon.
        _words.Alpha = 1 - Shadow.Share;
        // The share decides, not the sign: a default Shadow names aries, but with a share of 0.
        if (Shadow.Share > 0)
            painter.Draw(_signs[(int)Shadow.Sign].Creature.White, sky, Rect.Around(default, 236, 192),
                Palette.OnGold.Fade(Darkness * Shadow.Share * alpha));
    }

    void DrawSign(Painter painter, int place, float alpha)
    {
        const float Line = 6, Star = 76, Golden = 84;
        var sign = _signs[place];
        var (middle, shape, line) = (DirectionOf(place) * StarsFromMoon, sign.Shape, sign.Line.Fade(alpha));
        // Joins each star to the one before it, so five stars get four lines and the figure stays
        // open. The lines come first so that the stars cover their ends.
        for (int i = 1; i < shape.Length; i++)
            Constellation.DrawLine(painter, Object.World, middle + shape[i - 1], middle + shape[i], Line, line);
        for (int i = 0; i < shape.Length; i++)
        {
            var star = sign.Stars[i];
            var (sprite, size) = star == null ? (s_unfound, Star) : star.HasItem ? (s_pinned, Golden) : (s_found, Star);
            painter.Draw(sprite, Object.World, Rect.Around(middle + shape[i], size, size), Color.White.Fade(alpha));
        }
    }

    /// <summary>A sign on the wheel: its symbol, and the field that can be tapped.</summary>
    sealed class SignField : Button
    {
        readonly ZodiacType _sign;
        readonly Image _mark;
        readonly Badge _badge;

        public SignField(ZodiacType sign)
        {
            _sign = sign;
            (Shape, Creature) = (Sky.Config.Shapes[sign], Art.Sprite($"lands/{sign}_type"));
            Stars = new PlayerStar?[Shape.Length];
            _mark = Add(new Image($"zodiac/{sign}").Anchored(0.5f, 0.5f, 64, 64));
            _badge = _mark.Add(new Badge("!"));
            // The centre is read at the tap, since the field moves with the wheel.
            OnClick += () =>
            {
                BaseButtonUI.PlayClick();
                UIService.OpenModalAsync(ModalType.modal_zodiac_type, args: [sign, CanvasRect.Center]).Forget();
            };
        }

        public Vector2[] Shape { get; }
        public Sprite Creature { get; }
        public PlayerStar?[] Stars { get; }
        public Color Line { get; private set; }

        public void Show()
        {
            // Both arrays are indexed alike, so a sign needs as many stars as places, which
            // ZodiacConfigData.Check requires.
            for (int i = 0; i < Stars.Length; i++) Stars[i] = Sky.GetPlayerStar(Sky.Config.Signs[_sign][i].id);
            bool isFound = Array.Exists(Stars, star => star != null), isPinned = Array.TrueForAll(Stars, star => star is { HasItem: true });
            // Pinned is tested first, as such a sign is also found. A single star that is missing
            // or has no item leaves the sign at Found.
            Line = isPinned ? Constellation.Pinned : isFound ? Constellation.Found : Constellation.Unfound;
            _mark.Tint = isPinned ? Palette.Accent : Color.White;
            _mark.Alpha = isFound ? 1 : 0.45f;
            _badge.Visible = Sky.CanNotificationInZodiac(_sign);
        }

        public void Place(Vector2 direction, float field, float mark)
        {
            AnchoredPosition = direction * field;
            // The symbol is a child of the field, so it needs only the rest of the distance: 450 -
            // 372 = 78 further out.
            _mark.AnchoredPosition = direction * (mark - field);
        }
    }
}
