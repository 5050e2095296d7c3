namespace UI;

/// <summary>
/// The windows that tell where there is more of a money. Each wing enters its own, and whoever lacks that money gets it to see:
/// <code>
/// Shortages.Add&lt;ModalNotEnoughExpShard&gt;(ModalType.modal_not_enough_exp_shard, MoneyType.exp_shard);
/// </code>
/// </summary>
public static class Shortages
{
    static readonly Dictionary<MoneyType, ModalType> s_windows = [];

    /// <param name="moneys">The window gets as its argument the one that is missing.</param>
    public static void Add<T>(ModalType window, params MoneyType[] moneys) where T : Modal, new()
    {
        Templates.Add<T>($"{window}", () => [moneys[0]]);
        foreach (var money in moneys) s_windows.Enter(money, window, "window for a lack of");
    }

    public static bool Has(MoneyType money) => s_windows.ContainsKey(money);

    /// <returns>False if there is none.</returns>
    public static bool Open(MoneyType money)
    {
        if (!s_windows.TryGetValue(money, out var window)) return false;
        UIService.OpenModalAsync(window, args: money).Forget();
        return true;
    }
}
