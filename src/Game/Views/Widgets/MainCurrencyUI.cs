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

    /// <summary>Icon to which earned gold flies.</summary>
    public Image GoldIcon => _gold.Icon;

    /// <summary>Icon of a reward's currency; null for anything but gold and gems.</summary>
    public Image? IconOf(ResourceItem reward) => reward switch
    {
        { ResourceType: ResourceType.money, ResourceId: (int)MoneyType.gold } => _gold.Icon,
        { ResourceType: ResourceType.money, ResourceId: (int)MoneyType.gem } => _gem.Icon,
        _ => null,
    };

    /// <summary>Called by a tap on the plus sign beside the gems.</summary>
    public Action? MoreGems { set => _gem.More = value; }
}
