namespace Calendars;

/// <summary>
/// A calendar's view. It opens after a tap on the event's poster. If a lamp can be lit, it also opens by itself, after the start of the game and on
/// each new day.
/// </summary>
public abstract class CalendarView : Activity
{
    protected CalendarView(ICalendar calendar) => Add(new CalendarPage(calendar, () => UIService.CloseActivityAsync(this).Forget()));

    public override bool IsOpaque => true;
}

public sealed class ActivityEventLogin() : CalendarView(PlayerService.EventLoginService);

public sealed class ActivityEventHalloweenLogin() : CalendarView(PlayerService.EventHalloweenService);
