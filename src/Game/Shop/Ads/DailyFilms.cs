namespace Ads;

/// <summary>Stored count of the advertisements of one kind that were watched today.</summary>
public interface IFilmCount
{
    int Watched { get; set; }

    /// <summary>Time from which the next advertisement can be watched. Stored only if the player has to wait between two advertisements.</summary>
    DateTime Next
    {
        get => default;
        set { }
    }
}

/// <summary>
/// Advertisements of one kind, of which the player can watch only some a day. The service that owns them resets the count in its <c>OnNewDay</c>.
/// </summary>
public sealed class DailyFilms(AdPlacementType placement, int perDay, Func<IFilmCount> count, Action save)
{
    /// <summary>Time that the player has to wait between two advertisements.</summary>
    public TimeSpan Wait { get; init; }

    public int PerDay => perDay;

    /// <summary>Number of advertisements left for today, even if the player has to wait for the next one.</summary>
    public int Left => Math.Max(0, perDay - count().Watched);

    public bool CanWatch => Check() == LogicCode.SUCCESS;

    public ShowNotificationType Mark => CanWatch ? ShowNotificationType.ad : ShowNotificationType.none;

    TimeSpan UntilNext => count().Next - TimeService.CurrentTime;

    /// <summary>Returns 0 if the daily limit and the wait allow an advertisement now, or else the code of the reason.</summary>
    public int Check() => Left == 0 ? LogicCode.REACH_MAX_NUMBER_WATCH_AD
        : UntilNext > TimeSpan.Zero ? LogicCode.AD_IN_COUNT_DOWN : LogicCode.SUCCESS;

    /// <summary>Shows an advertisement, or tells the player why there is none.</summary>
    /// <param name="pay">Called when the player has earned the reward, and the advertisement is counted.</param>
    public void Watch(Action pay)
    {
        int code = Check();
        if (code != LogicCode.SUCCESS) UIService.ShowLogicCodePopup(code);
        else PlayerService.AdsService.ShowAd(isPaid =>
        {
            if (!isPaid) return;
            CountOne();
            pay();
        }, placement);
    }

    /// <summary>Counts an advertisement. Called directly if the player gets the reward without watching one.</summary>
    public void CountOne()
    {
        var watched = count();
        watched.Watched++;
        watched.Next = TimeService.CurrentTime + Wait;
        save();
    }

    /// <summary>Shows on a button what the next advertisement brings, or how long the player has to wait for it.</summary>
    /// <param name="reload">Called when the wait is over.</param>
    public void ShowOn(AdsButtonRemainUI button, string brings, Action reload) =>
        button.SetData(brings, CanWatch, Left > 0 ? UntilNext : TimeSpan.Zero, reload);
}
