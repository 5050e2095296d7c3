namespace UI;

/// <summary>The currency and the amount on a button with a price. The amount is red if the player can't pay it.</summary>
sealed class PriceLabel : Widget
{
    static readonly TextStyle
        s_enough = new(34, Weight.Bold, Kit.Palette.OnGold),
        s_resting = s_enough with { Color = Kit.Palette.Quiet },
        s_notEnough = s_enough with { Color = Kit.Palette.TooDear },
        s_maximum = s_enough with { Color = Kit.Palette.Maximum };

    readonly Image _moneyIcon;
    readonly Label _quantity;
    readonly Action<bool> _dress;
    Price? _shown;

    /// <param name="dress">Changes the look of the button. Called with whether the player can pay.</param>
    public PriceLabel(Action<bool> dress)
    {
        _dress = dress;
        this.Fill();
        _moneyIcon = Add(new Image(LoadSpriteService.LoadCurrencyIcon(MoneyType.gold)) { KeepShape = true }.Anchored(0, 0.5f, 62, 62, 42, 4));
        _quantity = Add(new Label(s_enough) { Align = Align.Center });
        Lay(hasIcon: true);
    }

    protected override void OnCreated() => this.Sub<MoneyType>(MessageId.money_change, money =>
    {
        if (_shown is { } price && price.Money == money) Dress(price.CanPay);
    });

    /// <summary>Shows a price, and from now on whether the player can pay it.</summary>
    public void Show(in Price price)
    {
        _shown = price;
        Lay(hasIcon: true);
        MoneyIcon = LoadSpriteService.LoadCurrencyIcon(price.Money);
        _quantity.Text = $"{price}";
        Dress(price.CanPay);
    }

    void Dress(bool canPay)
    {
        IsPayable = canPay;
        _quantity.Style = canPay ? s_enough : s_notEnough;
        _moneyIcon.Alpha = canPay ? 1 : 0.6f;
        _dress(canPay);
    }

    public bool IsPayable { get; private set; }
    public bool IsInCoins => _shown is { Money: MoneyType.gold };

    public Sprite MoneyIcon { set => _moneyIcon.Sprite = value; }

    public void SetData(string quantity, bool isEnough, bool isGold)
    {
        Lay(hasIcon: true);
        IsPayable = isGold;
        _quantity.Text = quantity;
        _quantity.Style = isGold ? s_enough : isEnough ? s_resting : s_notEnough;
        _moneyIcon.Alpha = isEnough ? 1 : 0.6f;
    }

    /// <summary>Shows a text instead of a price, when there is nothing more to buy.</summary>
    public void SetMax(string text)
    {
        (_shown, IsPayable) = (null, false);
        Lay(hasIcon: false);
        _quantity.Text = text;
        _quantity.Style = s_maximum;
    }

    void Lay(bool hasIcon)
    {
        _moneyIcon.Visible = hasIcon;
        _quantity.Fill(hasIcon ? 80 : 16, 0, 16, 8);
    }
}
