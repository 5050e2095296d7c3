/*
 * Converts dates to whole seconds or milliseconds since the Unix epoch, and durations to text for
 * the player. ToUnits hands times under an hour to ToStringForDisplay if more than one unit is
 * wanted.
 */
using System.Globalization;

namespace TimeManager;

public static class TimeExtension
{
    /// <summary>
    /// Floor rounds toward the past also before the epoch: half a second before it gives -1, not 0.
    /// </summary>
    public static long TimeInSeconds(this DateTime time, long delta = 0) =>
        (long)Math.Floor((time - TimeConstant.TimeBase).TotalSeconds) + delta;

    public static long TimeInMilliseconds(this DateTime time, long delta = 0) =>
        (long)Math.Floor((time - TimeConstant.TimeBase).TotalMilliseconds) + delta;

    /// <summary>Returns a countdown: 03:04, 02:03:04, and above a day 26:03:04 or, with days shown, "1d 02:03:04".</summary>
    public static string ToStringForDisplay(this TimeSpan time, bool showDays = false)
    {
        var fixedForm = CultureInfo.InvariantCulture;
        if (time.Days > 0 && showDays) return string.Create(fixedForm, $@"{GetLocalizedString(LocalizeConstant.X_D, time.Days)} {time:hh\:mm\:ss}");
        if (time.Days > 0) return string.Create(fixedForm, $@"{time.Days * 24 + time.Hours}:{time:mm\:ss}");
        return time.ToString(time.Hours > 0 ? @"hh\:mm\:ss" : @"mm\:ss", fixedForm);
    }

    /// <summary>Returns a time in its largest units, such as "6 d 4 h" or "9 h 12 min".</summary>
    public static string ToUnits(this TimeSpan time, int units)
    {
        if (units > 1 && time < TimeSpan.FromHours(1)) return time.ToStringForDisplay();
        (string Key, int Count)[] all = [("unit_days", time.Days), ("unit_hours", time.Hours), ("unit_minutes", time.Minutes)];
        // Leading zero units are dropped, but minutes stay, so an empty time still shows 0
        // minutes. A zero after the first unit shown is kept.
        return string.Join(' ', all.SkipWhile(unit => unit.Count == 0 && unit != all[^1]).Take(units)
            .Select(unit => GetLocalizedString(unit.Key, unit.Count)));
    }
}
