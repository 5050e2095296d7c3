namespace UI;

/// <summary>What helps when a money has run out, besides what the market has of it.</summary>
/// <param name="Window">The key of the window that tells it.</param>
/// <param name="Way">To where there is more of it. As long as no wing has that, there is no button.</param>
public sealed record Shortage(ModalType Window, DirectionType Way = DirectionType.none)
{
    public FilmHelp? Film { get; init; }
}

/// <param name="Text">What it brings.</param>
/// <param name="Watch">Gets what is to be done when it has paid.</param>
public sealed record FilmHelp(Func<string> Text, Func<bool> CanWatch, Action<Action> Watch);

/// <summary>
/// The windows that tell where there is more of a money. Each wing enters its own, and whoever lacks that money gets it to see:
/// <code>
/// Shortages.Add(new Shortage(ModalType.modal_not_enough_ore, DirectionType.tower), MoneyType.ore);
/// </code>
/// </summary>
public static class Shortages
{
    /// <summary>Seconds after which whoever presses a price again has not just tapped on.</summary>
    const float Pause = 1;

    static readonly Dictionary<MoneyType, Shortage> s_shortages = [];

    public static void Add(Shortage shortage, params MoneyType[] moneys)
    {
        Templates.Add<ModalNotEnough>($"{shortage.Window}", () => [moneys[0]]);
        foreach (var money in moneys) s_shortages.Enter(money, shortage, "help for a lack of");
    }

    /// <summary>There is something that helps now.</summary>
    public static bool Has(MoneyType money) => s_shortages.TryGetValue(money, out var shortage)
        && (PlayerService.DirectionService.Has(shortage.Way) || shortage.Film != null || FeatureLinks.FindOffer(money) != null);

    /// <summary>
    /// For a price. Nobody is sold anything by accident: whoever goes on buying until nothing is left is offered more only when he presses
    /// again after a pause.
    /// </summary>
    /// <returns>False if nothing is offered.</returns>
    public static bool OpenAfterPause(MoneyType money) => Touch.Pause >= Pause && Open(money);

    /// <returns>False if nothing is offered.</returns>
    public static bool Open(MoneyType money)
    {
        if (!Has(money)) return false;
        UIService.OpenModalAsync(s_shortages[money].Window, args: money).Forget();
        return true;
    }

    internal static Shortage Of(MoneyType money) => s_shortages[money];
}
