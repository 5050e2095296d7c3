namespace UI;

/// <summary>The amount that the player has of one currency, always up to date.</summary>
public sealed class CurrencyMoneyIconUI : Widget
{
    readonly MoneyType _moneyType;
    readonly Pill _pill;

    public CurrencyMoneyIconUI(MoneyType moneyType)
    {
        _moneyType = moneyType;
        _pill = Add(new Pill(LoadSpriteService.LoadCurrencyIcon(moneyType)).Fill());
    }

    public Image Icon => _pill.Icon;

    /// <summary>Called by a tap on the plus. Setting this adds the plus.</summary>
    public Action? More { set => _pill.More = value; }

    protected override void OnCreated()
    {
        this.Sub<MoneyType>(MessageId.money_change, type =>
        {
            if (type == _moneyType) UpdateValue();
        });
        UpdateValue();
    }

    void UpdateValue() => _pill.Text = Price.TextOf(_moneyType, PlayerService.MoneyService.GetMoney(_moneyType));
}
