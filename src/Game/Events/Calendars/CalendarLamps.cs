/*
 * Draws seven lamps with their glows and shows the week the player has reached. The constructor
 * creates the images without a state, and Show sets them on creation and again whenever calendar
 * gifts are claimed.
 */
namespace Calendars;

/// <summary>The lamps of the player's current week, on a calendar's poster.</summary>
sealed class CalendarLamps : Widget
{
    const int Week = CalendarConfigData.Week;
    const float Zoom = 0.42f, Pitch = 63, Right = 4, Foot = 4, Light = 190;
    static readonly Color s_light = Palette.Lamplight.Fade(0.4f);

    readonly ICalendar _calendar;
    readonly (Image Glow, Image Lamp)[] _lamps;

    public CalendarLamps(ICalendar calendar)
    {
        _calendar = calendar;
        _lamps = [.. Enumerable.Range(0, Week).Select(MakeLamp)];
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.event_halloween_login_claimed_reward, Show);
        Show();
    }

    (Image, Image) MakeLamp(int place)
    {
        var (width, height) = (240 * Zoom, 480 * Zoom);
        // Counts from the right edge, so the last lamp stands outermost and each earlier one 63
        // units further left.
        float right = -Right - width / 2 - (Week - 1 - place) * Pitch;
        return (Add(new Image("fx/glow") { Tint = s_light }.Anchored(1, 0, Light, Light, right, height * 0.84f + Foot)),
            Add(new Image().Anchored(1, 0, width, height, right, height / 2 + Foot)));
    }

    void Show()
    {
        // First evening of the current week: 7 evenings reached give 6 / 7 * 7 + 1 = 1, and 8 give
        // 8.
        int first = Math.Max(0, _calendar.Evenings.Reached - 1) / Week * Week + 1;
        for (int i = 0; i < Week; i++)
        {
            var evening = EveningLamp.StateOf(_calendar.Evenings, first + i);
            (_lamps[i].Glow.Visible, _lamps[i].Lamp.Sprite) = (evening != Evening.ToCome, EveningLamp.PictureOf(_calendar.Lamp, evening));
        }
    }
}
