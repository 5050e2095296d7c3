using System.Globalization;

namespace TimeManager;

public static class TimeExtension
{
    public static long TimeInSeconds(this DateTime time, long delta = 0) =>
        (long)Math.Floor((time - TimeConstant.TimeBase).TotalSeconds) + delta;

    public static long TimeInMilliseconds(this DateTime time, long delta = 0) =>
        (long)Math.Floor((time - TimeConstant.TimeBase).TotalMilliseconds) + delta;

    /// <summary>A countdown: 03:04, 02:03:04, and above a day 26:03:04 or, with days shown, "1d 02:03:04".</summary>
    public static string ToStringForDisplay(this TimeSpan time, bool showDays = false)
    {
        CultureInfo fixedForm = CultureInfo.InvariantCulture;
        if (time.Days > 0 && showDays) return string.Create(fixedForm, $@"{LocalizeService.GetLocalizedString(LocalizeConstant.X_D, time.Days)} {time:hh\:mm\:ss}");
        if (time.Days > 0) return string.Create(fixedForm, $@"{time.Days * 24 + time.Hours}:{time:mm\:ss}");
        return time.ToString(time.Hours > 0 ? @"hh\:mm\:ss" : @"mm\:ss", fixedForm);
    }

    /// <summary>A long wait in its two largest units: "6 d 4 h", "9 h 12 min", and in the last hour 12:34.</summary>
    public static string ToTwoUnits(this TimeSpan time)
    {
        if (time.Days > 0) return LocalizeService.GetLocalizedString("x_days_hours", time.Days, time.Hours);
        return time.Hours > 0 ? LocalizeService.GetLocalizedString("x_hours_minutes", time.Hours, time.Minutes) : time.ToStringForDisplay();
    }
}
