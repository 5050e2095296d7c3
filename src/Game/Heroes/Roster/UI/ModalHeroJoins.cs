/*
 * Plays a timed scene over the running fight in which a new hero walks up to a host and both lift
 * their lanterns. The constructor builds the view fully faded out, Initialize picks the host and
 * dresses both figures, and DidPushEnter schedules the steps by the constants below. Come moves
 * the guest, Lift makes both bearers leap, and Meet starts the spark, the glow and the spreading
 * light just as the leaps end. A tap closes the view once the guest has arrived, and WillPopExit
 * fades everything out.
 */
using Campaign;

namespace Player;

/// <summary>A new hero comes along the road to another one, their lanterns touch, and the land lights up. Meanwhile the fight goes on.</summary>
public sealed class ModalHeroJoins : Modal
{
    /// <summary>Seconds until each step of the scene begins.</summary>
    const float Comes = 0.35f, Shows = 0.85f, There = 1.25f, Lifts = 1.45f, Meets = Lifts + LampBearer.Lift, Named = 2.1f, Cheers = 2.36f;
    /// <summary>
    /// Sounds is a starting time like those above, while the others here are durations.
    /// </summary>
    const float Fading = 0.3f, Leaving = 0.2f, Sounds = 0.9f, Shining = 0.54f, Landing = 0.25f;
    /// <summary>Height of the picture, height of the road in it, and width of the light's soft edge.</summary>
    const float Height = 890, Ground = 228, Edge = 430 * BattleScale.Unit;
    const float Large = 1.42f, Small = 0.55f, FlameSize = 150, GlowFrom = 260, GlowTo = 1250, GlowAlpha = 0.55f, ShadeAlpha = 0.75f;
    const float RibbonTop = 58, RibbonHeight = 104, RibbonNarrow = 660, RibbonWide = 960, RibbonMargin = 90, GoOnTop = 790;

    /// <summary>
    /// Places in the stage's own coordinates, with y growing downward. The guest starts farther
    /// right and higher up than where he stops, which together with his growing zoom makes him come
    /// from afar.
    /// </summary>
    static readonly Vector2 s_host = new(288, 752), s_guest = new(790, 752), s_away = new(905, 668), s_meeting = new(540, 300);
    /// <summary>Distance from the meeting point to either lantern.</summary>
    static readonly Vector2 s_aside = new(24, 0);
    static readonly Color s_dusk = Color.Parse("#5C589E"), s_ink = Color.Parse("#1A1230"), s_glow = Color.Parse("#FFC860");

    /// <summary>Button over the whole view. It ignores taps until the new hero has arrived.</summary>
    readonly Button _anywhere = new() { Stake = Stake.Words, Interactable = false };
    readonly Camera _camera = new() { Zoom = BattleScale.Zoom, Position = ManagerModeBase.Camera2D.Position };
    readonly LandLight _light = new() { Edge = Edge };
    readonly Color _far, _near;
    readonly Widget _stage;
    readonly Image _below, _glow, _flame, _ribbon;
    readonly Label _name, _goOn;
    readonly EffectImage _spark;
    readonly LampBearer _host = new(facesLeft: false), _guest = new(facesLeft: true);

    public ModalHeroJoins()
    {
        // A button instead of the backdrop, since the tap closes a text that the player may still be reading.
        Add(_anywhere.Fill()).OnClick += () => UIService.CloseModal(this);
        int stage = PlayerService.CampaignService.GetCurrentStage();
        // LightUp has to run before the colors are read below, since Fade works from these kept
        // full-strength colors.
        Singleton.Of<LoadResourceService>().LoadCsv<HourConfigData>().LightUp(_light, stage);
        (_far, _near) = (_light.Far, _light.Near);
        var (road, land) = (new SceneObject("road"), CampaignConfigData.GetBackground(stage));
        road.Add(new LandView(_camera) { Land = land, Light = _light, Layer = DrawOrder.Land });
        road.Add(new LandView(_camera) { Land = land, Light = _light, Layer = DrawOrder.Grass, IsFront = true });
        Add(new WorldWindow(_camera, road) { Ground = Ground }.Across(0, Height));
        _below = Add(new Image { Tint = Palette.Ink.Fade(ShadeAlpha) }.Fill(0, Height));

        _stage = Add(new Widget().Anchored(0.5f, 1, Canvas.Width, Height, 0, -Height / 2));
        _glow = _stage.Add(new Image("fx/glow") { Tint = s_glow.Fade(GlowAlpha), Visible = false });
        _stage.AddAll(_host, _guest);
        _flame = _stage.Add(new Image("fx/mote") { Visible = false });
        _spark = _stage.Add(new EffectImage().At(s_meeting.X, s_meeting.Y, 0, 0));
        _ribbon = _stage.Add(Pieces.Title(out _name));
        // Fits the ribbon to the name, with a margin of 90 on both sides: a text 700 wide gives
        // 880, one of 400 is raised to 660, and one of 1000 is held at 960.
        _name.FullWidthChanged += full =>
        {
            float width = Math.Clamp(full + 2 * RibbonMargin, RibbonNarrow, RibbonWide);
            _ribbon.At((Canvas.Width - width) / 2, RibbonTop, width, RibbonHeight);
        };
        // If changing heroes is still locked, the ribbon says when it unlocks.
        string? opens = PlayerService.UnlockFeatureService.GetUnlockFeatureData(FeatureType.change_hero).UnlockLocalizedMessage;
        _ribbon.Add(Pieces.Text(Styles.OnBattle, opens ?? "", Align.Center).Anchored(0.5f, 0, 1000, 60, 0, -46));
        _goOn = _stage.Add(Pieces.Text(Styles.OnBattle, GetLocalizedString("tap_to_go_on"), Align.Center).At(40, GoOnTop, 1000, 60));
        _guest.Visible = _ribbon.Visible = _goOn.Visible = false;
        // Everything starts transparent, and the first step of DidPushEnter brings it in.
        Fade(0);
    }

    /// <summary>The backdrop stays clear, since the land itself grows dark.</summary>
    public override float? Darkness => 0;
    protected internal override ViewAnimation Animation => ViewAnimation.None;

    public override Task Initialize(object?[] args)
    {
        // The first argument must be the id of the new hero as an int; anything else throws here.
        int guest = (int)args[0]!;
        // The new hero may already be in use. Then another hero is the host.
        var heroes = PlayerService.HeroService;
        // The hero in use is tried first, then the owned ones in their order. If the guest is the
        // only hero, he also serves as host.
        int host = heroes.GetAllHeroesOwned().Prepend(heroes.GetHeroUsing()).FirstOrDefault(hero => hero != guest, guest);
        _host.Figure.Puppet.Look = GameplayConstant.Hero(host);
        _host.Figure.Puppet.Held = PlayerService.GearService.Weapons.WornPicture;
        _guest.Figure.Puppet.Look = GameplayConstant.Hero(guest);
        string own = $"hero_joins_{guest}";
        _name.Text = GetLocalizedString(
            LocalizeService.Has(own, GetSelectedLocale()) ? own : "hero_joins", GetLocalizeResourceName(ResourceType.hero, guest));
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        _light.Shade(ManagerModeBase.Light.Usual, 0);
        _light.Shade(s_dusk, Fading);
        Run("fade", 0, Fading, Fade);
        var from = FindHost();
        // The host starts where the fighting hero is seen, at zoom 1, and grows to 1.42 on the way
        // to his place; halfway his zoom is 1.21.
        Run("grow", 0, Fading, t => _host.Stand(Vector2.Lerp(from, s_host, t), 1 + (Large - 1) * t));
        Run("come", Comes, There - Comes, Come, Ease.Linear);
        // The guest turns from a dark shape to his full colors while the mote over his lantern
        // goes out. Both end at 1.25 seconds, together with his walk.
        Run("show", Shows, There - Shows, t => (_guest.Figure.Tint, _flame.Alpha) = (Color.Lerp(s_ink, Color.White, t), 1 - t));
        this.After("there", There, () => _anywhere.Interactable = true);
        this.After("sound", Sounds, () => AudioUtil.PlaySfx("hero_joins"));
        this.After("lift", Lifts, Lift);
        // Meets is 1.45 + 0.36 = 1.81 seconds, the end of the leap that Lift starts.
        this.After("meet", Meets, Meet);
        this.After("name", Named, () =>
        {
            _ribbon.Visible = true;
            _ribbon.PopIn(0);
        });
        this.After("cheer", Cheers, () =>
        {
            _goOn.Visible = true;
            _host.Figure.Puppet.Play("cheer", loop: true);
            _guest.Figure.Puppet.Play("cheer", loop: true);
        });
    }

    void Run(string name, float delay, float seconds, Action<float> step, Ease? ease = null) =>
        Tween.Run(this, name, seconds, step, ease, realTime: true, delay);

    /// <summary>
    /// Sets the strength of the whole picture, from 0 for hidden to 1 for full. It starts from the
    /// kept colors each time, so repeated calls do not weaken the light further.
    /// </summary>
    void Fade(float part)
    {
        (_light.Far, _light.Near) = (_far.Fade(part), _near.Fade(part));
        _stage.Alpha = _below.Alpha = part;
    }

    /// <summary>Position of the fighting hero in the view; <see cref="s_host"/> if no hero is in sight.</summary>
    Vector2 FindHost()
    {
        if (UIService.IsBattleHidden || ManagerModeBase.Instance?.Player is not { } hero || Scene.Find<BattleWindow>() is not { } battle)
            return s_host;
        var (feet, corner) = (battle.FromWorld(hero.SkeletonAnim.Feet), _stage.CanvasRect);
        // Moves the point to the stage's upper left corner and turns the y axis over. With the
        // corner at left 0 and top 1200, feet at (300, 500) become (300, 700).
        return new Vector2(feet.X - corner.Left, corner.Top - feet.Y);
    }

    void Come(float part)
    {
        // Entered on the first step only, since the guest stays visible afterwards. Until then the
        // constructor keeps him hidden, so he is not seen waiting in the distance.
        if (!_guest.Visible)
        {
            _guest.Visible = _flame.Visible = true;
            _guest.Figure.Tint = s_ink;
            _guest.Figure.Puppet.Play("run", loop: true);
        }
        // Stand has to come before Flame is read, because the flame's place follows from the feet
        // and the zoom set here.
        _guest.Stand(Vector2.Lerp(s_away, s_guest, part), Small + (Large - Small) * part);
        var (flame, size) = (_guest.Flame, FlameSize * _guest.Figure.Zoom);
        _flame.At(flame.X - size / 2, flame.Y - size / 2, size, size);
        // The last step ends the running, so he stands still until the lanterns are lifted.
        if (part >= 1) _guest.Figure.Puppet.Play("idle", loop: true);
    }

    /// <summary>Lets both heroes lift their lanterns. A small hero leaps.</summary>
    void Lift()
    {
        foreach (var (bearer, place) in new[] { (_host, s_meeting - s_aside), (_guest, s_meeting + s_aside) })
        {
            // Both values are taken before the leap, since every Stand changes Feet, from which
            // WayTo measures. The bearers must already stand at their final zoom, which holds
            // because the walk ends before Lifts.
            var (feet, way) = (bearer.Feet, bearer.WayTo(place));
            bearer.Figure.Puppet.Play("light");
            // A goal above the flame has a negative y, so the height is its opposite. For a way of
            // (20, -90), the leap ends 20 to the right and 90 over the road; the landing keeps the
            // 20 and brings the height back to 0. The shadow stays on the road throughout.
            Tween.Run(bearer, "leap", LampBearer.Lift, t => bearer.Stand(feet + new Vector2(way.X * t, 0), Large, -way.Y * t), Ease.QuadIn, realTime: true)
                .Then(() => Tween.Run(bearer, "land", Landing, t => bearer.Stand(feet + new Vector2(way.X, 0), Large, -way.Y * (1 - t)), Ease.QuadIn, realTime: true));
        }
    }

    void Meet()
    {
        _spark.Effect.Start("joined");
        _glow.Visible = true;
        _light.Middle = _camera.Position.X;
        // Half the seen width plus the soft edge, so that at full reach the edge has passed the
        // sides of the view.
        float farthest = _camera.Seen.Width / 2 + Edge;
        Run("shine", 0, Shining, t =>
        {
            _light.Reach = farthest * t;
            // The glow widens from 260 to 1250 and is placed anew at each step to stay centered on
            // the meeting point.
            float size = GlowFrom + (GlowTo - GlowFrom) * t;
            _glow.At(s_meeting.X - size / 2, s_meeting.Y - size / 2, size, size);
        }, Ease.QuadIn);
    }

    /// <summary>
    /// Advances the light by the real step instead of the given seconds, in keeping with the
    /// tweens, which also run in real time.
    /// </summary>
    protected override void OnUpdate(float seconds) => _light.Advance(Loop.RealStep);

    /// <summary>
    /// The returned task ends with the fade. A tap cannot cut into the fade-in, which is over after
    /// 0.3 seconds, while taps count from 1.25.
    /// </summary>
    public override Task WillPopExit(object?[] args) =>
        Tween.Run(this, "fade", Leaving, t => Fade(1 - t), realTime: true).Done();
}
