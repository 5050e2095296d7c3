namespace UI;

/// <summary>Help for a player who lacks a currency, besides the market's offers.</summary>
/// <param name="Way">Way to a feature that brings more of the currency. Its button is left out if no wing has registered the way.</param>
public sealed record Shortage(ModalType Window, DirectionType Way = DirectionType.none)
{
    public FilmHelp? Film { get; init; }
}

/// <summary>An advertisement that pays some of a missing currency.</summary>
/// <param name="Text">Describes the reward.</param>
/// <param name="Watch">Shows the advertisement, and calls its argument once the reward is paid.</param>
public sealed record FilmHelp(Func<string> Text, Func<bool> CanWatch, Action<Action> Watch);

/// <summary>
/// The modals that show where to get more of a missing currency. Each wing registers its own:
/// <code>
/// Shortages.Add(new Shortage(ModalType.modal_not_enough_ore, DirectionType.tower), MoneyType.ore);
/// </code>
/// </summary>
public static class Shortages
{
    /// <summary>Seconds without a tap on the price after which the next tap is deliberate.</summary>
    const float Pause = 1;

    static readonly Dictionary<MoneyType, Shortage> s_shortages = [];

    public static void Add(Shortage shortage, params MoneyType[] moneys)
    {
        Templates.Add<ModalNotEnough>($"{shortage.Window}", () => [moneys[0]]);
        foreach (var money in moneys) s_shortages.Register(money, shortage, "shortage help for");
    }

    /// <summary>Whether there is any help to show for this currency, even if it only leads to a locked feature.</summary>
    public static bool Has(MoneyType money) => s_shortages.TryGetValue(money, out var shortage)
        && (PlayerService.DirectionService.Has(shortage.Way) || shortage.Film != null || FeatureLinks.FindOffer(money) != null);

    /// <summary>
    /// Opens the modal for a price that the player can't pay. After quick taps the modal stays closed, since the next tap could buy an offer in it.
    /// </summary>
    /// <returns>Whether the modal opens.</returns>
    public static bool OpenAfterPause(MoneyType money) => Touch.Pause >= Pause && Open(money);

    /// <returns>False if there is no help to show.</returns>
    public static bool Open(MoneyType money)
    {
        if (!Has(money)) return false;
        UIService.OpenModalAsync(s_shortages[money].Window, args: money).Forget();
        return true;
    }

    internal static Shortage Of(MoneyType money) => s_shortages[money];
}
