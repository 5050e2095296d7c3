namespace UnlockFeature;

/// <summary>A feature has opened: its lock springs, and a trail of light shows where it lives. A tap sends it there.</summary>
public sealed class ModalOnUnlockFeature : StageFrame
{
    const float ThingY = 640, ThingSize = 472, Shaking = 0.3f, Dropping = 0.25f, Flight = 0.4f;
    const int Sparks = 6;
    static readonly Color s_dark = Palette.Ink.Fade(0.75f);

    readonly Button _anywhere = new() { Interactable = false };
    readonly Image _thing, _lock;
    readonly Sign _sign = new("", 116, 500);
    readonly Label _line = Pieces.Text(Styles.OnBattle with { Size = 40 }, align: Align.Center);
    FeatureType _feature;
    Widget? _home;

    public ModalOnUnlockFeature() : base(Palette.Accent, ThingY)
    {
        Light.Visible = _line.Visible = _sign.Visible = false;
        _thing = Stage.Add(new Image { KeepShape = true, Tint = s_dark }.Anchored(0.5f, 1, ThingSize, ThingSize, 0, -ThingY));
        _lock = Stage.Add(new Image("icons/lock") { KeepShape = true }.Anchored(0.5f, 1, 190, 190, 0, -ThingY));
        Stage.Add(_sign.Tied(0.5f, 1, 0, -998));
        Stage.Add(_line.Anchored(0.5f, 1, 1000, 60, 0, -1132));
        Add(_anywhere.Fill()).OnClick += SendHome;
    }

    public override Task Initialize(object?[] args)
    {
        if (args is not [FeatureType feature, ..]) return Task.CompletedTask;
        _feature = feature;
        _thing.Sprite = Art.Sprite($"features/{feature}").Fine;
        _sign.Name = GetLocalizedString($"{feature}");
        _line.Text = GetLocalizedString(UnlockFeatureService.LineKey(feature));
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        _home = FeatureLinks.PlaceOf(_feature);
        Tween.Run(this, "shake", Shaking, t =>
            _thing.Object.Rotation = _lock.Object.Rotation = 7 * MathF.Sin(t * 5 * MathF.Tau) * (1 - t), realTime: true).Then(Open);
    }

    void Open()
    {
        AudioUtil.PlaySfx(AudioClipName.congratulation);
        _lock.ScaleTo(0, Dropping, realTime: true);
        _thing.Tint = Color.White;
        _thing.Punch(0.15f);
        foreach (var part in new Widget[] { Light, _sign, _line })
        {
            part.Visible = true;
            part.PopIn(0, Dropping);
        }
        if (_home != null) ShowWay(_home.CanvasRect);
        _anywhere.Interactable = true;
    }

    void ShowWay(Rect home)
    {
        const float Step = 0.07f;
        var (from, to) = (_line.CanvasRect.Center - new Vector2(0, 70), home.Center);
        for (int i = 1; i <= Sparks; i++)
        {
            var place = Vector2.Lerp(from, to, (float)i / (Sparks + 1));
            Stage.Add(new Image("fx/spark") { Tint = Palette.Text }.Anchored(0, 0, 52, 52, place.X, place.Y)).PopIn(Dropping + i * Step);
        }
        float size = Math.Max(home.Width, home.Height);
        Put(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.7f) }, size * 3, size * 3);
        Put(new Image(Art.Sprite($"features/{_feature}")) { KeepShape = true }, size * 0.6f, size * 0.6f);
        Put(new Image("ui/cell-select"), home.Width + 12, home.Height + 12);

        void Put(Image part, float width, float height) =>
            Stage.Add(part.Anchored(0, 0, width, height, to.X, to.Y)).PopIn(Dropping + Sparks * Step);
    }

    void SendHome()
    {
        _anywhere.Interactable = false;
        if (_home is not { IsDestroyed: false })
        {
            UIService.CloseModal(this);
            return;
        }
        var (from, way) = (_thing.AnchoredPosition, _home.CanvasRect.Center - _thing.CanvasRect.Center);
        Tween.Run(_thing, "fly", Flight, t =>
        {
            _thing.AnchoredPosition = from + way * t;
            _thing.Object.Scale = new Vector2(1 - 0.82f * t);
        }, Ease.QuadIn, realTime: true).Then(() => UIService.CloseModal(this));
    }
}
