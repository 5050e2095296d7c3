namespace Calendars;

/// <summary>A calendar's view. After the game's start and on each new day, it opens by itself if a lamp can be lit.</summary>
public abstract class CalendarView : Activity
{
    protected CalendarView(ICalendar calendar) => Add(new CalendarPage(calendar, () => UIService.CloseActivityAsync(this).Forget()));

    public override bool IsOpaque => true;
}

public sealed class ActivityEventLogin() : CalendarView(PlayerService.EventLoginService);

public sealed class ActivityEventHalloweenLogin() : CalendarView(PlayerService.EventHalloweenService);
