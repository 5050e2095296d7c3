using Campaign;

namespace SleepMode;

/// <summary>
/// The sleep mode. The battle goes on behind a dark, almost still picture, which saves power. The player ends the mode by pushing the lantern along
/// its road.
/// </summary>
public sealed class ActivitySleepMode : Activity
{
    const float Night = 0.16f, Dawn = 0.55f, Refresh = 1, Shift = 4, LandHeight = 1800;

    static readonly Color s_light = Color.Parse("#FFCE7A"), s_sky = Color.Parse("#1B1B4E");

    readonly Widget _all, _land;
    readonly SleepModeBattery _battery;
    readonly Label _time, _dateTxt, _currentStage;
    readonly SlideToUnlock _anim;

    public ActivitySleepMode()
    {
        Add(new Image { Tint = Color.Parse("#120D2A"), IsTouchTarget = true }.Fill());
        _all = Add(new Widget().Fill());
        _land = _all.Add(new Panorama(Art.Sprite("lands/night-road")) { Zoom = LandHeight / 1300, Pivot = new(0.5f, 0), Alpha = Night });
        (_land.AnchorMin, _land.AnchorMax) = (new(0, 0), new(1, 0));
        (_land.SizeDelta, _land.AnchoredPosition) = (new(230, LandHeight), new(-103, -Shift));
        // The sky continues above the picture.
        _land.Add(new Image { Tint = s_sky }.Across(-LandHeight, LandHeight));

        var picture = _all.Add(new Widget().Anchored(0.5f, 0.5f, Canvas.Width, Canvas.Height));
        _battery = picture.Add(new SleepModeBattery().Tied(0, 1, 888, -128));
        var (time, date) = (new TextStyle(236, Weight.Bold, Color.Parse("#FFE9C0")), new TextStyle(42, Weight.Medium, Color.Parse("#B9A8CC")));
        _time = picture.Add(Pieces.Text(time, align: Align.Center).At(40, 310, 1000, 290));
        _dateTxt = picture.Add(Pieces.Text(date, align: Align.Center).At(240, 590, 600, 60));
        var sign = picture.Add(new Image("ui/plaque") { Tint = Color.Parse("#B8A1B8") }.At(332, 702, 416, 68));
        _currentStage = sign.Add(Pieces.Text(Styles.OnBattle, align: Align.Center).Fill(44, 0, 44, 6));

        picture.Add(new Image("fx/glow") { Tint = s_light.Fade(0.3f) }.At(120, 840, 840, 840));
        picture.Add(new Image("fx/glow") { Tint = s_light.Fade(0.5f) }.At(370, 930, 520, 520));
        picture.Add(new Image("fx/shadow") { Alpha = 0.6f }.At(450, 1390, 200, 40));
        picture.Add(new FigureImage("hero_101") { Zoom = 0.94f }.StandAt(555, 1410)).Puppet.Play("run", loop: true);

        _anim = picture.Add(new SlideToUnlock().Tied(0.5f, 1, 0, -1714));
        _anim.Handle.Dragged += way => _land.Alpha = Night + (Dawn - Night) * way;
        _anim.Handle.Arrived += HandleOnUnlock;
    }

    public override Task Initialize(object?[] args)
    {
        RefreshSteadily().Forget();
        return Task.CompletedTask;
    }

    // Freeing the memory of closed views takes a moment, which nobody notices here.
    protected override void OnEnabled() => Memory.Tidy();

    protected override void OnDisabled() => Boot.Application.IsDrowsy = false;

    protected override void OnUpdate(float seconds) => Boot.Application.IsDrowsy = !_anim.Handle.IsDragged;

    public override void DidHide(object?[] args) => this.Pub(MessageId.sleep_mode_on_close);

    async Task RefreshSteadily()
    {
        // Real time, since the battle below may be paused.
        for (; ; await Wait.RealSeconds(Refresh, Lifetime))
        {
            // The computer may have travelled to another time zone.
            TimeZoneInfo.ClearCachedData();
            var now = Boot.Host.Clock.GetLocalNow();
            _battery.SetData(Boot.Host.Outside.Device.Battery);
            _time.Text = $"{now:HH\\:mm}";
            _dateTxt.Text = GetLocalizedString("date", now);
            _currentStage.Text = CampaignHelper.GetLocalizeStage(PlayerService.CampaignService.GetCurrentStage());
            // The picture moves a little every minute, so that it does not burn into the screen.
            _all.AnchoredPosition = Shift * new Vector2(now.Minute % 2, now.Minute / 2 % 2);
        }
    }

    void HandleOnUnlock()
    {
        UIService.CloseSleepMode();
        FirebaseButtonClickTracker.LogButtonClick("main_menu", "unlock");
    }
}
