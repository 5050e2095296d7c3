namespace Ads;

/// <summary>Stored count of today's advertisements of one kind.</summary>
public interface IFilmCount
{
    int Watched { get; set; }

    /// <summary>Time from which the next advertisement can be watched, if the player has to wait.</summary>
    DateTime Next
    {
        get => default;
        set { }
    }
}

/// <summary>Advertisements of one kind, with a daily limit. Their service resets the count in its <c>OnNewDay</c>.</summary>
public sealed class DailyFilms(AdPlacementType placement, int perDay, Func<IFilmCount> count, Action save)
{
    /// <summary>Time between two advertisements.</summary>
    public TimeSpan Wait { get; init; }

    public int PerDay => perDay;

    /// <summary>Number of advertisements left for today.</summary>
    public int Left => Math.Max(0, perDay - count().Watched);

    public bool CanWatch => Check() == LogicCode.SUCCESS;

    public ShowNotificationType Mark => CanWatch ? ShowNotificationType.ad : ShowNotificationType.none;

    TimeSpan UntilNext => count().Next - TimeService.CurrentTime;

    /// <summary>Returns whether an advertisement is allowed now, as a <see cref="LogicCode"/>.</summary>
    public int Check() => Left == 0 ? LogicCode.REACH_MAX_NUMBER_WATCH_AD
        : UntilNext > TimeSpan.Zero ? LogicCode.AD_IN_COUNT_DOWN : LogicCode.SUCCESS;

    /// <summary>Shows an advertisement, or tells the player why there is none.</summary>
    /// <param name="pay">Called when the player has earned the reward.</param>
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

    /// <summary>Counts an advertisement, or a reward that the player gets without one.</summary>
    public void CountOne()
    {
        var watched = count();
        watched.Watched++;
        watched.Next = TimeService.CurrentTime + Wait;
        save();
    }

    /// <summary>Shows on a button what the next advertisement brings, or the wait for it.</summary>
    /// <param name="reload">Called when the wait is over.</param>
    public void ShowOn(AdsButtonRemainUI button, string brings, Action reload) =>
        button.SetData(brings, CanWatch, Left > 0 ? UntilNext : TimeSpan.Zero, reload);
}
