namespace Events;

/// <summary>
/// A live event. Each feature registers its live events in its wiring file:
/// <code>
/// EventService.Add(new LiveEvent(EventType.event_summon, FeatureType.event_summon, NotificationType.event_summon)
/// {
///     Open = () => UIService.OpenModalAsync(ModalType.modal_event_summon).Forget(),
///     News = () => NotificationService.DotIf(PlayerService.EventSummonService.Orchard.HasNews),
///     Standing = () => PlayerService.EventSummonService.Orchard.Describe(),
/// });
/// </code>
/// The type is also the name of the poster's drawing in art/lands, and the key of the event's name.
/// </summary>
public sealed record LiveEvent(EventType Type, FeatureType Feature, NotificationType Mark)
{
    /// <summary>Opens the event's view. Called only if the player can enter the event.</summary>
    public required Action Open { get; init; }

    /// <summary>Returns the state of the event's badge. Called every second while the badge is shown.</summary>
    public required Func<ShowNotificationType> News { get; init; }

    /// <summary>Returns a short text about the player's progress in the event.</summary>
    public Func<string> Standing { get; init; } = () => "";

    /// <summary>Adds pictures of the player's progress to the poster, such as lamps, fruit or letters.</summary>
    public Action<Widget> Decorate { get; init; } = _ => { };

    /// <summary>Grants what the player has earned but not taken. Called when the season is over.</summary>
    public Func<List<ResourceItem>> TakeRest { get; init; } = () => [];

    /// <summary>Whether the event's table is valid. If not, the event counts as not planned.</summary>
    public Func<bool> HasValidTable { get; init; } = () => true;

    /// <summary>Figure of the event's host, which looks out over the frame of the poster.</summary>
    public (string Look, float Zoom)? Guest { get; init; }

    /// <summary>Time until the season ends, for an event whose seasons follow each other without a break.</summary>
    public Func<TimeSpan>? TimeLeft { get; init; }
}
