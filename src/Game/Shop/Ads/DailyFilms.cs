namespace Ads;

/// <summary>The films of one kind that were watched today, as a record keeps them.</summary>
public interface IFilmCount
{
    int Watched { get; set; }

    /// <summary>Before that there is no other. Kept only where one has to wait.</summary>
    DateTime Next
    {
        get => default;
        set { }
    }
}

/// <summary>Something that some films a day pay for. The count begins anew in the <c>OnNewDay</c> of the service that has it.</summary>
public sealed class DailyFilms(AdPlacementType placement, int perDay, Func<IFilmCount> count, Action save)
{
    /// <summary>Between two of them.</summary>
    public TimeSpan Wait { get; init; }

    public int PerDay => perDay;

    /// <summary>Today, whether they may be watched now or later.</summary>
    public int Left => Math.Max(0, perDay - count().Watched);

    public bool CanWatch => Check() == LogicCode.SUCCESS;

    public ShowNotificationType Mark => CanWatch ? ShowNotificationType.ad : ShowNotificationType.none;

    TimeSpan UntilNext => count().Next - TimeService.CurrentTime;

    /// <summary>0, or the code of what is in the way.</summary>
    public int Check() => Left == 0 ? LogicCode.REACH_MAX_NUMBER_WATCH_AD
        : UntilNext > TimeSpan.Zero ? LogicCode.AD_IN_COUNT_DOWN : LogicCode.SUCCESS;

    /// <summary>Shows one, or says why there is none.</summary>
    /// <param name="pay">Called when it has paid, and is counted.</param>
    public void Watch(Action pay)
    {
        int code = Check();
        if (code != LogicCode.SUCCESS) UIService.ShowLogicCodePopup(code);
        else PlayerService.AdsService.ShowAd(isPaid =>
        {
            if (!isPaid) return;
            Count();
            pay();
        }, placement);
    }

    /// <summary>One has paid that nobody had to see.</summary>
    public void Count()
    {
        var watched = count();
        watched.Watched++;
        watched.Next = TimeService.CurrentTime + Wait;
        save();
    }

    /// <summary>Lets a button say what the next one brings, or how long it has to wait.</summary>
    /// <param name="reload">Called when the wait is over.</param>
    public void ShowOn(AdsButtonRemainUI button, string brings, Action reload) =>
        button.SetData(brings, CanWatch, Left > 0 ? UntilNext : TimeSpan.Zero, reload);
}
