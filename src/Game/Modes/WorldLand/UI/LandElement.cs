/*
 * Draws one island and keeps it in step with the world land service. InitData redraws the state of
 * the land (tint, level, soul, badge, worker), while LoadProgress restarts the animated round on
 * the button; Initialize does both. Messages from the service trigger these, and the land is read
 * afresh each time instead of being stored here. The map drives the rest: it sets IsNear while
 * zooming, and calls KeepDark and later LightUp when a new land is to be revealed.
 */
namespace WorldLand;

/// <summary>One land on the map: lit, with its hero and gathered soul, or still dark.</summary>
public sealed class LandElement : Widget
{
    public const float Width = 432, Height = 396;
    const float Ground = 336, NameY = 374;

    readonly int _landId, _unlockLevel;
    readonly bool _isAtLeft;
    readonly BaseButtonUI _isle;
    readonly SkillButton _idleProgress;
    readonly Image _plus;
    readonly Label _idleSoulTxt, _landLevelTxt;
    readonly Widget _unlockedObjects, _lockObject, _writing;
    readonly Badge _mark = new("!");
    FigureImage? _worker;
    Image? _near, _light;
    bool _isKeptDark;
    /// <summary>
    /// The hero drawn at present, compared in ShowWorker to tell whether the figure must be
    /// replaced.
    /// </summary>
    int _workerId = WorldLandConstant.HERO_BINDING_NONE;

    /// <param name="unlockLevel">World level at which the land is unlocked.</param>
    public LandElement(int landId, int unlockLevel, bool isAtLeft)
    {
        (_landId, _unlockLevel, _isAtLeft) = (landId, unlockLevel, isAtLeft);
        _isle = Add(new BaseButtonUI($"icon_world_land_class/{landId}").Fill().Named("land"));
        _isle.OnClick += Open;
        // Parent of both the unlocked and the locked display, so that zooming can hide all of it
        // with one switch.
        _writing = Add(new Widget().Fill());

        _unlockedObjects = _writing.Add(new Widget().Fill());
        _idleProgress = _unlockedObjects.Add(new SkillButton(Soul.Icon).Sized(100, 100));
        _idleProgress.OnClick += Open;
        _idleProgress.Add(_mark);
        _plus = _idleProgress.Add(new Image("icons/plus") { KeepShape = true }.Fill(22, 20, 22, 24));
        _idleSoulTxt = _idleProgress.Add(Pieces.Text(Styles.Count, align: Align.Center).Anchored(0.5f, 0, 140, 36, 0, 6));
        var name = _unlockedObjects.Add(new Stack { Horizontal = true, Gap = 12, FitWidth = true, Pivot = new(0.5f) });
        name.Anchored(0.5f, 1, 0, 44, 0, -NameY);
        name.Add(Pieces.Tag(out _landLevelTxt).Sized(52, 38));
        name.Add(new Label(Styles.OnBattle with { Size = 31 }, WorldLandConfigData.NameOf(landId)) { FitWidth = true }.Sized(0, 42));

        _lockObject = _writing.Add(new Widget().Fill());
        _lockObject.Add(new Image("icons/lock") { KeepShape = true }.Anchored(0.5f, 1, 74, 74, 0, -232));
        var quiet = Styles.OnBattle with { Size = 30, Color = Palette.Quiet };
        _lockObject.Add(Pieces.Text(quiet, GetLocalizedString("world_level_x", unlockLevel), Align.Center).Across(276, 44));
    }

    static WorldLandService Lands => PlayerService.WorldLandService;

    public Image Gathered => _idleProgress.Picture;
    /// <summary>
    /// A locked land yields null, and comparing with true turns that into false.
    /// </summary>
    public bool HasSoul => Lands.GetPlayerLand(_landId)?.IdleSoul.IsGreaterThanZero() == true;

    /// <summary>Whether the map has zoomed in on this land; null while the player sees the whole map.</summary>
    public bool? IsNear
    {
        // While zoomed in, the chosen land gets true and the others false; both lose their writing
        // and clicks, but the detailed picture is for the chosen one.
        set
        {
            _writing.Visible = value == null;
            _isle.Interactable = value == null;
            this.Toggle(ref _near, value == true, () => new Image($"lands/isle-{_landId}") { TakesTouches = false }.Fill());
            // The detailed picture may just have been added on top, so the worker is raised above
            // it, and then the writing above both.
            _worker?.Object.SetAsLastSibling();
            _writing.Object.SetAsLastSibling();
            if (value == null) LoadProgress();
        }
    }

    protected override void OnCreated()
    {
        this.Sub<List<int>>(MessageId.world_land_update_idle_soul, lands =>
        {
            // Each land redraws on this message, but the round restarts only on lands named in the
            // list, so the others' animation isn't cut short.
            InitData();
            if (lands.Contains(_landId)) LoadProgress();
        });
        this.Sub(MessageId.all_land_idle_reward_claimed, InitData);
        // Every land refreshes, not just the one bound, because the hero may have left another.
        this.Sub(MessageId.world_land_binding_hero_success, Initialize);
        this.Sub<int>(MessageId.land_idle_reward_claimed, land => OnLandUpdate(land));
        this.Sub<int>(MessageId.land_enhanced_success, land => OnLandUpdate(land, Beam));
    }

    /// <summary>
    /// These messages reach all islands, so each one ignores ids other than its own.
    /// </summary>
    void OnLandUpdate(int landId, Action? celebrate = null)
    {
        if (landId != _landId) return;
        InitData();
        celebrate?.Invoke();
    }

    /// <summary>Lets light fall on the land when it has reached a new level.</summary>
    void Beam()
    {
        const float Seconds = 0.5f;
        // Made at the first level-up and reused afterwards. It is centred on the island (216 - 130
        // = 86, width 260) and reaches from 130 above the top down to Ground: -130 + 466 = 336.
        _light ??= Add(new Image("fx/beam") { Tint = Palette.Accent, TakesTouches = false }.At(Width / 2 - 130, -130, 260, Ground + 130));
        Tween.Run(_light, "beam", Seconds, t => _light.Alpha = 1 - t, realTime: true);
    }

    /// <summary>Shows the unlocked land dark until <see cref="LightUp"/>.</summary>
    public void KeepDark() => _isKeptDark = true;

    public void LightUp()
    {
        const float Seconds = 0.6f;
        // Must be cleared before InitData, which would otherwise go on treating the land as
        // locked.
        _isKeptDark = false;
        InitData();
        // InitData has already set the tint to white; the tween takes it back to the unlit colour
        // and fades up from there.
        Tween.Run(_isle, "wake", Seconds, t => _isle.Tint = Color.Lerp(Palette.Unlit, Color.White, t), realTime: true);
    }

    public void Initialize()
    {
        InitData();
        LoadProgress();
    }

    void InitData()
    {
        // A land kept dark is drawn as locked although the service already has it.
        var land = _isKeptDark ? null : Lands.GetPlayerLand(_landId);
        _isle.Tint = land == null ? Palette.Unlit : Color.White;
        (_unlockedObjects.Visible, _lockObject.Visible) = (land != null, land == null);
        if (land == null) return;
        bool isFull = Lands.IsFull(land);
        _landLevelTxt.Text = $"{land.Level}";
        _idleSoulTxt.Text = land.IdleSoul.IsGreaterThanZero() ? Soul.Text(land.IdleSoul) : "";
        _idleSoulTxt.Color = isFull ? Palette.Maximum : Palette.Text;
        (_plus.Visible, Gathered.Alpha) = (!land.HasHero, land.HasHero ? 1 : 0);
        _mark.Visible = Lands.HasBadge(land);
        // The button sits at the edge facing the middle of the map: on a left island it ends at
        // 319 + 100 = 419 of 432, on a right one it starts at 9. Its vertical place depends on
        // whether a hero is there.
        _idleProgress.At(_isAtLeft ? 319 : 9, land.HasHero ? 86 : 139, 100, 100);
        ShowWorker(land.HeroBinding);
    }

    void ShowWorker(int heroId)
    {
        // InitData runs at every update, so an unchanged hero must leave here, or the figure would
        // be rebuilt each time.
        if (heroId == _workerId) return;
        _workerId = heroId;
        _worker?.Object.Destroy();
        _worker = null;
        if (heroId == WorldLandConstant.HERO_BINDING_NONE) return;
        _worker = Add(new FigureImage($"hero_{heroId}") { Zoom = 0.5f, FacesLeft = !_isAtLeft, TakesTouches = false });
        _worker.At(_isAtLeft ? 302 : 114, Ground - 10, 0, 10);
        // The new figure was added last and would cover the texts and the button.
        _writing.Object.SetAsLastSibling();
    }

    /// <summary>Animates one round of gathering soul.</summary>
    void LoadProgress()
    {
        // Stops a round still running, so that nothing moves on a land that has become full or
        // lost its hero.
        Tween.Kill(this, "progress");
        _idleProgress.Rest = 0;
        if (Lands.GetPlayerLand(_landId) is not { HasHero: true } land || Lands.IsFull(land)) return;
        // Rest falls from 1 to 0 over a single round, for instance 0.75 when t is 0.25. It doesn't
        // repeat by itself; the next soul update naming this land starts it again.
        Tween.Run(this, "progress", WorldLandConstant.IDLE_REWARD_TIME_LOOP, t => _idleProgress.Rest = 1 - t, Ease.QuadInOut,
            realTime: true);
    }

    public void Open()
    {
        if (Lands.IsHaveLand(_landId)) ModalLandDetail.Open(_landId);
        else UIService.ShowToastNotification(GetLocalizedString("land_unlock_at_world_level_x", _unlockLevel));
    }
}
