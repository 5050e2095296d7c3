namespace Calendars;

/// <summary>A calendar's view. It opens by itself once a day if a lamp can be lit. A tap on the event's poster opens it, too.</summary>
public abstract class CalendarView : Activity
{
    protected CalendarView(ICalendar calendar) => Add(new CalendarPage(calendar, () => UIService.CloseActivityAsync(this).Forget()));

    public override bool IsOpaque => true;
}

public sealed class ActivityEventLogin() : CalendarView(PlayerService.EventLoginService);

public sealed class ActivityEventHalloweenLogin() : CalendarView(PlayerService.EventHalloweenService);
