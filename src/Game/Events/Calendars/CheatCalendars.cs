/*
 * Builds a cheat panel whose buttons each call CheatEvening on one login service, looked up at the
 * click.
 */
namespace Calendars;

public sealed class CheatCalendars : CheatPanel
{
    public CheatCalendars() : base("Calendars")
    {
        AddButton("Lamplighter: next evening", () => PlayerService.EventLoginService.CheatEvening());
        AddButton("Pumpkins: next evening", () => PlayerService.EventHalloweenService.CheatEvening());
        AddButton("Seven: next evening", () => PlayerService.SevenDayLoginService.CheatEvening());
    }
}
