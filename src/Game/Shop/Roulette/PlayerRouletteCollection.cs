/*
 * Holds the saved state of the wheel, which RouletteService changes and stores. The two interfaces
 * map their general names onto the saved fields, so the day, the watched count and the next time
 * exist only once.
 */
using Ads;

namespace Roulette;

/// <summary>The player's turns of the wheel of fortune today.</summary>
public sealed class PlayerRouletteCollection : BasePlayerComponent, IDailyRecord, IFilmCount
{
    [CloudField("number_spin")] public int NumberSpin { get; set; }
    [CloudField("time_refresh")] public DateTime TimeRefresh { get; set; }
    [CloudField("can_spin_free")] public bool CanSpinFree { get; set; } = true;
    [CloudField("number_watch_ad")] public int NumberWatchAd { get; set; }
    [CloudField("next_time_watch_ad")] public DateTime NextTimeWatch { get; set; }

    /// <summary>Slot whose reward is not granted yet.</summary>
    [CloudField("target")] public int? Target { get; set; }

    protected override void Mend()
    {
        (NumberSpin, NumberWatchAd) = (Math.Max(0, NumberSpin), Math.Max(0, NumberWatchAd));
        // A slot index must lie in 0 to 7, because ClaimReward uses it to index the slots; a
        // stored 8 becomes null and grants nothing.
        if (Target is < 0 or >= SpinWheel.SlotCount) Target = null;
    }

    DateTime IDailyRecord.Day { get => TimeRefresh; set => TimeRefresh = value; }
    int IFilmCount.Watched { get => NumberWatchAd; set => NumberWatchAd = value; }
    DateTime IFilmCount.Next { get => NextTimeWatch; set => NextTimeWatch = value; }
}
