namespace Calendars;

/// <summary>The lamps of this week, on the poster.</summary>
sealed class CalendarLamps : Widget
{
    const float Zoom = 0.42f, Pitch = 63, Right = 4, Foot = 4;

    static readonly Color s_light = Color.Parse("#FFD98A").Fade(0.4f);

    public CalendarLamps(ICalendar calendar)
    {
        const int Week = CalendarConfigData.Week;
        var evenings = calendar.Evenings;
        int first = Math.Max(0, evenings.Reached - 1) / Week * Week;
        for (int i = 0; i < Week; i++)
        {
            int day = first + i + 1;
            var state = evenings.IsTaken(day) ? Evening.Done : evenings.CanTake(day) ? Evening.Today : Evening.ToCome;
            var (width, height) = (240 * Zoom, 480 * Zoom);
            float x = -Right - width / 2 - (Week - 1 - i) * Pitch;
            if (state != Evening.ToCome) Add(new Image("fx/glow") { Tint = s_light }.Anchored(1, 0, 190, 190, x, height * 0.84f + Foot));
            Add(new Image(EveningLamp.PictureOf(calendar.Lamp, state)).Anchored(1, 0, width, height, x, height / 2 + Foot));
        }
    }
}
