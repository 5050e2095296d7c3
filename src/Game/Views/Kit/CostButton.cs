namespace Kit;

public interface IPriced
{
    /// <summary>Whether the player can pay now.</summary>
    bool IsPayable { get; }
    /// <summary>Whether the price is in coins, which the player keeps earning anyway.</summary>
    bool IsInCoins => false;
}

/// <summary>A button with a name and a price. While the player can't pay, it is grey but still takes clicks, to say what is missing.</summary>
public class CostButton : BaseButtonUI, IPriced
{
    readonly ButtonLook _look;
    readonly Label _name, _price;
    readonly Image _icon;
    Price? _shown;
    bool _isBesideOwned, _isOffered;
    Widget? _present;
    Label? _presentText;

    public CostButton(ButtonLook look, string name) : base(look)
    {
        (_look, Stake) = (look, Stake.Much);
        this.Sized(480, 134);
        _name = Add(Pieces.Text(look.Text with { Size = 46 }, name, Align.Center).Across(10, 62, 20, 20));
        var cost = Add(new Stack { Horizontal = true, Gap = 12, FitWidth = true }.Anchored(0.5f, 0, 0, 50, 0, 66));
        _icon = cost.Add(new Image { KeepShape = true }.Sized(50, 50));
        _price = cost.Add(new Label(look.Text with { Size = 38 }) { FitWidth = true }.Sized(0, 50));
    }

    public string Name { set => _name.Text = value; }

    public bool IsPayable { get; private set; } = true;
    /// <summary>Set this to none if the line below the name isn't a price.</summary>
    public override Stake Stake => _shown is { } price && !price.Amount.IsGreaterThanZero() ? Stake.None : base.Stake;

    /// <summary>Text on a gold tag, for an extra that the player gets for free, such as "+2 free".</summary>
    public string ExtraText
    {
        set
        {
            if (_present == null)
            {
                _present = Add(Pieces.Tag(out _presentText));
                _present.Pivot = new Vector2(1, 0.5f);
                _present.Anchored(1, 1, 0, 44, -4, 8);
                _presentText.FullWidthChanged += width => _present.SizeDelta = new Vector2(width + 32, 44);
            }
            (_presentText!.Text, _present.Visible) = (value, value.Length > 0);
        }
    }

    /// <summary>Buys again and again while the player holds the button and can pay.</summary>
    /// <param name="buy">Buys once. Returns false to end the series.</param>
    public void WhileHeld(Func<bool> buy)
    {
        var hold = Add(new ButtonHold { Stake = Stake.Much }.Fill());
        hold.OnClick += () =>
        {
            Touch.HoldFired();
            if (!buy() || _shown is { CanPay: false }) hold.StopHolding();
        };
    }

    protected override void OnCreated() => this.Sub<MoneyType>(MessageId.money_change, money =>
    {
        if (_shown is { } price && price.Money == money) ShowPrice(price);
    });

    /// <summary>Shows a price, and from now on whether the player can pay it.</summary>
    /// <param name="besideOwned">Whether the player's amount stands before the price: "24 / 1".</param>
    /// <param name="isOffered">If false, the button is grey even if the player can pay.</param>
    public CostButton Show(Price price, bool besideOwned = false, bool isOffered = true)
    {
        (_shown, _isBesideOwned, _isOffered) = (price, besideOwned, isOffered);
        ShowPrice(price);
        return this;
    }

    void ShowPrice(in Price price)
    {
        string text = !price.Amount.IsGreaterThanZero() ? GetLocalizedString("daily_pack_free_name")
            : _isBesideOwned ? $"{Price.TextOf(price.Money, PlayerService.MoneyService.GetMoney(price.Money))} / {price}" : $"{price}";
        SetPrice(LoadSpriteService.LoadCurrencyIcon(price.Money), text, price.CanPay && _isOffered);
    }

    /// <summary>Unlike <see cref="Show"/>, this doesn't follow the player's money.</summary>
    public CostButton SetPrice(Sprite icon, string price, bool canPay = true)
    {
        (_icon.Sprite, _price.Text, IsPayable) = (icon, price, canPay);
        SetSprite(canPay);
        return this;
    }

    protected override void Dress(bool isBright)
    {
        base.Dress(isBright);
        _icon.Alpha = isBright ? 1 : 0.7f;
        bool isQuiet = (_shown?.CanPay ?? IsPayable) || _look == ButtonLook.Claim;
        var style = isBright ? _look.Text : ButtonLook.Disabled.Text with { Color = isQuiet ? Palette.Quiet : Palette.TooDear };
        (_name.Style, _price.Style) = (style with { Size = 46 }, style with { Size = 38 });
    }
}
