namespace UI;

/// <summary>The player's gold and gems.</summary>
public sealed class MainCurrencyUI : Widget, IFindable
{
    readonly CurrencyMoneyIconUI _gold, _gem;

    public MainCurrencyUI()
    {
        this.Sized(522, 60);
        _gold = Add(new CurrencyMoneyIconUI(MoneyType.gold).At(0, 0, 256, 60));
        _gem = Add(new CurrencyMoneyIconUI(MoneyType.gem).At(284, 0, 238, 60));
    }

    /// <summary>Where gold flies that the player earns.</summary>
    public Image GoldIcon => _gold.Icon;

    /// <summary>Where a reward is kept, if it is here.</summary>
    public Image? IconOf(ResourceItem reward) => reward switch
    {
        { ResourceType: ResourceType.money, ResourceId: (int)MoneyType.gold } => _gold.Icon,
        { ResourceType: ResourceType.money, ResourceId: (int)MoneyType.gem } => _gem.Icon,
        _ => null,
    };

    /// <summary>What a tap on the plus of the gems does.</summary>
    public Action? MoreGems { set => _gem.More = value; }
}
