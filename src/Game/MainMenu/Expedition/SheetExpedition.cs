using Tutorial;

namespace UI;

/// <summary>The expedition page: a road at dusk, with a house for each feature. Maren says what to do in one of them.</summary>
public sealed class SheetExpedition : RoomFrame, IUpdateRealTime
{
    /// <summary>Position and zoom of each house, from far to near.</summary>
    static readonly (ExpeditionType Place, float X, float Ground, float Zoom)[] s_places =
    [
        (ExpeditionType.zodiac, 812, 540, 0.78f), (ExpeditionType.world_land, 262, 640, 0.9f), (ExpeditionType.tower, 838, 1040, 0.92f),
        (ExpeditionType.alchemy, 236, 1082, 1.04f), (ExpeditionType.mine, 818, 1502, 1.08f),
    ];

    readonly Dictionary<ExpeditionType, HouseUI> _houses = [];
    readonly Widget _maren;
    readonly Bubble _says = new(size: 30, right: 76);
    readonly Image _arrow;
    HouseUI? _next;

    public SheetExpedition() : base("journey")
    {
        foreach (var (place, x, ground, zoom) in s_places)
        {
            if (!MainMenuEntries.Houses.TryGetValue(place, out var house)) continue;
            var stands = _houses[place] = Picture.Add(new HouseUI(place, house, zoom).Named($"{place}"));
            stands.At(x - stands.SizeDelta.X / 2, ground - stands.SizeDelta.Y + 18 * zoom, stands.SizeDelta.X, stands.SizeDelta.Y);
        }
        Stand(Picture, "hero_101", 112, 1582, 0.84f);
        Stand(Picture, "Pet104", 190, 1686, 0.9f);
        _maren = Picture.Add(new Widget().Fill());
        Stand(_maren, "hero_102", 376, 1700, 1.05f);
        _maren.Add(_says.At(552, 1622, 494, 100)).Add(new Button().Fill()).OnClick += () => _next?.Click();
        _arrow = _says.Add(new Image("icons/arrow") { KeepShape = true }.Anchored(1, 0.5f, 48, 48, -46, 4));
    }

    static void Stand(Widget place, string look, float x, float feet, float zoom)
    {
        place.Add(new Image("fx/shadow").At(x - 90 * zoom, feet - 20 * zoom, 180 * zoom, 40 * zoom));
        place.Add(new FigureImage(look) { Zoom = zoom }.StandAt(x, feet));
    }

    /// <summary>Hides Maren while she speaks in a dialogue, or she would be seen twice.</summary>
    protected override void OnUpdate(float seconds) => _maren.IsShown = UIService.Words == null;

    protected override void OnCreated()
    {
        this.Sub(MessageId.unlock_feature_has_new_unlocked, RefreshInSight);
        this.Sub(TutorialMessageId.tutorial_modal_closed, RefreshInSight);
    }

    /// <summary>Refreshes the page whenever it appears, as after a visit to a land, and then every second.</summary>
    protected override void OnEnabled()
    {
        Refresh();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    protected override void OnDisabled() => Singleton.Of<TimeUpdateService>().RemoveUpdateRealTime(this);

    public void UpdateRealTime(float deltaTime) => RefreshInSight();

    public override Task WillEnter(object?[] args)
    {
        const float Step = 0.04f;
        float delay = 0;
        foreach (var house in _houses.Values) house.DropSign(delay += Step);
        return Task.CompletedTask;
    }

    /// <summary>On a hidden page, an unlocked house stays dark, so that it lights up before the player's eyes.</summary>
    void RefreshInSight()
    {
        if (IsEnabled) Refresh();
    }

    void Refresh()
    {
        foreach (var house in _houses.Values) house.Refresh();
        Talk();
    }

    /// <summary>Lets Maren speak of a house with something to do, or else of any unlocked one.</summary>
    void Talk()
    {
        _next = _houses.Values.OrderByDescending(house => house.IsOpen).ThenByDescending(house => house.ComesFirst)
            .ThenByDescending(house => house.IsMarked).FirstOrDefault();
        _says.Visible = _next != null;
        _says.Text = _next?.News ?? "";
        _arrow.Visible = _next?.IsOpen == true;
    }
}

/// <summary>A house with its sign and a fact. A locked house is dark, and a tap shows what unlocks it.</summary>
public sealed class HouseUI : Widget, IFeaturePlace
{
    const float EdgeOfPicture = 26;

    readonly ExpeditionType _place;
    readonly ExpeditionHouse _house;
    readonly BaseButtonUI _picture;
    readonly Widget _signpost;
    readonly Sign _sign;
    readonly Image _icon;
    readonly Label _fact;

    public HouseUI(ExpeditionType place, ExpeditionHouse house, float zoom)
    {
        (_place, _house) = (place, house);
        string drawing = $"places/{house.Feature}";
        var size = Art.Sprite(drawing).Size * zoom;
        this.Sized(size.X, size.Y);
        _picture = Add(new BaseButtonUI(drawing).Fill().Named("enter"));
        _picture.OnClick += Enter;
        _signpost = _picture.Add(new Widget().Fill());
        _sign = _signpost.Add(new Sign(GetLocalizedString($"{house.Feature}")) { Pivot = new(0.5f, 1) }.Tied(0.5f, 0, 0, 16));
        _sign.Object.Add(new Swing());
        _sign.Add(new NotificationObserver(house.Mark));
        var line = _signpost.Add(new Stack { Horizontal = true, Gap = 8, FitWidth = true, Pivot = new(0.5f) });
        line.Anchored(0.5f, 0, 0, 40, 0, -68);
        _icon = line.Add(new Image { KeepShape = true }.Sized(40, 40));
        // A tap on the sign or the fact counts as one on the house.
        _signpost.Add(new Button().Anchored(0.5f, 0, 300, 136, 0, -28)).OnClick += Click;
        _fact = line.Add(new Label(Styles.OnBattle with { Size = 31 }) { FitWidth = true }.Sized(0, 40));
    }

    static UnlockFeatureService Gates => PlayerService.UnlockFeatureService;

    public bool IsOpen => Gates.IsUnlocked(_house.Feature);
    public bool ComesFirst => _house.ComesFirst();
    public bool IsMarked => PlayerService.NotificationService.CheckCanShowNotification(_house.Mark) != ShowNotificationType.none;
    public string News => IsOpen ? _house.News() : Gates.GetUnlockFeatureData(_house.Feature).UnlockLocalizedMessage ?? "";

    public bool Holds(FeatureType feature) => feature == _house.Feature;

    /// <summary>Hangs a long sign a little to the side, to fit into the picture.</summary>
    protected override void OnResized()
    {
        float aside = AnchoredPosition.X - Canvas.Width / 2, room = Math.Max(0, Canvas.Width / 2 - EdgeOfPicture - _sign.SizeDelta.X / 2);
        float back = Math.Clamp(aside, -room, room) - aside;
        _signpost.Fill(back, 0, -back);
    }

    public void Refresh()
    {
        bool wasDark = !_signpost.Visible;
        _signpost.Visible = IsOpen;
        if (!IsOpen) _picture.Tint = Palette.Unlit;
        else if (wasDark) LightUp();
        if (IsOpen) (_icon.Sprite, _fact.Text) = _house.Fact();
    }

    /// <summary>Shows the unlocking: the lights go on, then the sign appears.</summary>
    void LightUp()
    {
        const float Seconds = 0.6f;
        Tween.Run(_picture, "light", Seconds, t => _picture.Tint = Color.Lerp(Palette.Unlit, Color.White, t), realTime: true);
        _signpost.PopIn(Seconds);
    }

    public void DropSign(float delay) => _sign.DropIn(height: 20, seconds: 0.2f, delay, rest: new Vector2(0, 16));

    public void Click() => _picture.Click();

    void Enter()
    {
        if (IsOpen) Open();
        else UIService.ShowToastNotification(News);
    }

    void Open()
    {
        FirebaseButtonClickTracker.LogButtonClick("tower", _place == ExpeditionType.world_land ? "land" : $"{_place}");
        _house.Enter().Forget();
        this.Pub(TutorialMessageId.main_menu_function_opened, _house.Feature);
    }
}
