/*
 * Shows one booster as a small scene that is bright while it burns and dim when it is out. The
 * buttons only call BoosterService; its booster_trigger_change message then leads to LoadData,
 * which sets everything that depends on the booster's state. LoadData also compares the state with
 * the one drawn before, to play a flash on lighting and smoke on going out. Between messages, the
 * Fuse counts down by itself.
 */
namespace Booster;

/// <summary>A booster on the shop counter, with the buttons to take it.</summary>
public sealed class BoosterElement : Widget
{
    /// <summary>
    /// Counter is the height at which the plank begins, which leaves it 306 - 236 = 70. Flaring is
    /// the length of the flash in seconds.
    /// </summary>
    const float Height = 306, Counter = 236, Left = 28, Flaring = 0.1f;
    static readonly Color s_light = Color.Parse("#FFC46A"), s_dusk = Color.Parse("#35245A");

    readonly BoosterType _id;
    readonly PictureWindow _window = new("wall-wood", zoom: 0.9f, top: 118);
    readonly Image _glow, _dusk, _thing, _flare;
    readonly Label _effect, _level;
    readonly Lamps _times = new(gap: 10, zoom: 0.76f);
    readonly Fuse _fuse = new();
    readonly EffectImage _smoke = new() { TakesTouches = false };
    readonly BaseButtonUI _free = new BaseButtonUI(ButtonLook.Claim).Named("free");
    readonly AdsButtonUI _film = new AdsButtonUI().Named("film");
    /// <summary>
    /// State at the last LoadData. The constructor sets it from the booster, so that opening the
    /// screen with a burning booster plays no flash.
    /// </summary>
    bool _wasRunning;

    public BoosterElement(BoosterType id)
    {
        _id = id;
        this.Sized(ModalFrame.Width, Height).Named($"{id}");
        Add(_window.Fill());
        _window.Inside.AddAll(
            new Plank().Across(Counter, Height - Counter),
            _dusk = new Image { Tint = s_dusk.Fade(0.5f) }.Fill(),
            _glow = new Image("fx/glow") { Tint = s_light }.At(300, -160, 860, 560));
        _window.AddBefore(new Image("fx/shadow").At(624, 226, 244, 46));
        _thing = _window.AddBefore(new Image { KeepShape = true }.At(610, -26, 272, 272));
        // A child of the picture, so it follows the picture's jump; it stays invisible until
        // Flare.
        _flare = _thing.Add(new Image { KeepShape = true, Alpha = 0 }.Fill());
        _thing.Add(_smoke.Fill()).Object.Scale = new Vector2(2);

        string name = GetLocalizedString(BoosterConfigData.NameKey(id));
        _window.AddBefore(Pieces.Text(Styles.OnBattle with { Size = 40 }, name).At(Left, 18, 300, 56));
        _effect = _window.AddBefore(Pieces.Text(Styles.OnBattleSmall with { Size = 30, Color = Palette.Quiet }).At(Left, 74, 560, 44));
        _window.AddBefore(Pieces.Tag(out _level).At(340, 26, 88, 40));
        _window.AddBefore(_times.At(444, 20, 100, 56));
        _window.AddBefore(_fuse.At(Left, 182, 530, 42));
        // Both buttons share one place, as LoadData shows at most one of them.
        _window.AddBefore(_free.At(Left, 134, 318, 94));
        _window.AddBefore(_film.At(Left, 134, 280, 94));

        // Cuts off part minutes: 90 seconds would read as 1.
        int minutes = (int)Boosters.Config.Duration.TotalMinutes;
        _free.SetButtonName(GetLocalizedString("booster_for_free", minutes));
        _film.SetButtonName(GetLocalizedString("booster_for_film", minutes));
        // The free button passes on a result code, while HandleOnWatchAds shows its own popup if
        // the booster still burns.
        _free.OnClick += () => UIService.Refuses(Boosters.GetBoosterFree(_id));
        _film.OnClick += () => Boosters.HandleOnWatchAds(_id);
        _wasRunning = Boosters.GetPlayerBooster(id).IsRunning;
    }

    static BoosterService Boosters => PlayerService.BoosterService;

    protected override void OnCreated() => this.Sub(MessageId.booster_trigger_change, LoadData);

    protected override void OnEnabled() => LoadData();

    void LoadData()
    {
        var booster = Boosters.GetPlayerBooster(_id);
        _effect.Text = Boosters.GetEffect(_id).GetShortDescription();
        _level.Text = GetLocalizedString("lv_x", booster.Level);
        // One lamp at most is lit, because the second taking raises the level and sets the count
        // back to 0. At the highest level the count no longer leads anywhere, so the lamps are
        // hidden.
        _times.Show(BoosterConstant.NUMBER_REQUIRE_PER_LEVEL, booster.NumberUseBuff, hasNext: false);
        _times.Visible = !Boosters.IsBoosterInMaxLevel(_id);

        bool isRunning = booster.IsRunning;
        _thing.Sprite = isRunning ? LoadSpriteService.LoadBoosterActive((int)_id) : LoadSpriteService.LoadBoosterDeactive((int)_id);
        _dusk.Visible = !isRunning;
        _glow.Alpha = isRunning ? 1 : 0.15f;
        _free.Visible = !isRunning && Boosters.CanGetFree(_id);
        _film.Visible = !isRunning && !_free.Visible;
        // A booster that starts again by itself has no end worth counting down to, so it shows no
        // fuse.
        _fuse.Visible = isRunning && Boosters.GetAutoBoosterRemainTime() == 0;
        if (_fuse.Visible) _fuse.Burn(TimeSpan.FromSeconds(booster.RemainTimeUse), Boosters.Config.Duration);
        // Must come after the sprite is set, since Flare whitens the current picture, and before
        // _wasRunning is overwritten.
        if (isRunning && !_wasRunning) Flare();
        else if (!isRunning && _wasRunning) _smoke.Effect.Start("puff");
        _wasRunning = isRunning;
    }

    void Flare()
    {
        AudioUtil.PlaySfx(AudioClipName.enhance_stat);
        _thing.Punch(0.15f);
        _flare.Sprite = _thing.Sprite!.White;
        Tween.Run(_flare, "flare", Flaring, t => _flare.Alpha = 1 - t, realTime: true);
    }
}

/// <summary>A countdown shown as a fuse that burns down from the right.</summary>
public sealed class Fuse : Widget
{
    readonly Bar _cord;
    readonly Widget _spark;
    readonly TimeRemainUI _time;

    public Fuse()
    {
        _cord = Add(new Bar(Color.Parse("#E8A95A")).Fill());
        _spark = Add(new Widget().Anchored(0, 0.5f, 84, 84));
        _spark.Add(new Image("fx/glow") { Tint = Palette.Lamplight.Fade(0.7f) }.Fill(-50, -50, -50, -50));
        _spark.Add(new Image("fx/spark") { Tint = Palette.Text }.Fill());
        _time = Add(new TimeRemainUI(Styles.OnBattle, Align.Right) { IsOfPlay = true }.Fill(0, -4, 12, -2));
    }

    /// <summary>
    /// Show runs on each countdown step and once right away, so the cord is correct before the
    /// first step. With 15 of 60 seconds left the cord is a quarter long, and the spark sits at its
    /// end. The whole must be above zero, which the table's check demands of the duration.
    /// </summary>
    public void Burn(TimeSpan left, TimeSpan whole)
    {
        _time.SetData(left, onCountDown: Show);
        Show();

        void Show()
        {
            _cord.Amount = (float)(_time.RemainTime / whole);
            _spark.AnchorMin = _spark.AnchorMax = new Vector2(_cord.Amount, 0.5f);
        }
    }
}
