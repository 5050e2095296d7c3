/*
 * Lays out one sign around a common middle: the creature, the lines and a cell for each star.
 * Initialize takes the sign and, if given, the position on the wheel from which it grows, and then
 * selects a star. Select stores the id, informs the panel and calls Show, which repaints the cells
 * from ZodiacService; messages about equipping and star levels call Show too. Lines looks up the
 * player's stars at each draw.
 */
namespace Zodiac;

/// <summary>One sign of the zodiac: its creature in chalk with its stars, above the details of the selected star.</summary>
public sealed class ModalZodiacType : PlaceFrame
{
    const float Nearer = 5.6f, Star = 156, Line = 11, Growing = 0.5f, Creature = 1.163f;
    /// <summary>Middle of the stars in the view.</summary>
    static readonly Vector2 s_middle = new(540, 690);
    /// <summary>Middle of the stars in the creature's drawing.</summary>
    static readonly Vector2 s_drawn = new(430, 352);
    /// <summary>Size of the creature's drawing.</summary>
    static readonly Vector2 s_drawing = new(860, 700);

    readonly Widget _sky;
    readonly Label _gift, _saying;
    readonly Image _mark;
    readonly StarPanel _panel;
    /// <summary>
    /// Cells by star id, filled in Initialize and repainted in Show.
    /// </summary>
    readonly Dictionary<int, ItemCell> _stars = [];
    ZodiacType _sign;
    /// <summary>
    /// Canvas position of the sign's field on the wheel. Null if the caller gave none, and then the
    /// sign grows in place.
    /// </summary>
    Vector2? _field;
    int _selectingStarId;

    public ModalZodiacType() : base("", "zodiac", clothTop: 1242)
    {
        AddHelp(() => UIService.OpenModalAsync(ModalType.modal_zodiac_instruction).Forget());
        var gift = Picture.Add(new Stack { Horizontal = true, Gap = 12, Along = 0.5f }.At(40, 108, 1000, 56));
        _mark = gift.Add(new Image().Sized(48, 48));
        _gift = gift.Add(new Label(Styles.OnBattle with { Size = 30 }) { FitWidth = true }.Sized(0, 56));
        // With no size of its own, this widget is a mere origin: its children's offsets count from
        // the middle of the stars, and scaling it in Grow spreads them from that point.
        _sky = Picture.Add(new Widget().At(s_middle.X, s_middle.Y, 0, 0));
        var quiet = Styles.OnBattle with { Size = 29, Color = Palette.Quiet };
        _saying = Picture.Add(Pieces.Text(quiet, align: Align.Center).At(40, 1172, 1000, 44));
        _panel = Cloth.Add(new StarPanel().Fill());
    }

    static ZodiacService Sky => PlayerService.ZodiacService;

    protected override void OnCreated()
    {
        this.Sub<int>(MessageId.zodiac_equip_change, _ => Show());
        this.Sub<int>(MessageId.zodiac_star_level_change, _ => Show());
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [ZodiacType sign, ..]) _sign = sign;
        if (args is [_, Vector2 field, ..]) _field = field;
        var name = new Sign(GetLocalizedString($"{_sign}"), 68, 372);
        Add(name.Tied(0.5f, 1, 0, -60));
        _mark.Sprite = Art.Sprite($"zodiac/{_sign}");
        _saying.Text = GetLocalizedString($"{_sign}_info");
        // Moves the drawing so that its stars' middle falls on the origin. The drawing's middle is
        // (430, 350) and the stars' is (430, 352), so the offset is (0, -2) times 1.163, about (0,
        // -2.3). Y is negated below because anchored positions count upwards.
        var (size, place) = (s_drawing * Creature, (s_drawing / 2 - s_drawn) * Creature);
        _sky.Add(new Image($"lands/{_sign}_type").Anchored(0.5f, 0.5f, size.X, size.Y, place.X, -place.Y));
        // Added after the creature and before the cells, so that the lines lie between them.
        _sky.Add(new Lines(this).Fill());
        // Pairs stars and points by their order, so both lists must run in the same order; a
        // surplus in either gets no cell.
        foreach (var (star, at) in Sky.Config.Signs[_sign].Zip(Sky.Config.Shapes[_sign]))
        {
            var cell = _stars[star.id] = _sky.Add(new ItemCell().Named($"star_{star.id}"));
            cell.Anchored(0.5f, 0.5f, Star, Star, at.X * Nearer, at.Y * Nearer);
            cell.Add(Pieces.Text(Styles.OnBattle with { Size = 29 }, GetLocalizedString(ZodiacConfigData.NameKey(star.id)), Align.Center)
                .Anchored(0.5f, 0, 300, 44, 0, -26));
            cell.OnClick += () => Select(star.id);
        }
        // Prefers the first star with something to notify and falls back on the first of the sign,
        // so a sign needs at least one star.
        var first = Sky.Config.Signs[_sign].FirstOrDefault(star => Sky.CanNotificationInStar(star.id)) ?? Sky.Config.Signs[_sign][0];
        Select(first.id);
        Grow();
        return Task.CompletedTask;
    }

    /// <summary>Lets the sign grow out of its field on the wheel.</summary>
    void Grow()
    {
        // The resting position is read before the sky is moved. Setting the canvas position
        // changes the anchored one, which is then read back as the start, so both ends are in the
        // same coordinates.
        var rest = _sky.AnchoredPosition;
        if (_field is { } field) _sky.CanvasPosition = field;
        var from = _sky.AnchoredPosition;
        // BackOut runs slightly past 1 before it settles, so the sign swells a little beyond its
        // full size and place.
        Tween.Run(_sky, "grow", Growing, t =>
        {
            _sky.Object.Scale = new Vector2(t);
            _sky.AnchoredPosition = Vector2.Lerp(from, rest, t);
        }, Ease.BackOut, realTime: true);
    }

    void Select(int starId)
    {
        // Stored before Show, which compares it with each cell's id to mark the selection.
        _selectingStarId = starId;
        _panel.Select(starId);
        Show();
    }

    void Show()
    {
        var (isUnlocked, buff) = Sky.IsZodiacTypeUnlockBuff(_sign);
        // The sign's gift is named even while it is locked; only the colour tells whether it is in
        // effect.
        _gift.Text = GetLocalizedString("all_stars_found", buff.GetShortDescription());
        _gift.Color = isUnlocked ? Palette.Accent : Palette.Quiet;
        foreach (var (id, cell) in _stars)
        {
            var (star, found) = (Sky.Config.zodiacStarConfigMap[id], Sky.GetPlayerStar(id));
            // Three cases: a lock for a star not found, the item's icon for one that holds an
            // item, and a plus for a found star with a free place.
            var icon = found == null ? Art.Sprite("icons/lock")
                : found.HasItem ? LoadSpriteService.LoadIcon(star.ItemType, found.EquippedItemId) : Art.Sprite("icons/plus");
            cell.Show(icon, star.starRarity, found == null ? "" : GetLocalizedString("lv_x", found.Level));
            cell.Tint = found == null ? Palette.Unlit : Color.White;
            cell.IsSelected = id == _selectingStarId;
            cell.SetNoti(Sky.CanNotificationInStar(id));
        }
    }

    /// <summary>Colour of the line from a star to the next.</summary>
    Color ColorAfter(int starId) => Sky.GetPlayerStar(starId) is not { } star ? Constellation.Unfound
        : star.HasItem && Sky.GetPlayerStar(starId + 1) != null ? Constellation.Pinned : Constellation.Found;

    sealed class Lines(ModalZodiacType page) : Widget
    {
        protected override void OnDraw(Painter painter, float alpha)
        {
            var (stars, shape) = (Sky.Config.Signs[page._sign], Sky.Config.Shapes[page._sign]);
            // Joins each point to the one before it, so five points give four lines, with the
            // colour taken from the star at the start. ColorAfter looks for the next star at id +
            // 1, so a sign's ids must be consecutive in the order of its shape. Points are scaled
            // by Nearer as the cells are, so the ends meet the stars.
            for (int i = 1; i < shape.Length; i++)
                Constellation.DrawLine(painter, Object.World, shape[i - 1] * Nearer, shape[i] * Nearer, Line,
                    page.ColorAfter(stars[i - 1].id).Fade(alpha));
        }
    }
}
