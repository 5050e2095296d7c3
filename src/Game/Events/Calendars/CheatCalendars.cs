namespace Calendars;

public sealed class CheatCalendars : CheatPanel
{
    public CheatCalendars() : base("Calendars")
    {
        AddButton("Lamplighter: an evening", () => PlayerService.EventLoginService.CheatEvening());
        AddButton("Pumpkins: an evening", () => PlayerService.EventHalloweenService.CheatEvening());
        AddButton("Seven: an evening", () => PlayerService.SevenDayLoginService.CheatEvening());
    }
}
