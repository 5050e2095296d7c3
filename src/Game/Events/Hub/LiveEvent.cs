namespace Events;

/// <summary>
/// A live event, with its gate, its mark and its poster. Each event enters its own in its wiring file:
/// <code>
/// EventService.Add(new LiveEvent(EventType.event_summon, FeatureType.event_summon, NotificationType.event_summon)
/// {
///     Open = () => UIService.OpenModalAsync(ModalType.modal_event_summon).Forget(),
///     News = () => NotificationService.DotIf(Orchard.HasNews),
///     Standing = () => GetLocalizedString("fruit_ripe", Orchard.Ripe),
/// });
/// </code>
/// The poster is the drawing lands/event_summon, the name the text event_summon.
/// </summary>
public sealed record LiveEvent(EventType Type, FeatureType Feature, NotificationType Mark)
{
    /// <summary>Called only while it can be entered.</summary>
    public required Action Open { get; init; }

    /// <summary>Its mark, asked every second.</summary>
    public required Func<ShowNotificationType> News { get; init; }

    /// <summary>How far the player has come, in a few words.</summary>
    public Func<string> Standing { get; init; } = () => "";

    /// <summary>Hangs on the poster what shows how far the player has come: lamps, fruit, letters.</summary>
    public Action<Widget> Decorate { get; init; } = _ => { };

    /// <summary>Whether the event's table is valid. If not, the event counts as not planned.</summary>
    public Func<bool> HasValidTable { get; init; } = () => true;

    /// <summary>The event's host: a figure that looks out over the poster's frame.</summary>
    public (string Look, float Zoom)? Guest { get; init; }

    /// <summary>Time until the season ends, for an event that doesn't follow the schedule's own seasons.</summary>
    public Func<TimeSpan>? TimeLeft { get; init; }
}
