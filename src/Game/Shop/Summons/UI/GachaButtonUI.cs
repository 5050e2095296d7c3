namespace Gacha;

/// <summary>Summons so many at once, for gems.</summary>
/// <param name="name">Key of what it says, in which {0} is their number.</param>
public sealed class GachaButtonUI(ButtonLook look, GachaConfigData.Size size, string name)
    : CostButton(look, GetLocalizedString(name, size.Items))
{
    static readonly Sprite s_gem = LoadSpriteService.LoadCurrencyIcon(MoneyType.gem);

    protected override void OnCreated()
    {
        this.Sub<MoneyType>(MessageId.money_change, money =>
        {
            if (money == MoneyType.gem) ShowPrice();
        });
        ShowPrice();
    }

    void ShowPrice() => SetPrice(s_gem, $"{size.Gems}", PlayerService.GachaService.CanGacha(size));
}
