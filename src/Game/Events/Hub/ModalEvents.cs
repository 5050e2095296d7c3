using Tutorial;
using Utils;

namespace Events;

/// <summary>A poster for each running event, with the player's progress.</summary>
public sealed class ModalEvents : ModalFrame
{
    const float MostInView = 4.4f;

    readonly Label _status;
    readonly ScrollView _posters;

    public ModalEvents() : base(GetLocalizedString("events"))
    {
        _status = Body.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }, GetLocalizedString("events_loading"), Align.Center).Sized(Width, 0));
        // Badges and figures stick out of the posters, and must not be cut off.
        _posters = Body.Add(new ScrollView { ClipPadding = new Insets(24, 24, 24, 0) }.Sized(Width, 0));
        _posters.SetContent(new Stack { Gap = EventPoster.Gap });
        _posters.Visible = false;
        // The list reaches over the lower edge of the close button, and would take its taps.
        CloseButton.Object.SetAsLastSibling();
    }

    static EventService Events => PlayerService.EventService;

    protected override void OnCreated() => this.Sub(MessageId.new_day, () => LoadData().Forget());

    public override Task Initialize(object?[] args)
    {
        LoadData().Forget();
        return Task.CompletedTask;
    }

    /// <summary>Reloads the posters, since the player may have made progress in an event.</summary>
    public override void DidPopEnter(object?[] args) => LoadData().Forget();

    async Task LoadData()
    {
        if (!UtilityGame.CheckInternetConnection())
        {
            _status.Text = GetLocalizedString($"logic_code_{LogicCode.NEED_CONNECT_INTERNET}");
            (_status.Visible, _posters.Visible) = (true, false);
            return;
        }
        var running = await Events.GetActiveEvents();
        if (IsDestroyed) return;
        _status.Text = GetLocalizedString("not_have_events");
        _posters.Content.Object.DestroyChildren();
        foreach (var each in running)
            if (Events.Ask(each, () => new EventPoster(each, over: () => LoadData().Forget())) is { } poster) _posters.Content.Add(poster.Named($"{each.Type}"));
        int count = _posters.Content.Object.Children.Count;
        (_status.Visible, _posters.Visible) = (count == 0, count > 0);
        float height = Math.Min(count, MostInView) * (EventPoster.Height + EventPoster.Gap) - EventPoster.Gap;
        _posters.Sized(Width, Math.Max(0, height));
    }
}

sealed class EventPoster : Button
{
    public const float Height = 268, Gap = 24;
    const float GuestAside = 236;

    readonly LiveEvent _event;

    /// <param name="over">Called when the event has ended.</param>
    public EventPoster(LiveEvent liveEvent, Action over)
    {
        _event = liveEvent;
        // For most events, asking for news begins a new season if one is due. Otherwise the poster would show the last one's progress.
        liveEvent.News();
        this.Sized(ModalFrame.Width, Height);
        var window = Add(new PictureWindow($"{liveEvent.Type}").Fill());
        liveEvent.Decorate(window.Inside);
        if (liveEvent.Guest is var (look, zoom))
            window.AddBefore(new FigureImage(look) { Zoom = zoom, FacesLeft = true }.StandOnEdge(1, -GuestAside, 8));
        window.AddBefore(Pieces.Text(Styles.OnBattle with { Size = 40 }, GetLocalizedString($"{liveEvent.Type}")).At(28, 18, 620, 56));
        window.AddBefore(Pieces.Text(Styles.OnBattleSmall with { Size = 28, Color = Palette.Accent }, liveEvent.Standing()).At(28, 72, 370, 44));
        window.AddBefore(new TimePill().At(24, Height - 80, 230, 56)).Start(PlayerService.EventService.GetTimeLeft(liveEvent.Type), over);
        Add(new NotificationObserver(liveEvent.Mark));
        Add(new UIUnlockFeature(liveEvent.Feature, haveText: true));
        OnClick += Enter;
    }

    void Enter()
    {
        if (UIService.Refuses(PlayerService.EventService.CheckEntry(_event.Type))) return;
        _event.Open();
        FirebaseButtonClickTracker.LogButtonClick("events", $"{_event.Type}");
        this.Pub(TutorialMessageId.main_menu_function_opened, _event.Feature);
    }
}
