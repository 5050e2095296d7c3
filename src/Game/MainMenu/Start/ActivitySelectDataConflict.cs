using Campaign;

namespace UI;

/// <summary>
/// The choice between the journey of this device and that of the cloud, shown as a fork in the road. The further a journey has gone, the more lamps
/// are lit. The argument is a callback that gets true for the device's journey.
/// </summary>
public sealed class ActivitySelectDataConflict : Activity
{
    const float ClothTop = 1214, Middle = Canvas.Width / 2, Leaving = 0.8f, FarAway = 0.45f;

    /// <summary>Position and size of the lamps beside the left way, the nearest first.</summary>
    static readonly (float X, float Y, float Size)[] s_lamps = [(118, 1030, 0.76f), (46, 850, 0.61f), (149, 720, 0.47f), (250, 661, 0.36f)];
    static readonly Vector2 s_start = new(Middle, 1168), s_end = new(340, 760);
    static readonly Color s_warmth = Color.Parse("#FFD98A").Fade(0.7f);

    readonly Scenery _fork = new("fork", ClothTop);
    readonly Widget _walker = new();
    readonly FigureImage _wick = new("hero_101") { Zoom = 0.9f };
    readonly List<Widget> _localLights = [], _cloudLights = [];
    Action<bool>? _finishAction;
    bool _isChosen;

    public ActivitySelectDataConflict()
    {
        Add(_fork);
        var road = _fork.Picture;
        road.Add(Pieces.Title(out _, GetLocalizedString("two_journeys")).At(230, 46, 620, 104));
        road.Add(Pieces.Text(Styles.OnBattle with { Size = 40 }, GetLocalizedString("which_journey"), Align.Center).At(90, 168, 900, 64));
    }

    public override bool IsOpaque => true;

    // The services load their records first, on the same message.
    protected override void OnCreated() => this.Sub<bool>(MessageId.select_snapshot_finish, OnSelectSnapshotFinish, MessagePriority.LOWEST);

    public override Task Initialize(object?[] args)
    {
        _finishAction = (Action<bool>?)args.FirstOrDefault();
        int local = CampaignHelper.GetOrder(SelectDataElement.StageOf(isLocal: true)), cloud = CampaignHelper.GetOrder(SelectDataElement.StageOf(isLocal: false));
        AddLamps(_localLights, local, cloud, isLocal: true);
        AddLamps(_cloudLights, cloud, local, isLocal: false);
        AddSignpost();
        _walker.Add(Pieces.Glow(40, -110, 420, s_warmth));
        _walker.Add(new Image("fx/shadow").At(-95, -22, 190, 44));
        _walker.Add(_wick.StandAt(0, 0));
        _fork.Picture.Add(_walker.At(s_start.X, s_start.Y, 0, 0));
        // At the same stage, the journey that was saved last has the player's latest purchases.
        bool isLocalInLight = (local, SelectDataElement.TimeOf(isLocal: true)).CompareTo((cloud, SelectDataElement.TimeOf(isLocal: false))) >= 0;
        AddSide(isLocal: true, isLocalInLight);
        AddSide(isLocal: false, !isLocalInLight);
        return Task.CompletedTask;
    }

    /// <summary>Adds the lamps of a way. All are lit for the journey that has gone further, and a share for the other one.</summary>
    void AddLamps(List<Widget> lights, int reached, int other, bool isLocal)
    {
        int lit = (int)MathF.Ceiling((float)s_lamps.Length * reached / Math.Max(reached, other));
        for (int i = s_lamps.Length - 1; i >= 0; i--)
        {
            var (x, y, size) = s_lamps[i];
            if (!isLocal) x = Canvas.Width - x;
            var (width, height) = (240 * size, 480 * size);
            var place = _fork.Picture.Add(new Widget().At(x - width / 2, y - height, width, height));
            place.Add(new Image("calendar/lamp-off").Fill());
            if (i >= lit) continue;
            var light = place.Add(new Widget().Fill());
            light.Add(Pieces.Glow(width / 2, height * 0.17f, 640 * size, s_warmth));
            light.Add(new Image("calendar/lamp-on").Fill());
            lights.Add(light);
        }
    }

    void AddSignpost()
    {
        var post = _fork.Picture.Add(new Image("account/signpost").At(330, 470, 420, 560));
        post.Add(Pieces.Text(Styles.OnBattle with { Size = 34 }, GetLocalizedString("here"), Align.Center).At(70, 100, 190, 84));
        post.Add(Pieces.Text(Styles.OnBattle with { Size = 34 }, GetLocalizedString("cloud"), Align.Center).At(160, 230, 190, 84));
    }

    void AddSide(bool isLocal, bool isInLight)
    {
        const float Margin = 24, Top = 34, ButtonTop = 532, ButtonHeight = 122;
        float left = isLocal ? Margin : Canvas.Width - Margin - SelectDataElement.Width;
        _fork.Cloth.Add(new SelectDataElement(isLocal, isInLight).At(left, Top, SelectDataElement.Width, SelectDataElement.Height));
        var selectBtn = _fork.Cloth.Add(new BaseButtonUI(isInLight ? ButtonLook.Primary : ButtonLook.Secondary, GetLocalizedString("go_on"))
            .At(left, ButtonTop, SelectDataElement.Width, ButtonHeight).Named(isLocal ? "device" : "cloud"));
        selectBtn.OnClick += () => UIService.OpenModalPopupConfirm(() => Choose(isLocal),
            GetLocalizedString("confirm_select_data", GetLocalizedString(isLocal ? "device" : "cloud")),
            layerModal: UiConstant.MODAL_PREVIEW, isForGood: true).Forget();
    }

    void Choose(bool isLocal)
    {
        // A quick tap may have asked the question a second time.
        if (_isChosen) return;
        _isChosen = true;
        Singleton.Of<PlayerSaveLoadService>().SelectSnapshotAndSave(isLocal, needReload: true, onFinish: null);
    }

    /// <summary>Wick walks off along the chosen way, and the lamps of the other one go out.</summary>
    void OnSelectSnapshotFinish(bool isLocal)
    {
        // This widget catches all further taps.
        Add(new Widget { IsTouchTarget = true }.Fill());
        _wick.FacesLeft = isLocal;
        _wick.Puppet.Play("run", loop: true);
        var end = isLocal ? s_end : s_end with { X = Canvas.Width - s_end.X };
        Tween.Run(this, "leave", Leaving, t =>
        {
            var place = Vector2.Lerp(s_start, end, t);
            _walker.At(place.X, place.Y, 0, 0);
            _walker.Object.Scale = new Vector2(1 + (FarAway - 1) * t);
            foreach (var light in isLocal ? _cloudLights : _localLights) light.Alpha = 1 - t;
        }, Ease.Linear, realTime: true).Then(() =>
        {
            UIService.CloseActivityAsync(this).Forget();
            _finishAction?.Invoke(isLocal);
        });
    }
}
