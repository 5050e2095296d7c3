namespace UI;

/// <summary>A button with a price. While the player can't pay, it is grey but still takes clicks, to say what is missing.</summary>
public class SpentButtonUI : BaseButtonUI, IPriced
{
    readonly PriceLabel _price;

    public SpentButtonUI() : base("ui/btn-price", "ui/btn-price-off")
    {
        Stake = Stake.Much;
        this.Sized(300, 84);
        _price = Add(new PriceLabel(SetSprite));
    }

    public bool IsPayable => _price.IsPayable;

    /// <inheritdoc cref="PriceLabel.Show"/>
    public void Show(in Price price) => _price.Show(price);

    /// <summary>For a currency that isn't in the player's wallet, such as the gold found in the mine.</summary>
    public void SetMoneyIcon(Sprite icon) => _price.MoneyIcon = icon;

    public void SetData(int quantity, bool canInteractable, bool isNotEnoughMoney) => SetData($"{quantity}", canInteractable, isNotEnoughMoney);

    public void SetData(string quantity, bool canInteractable, bool isNotEnoughMoney)
    {
        bool isGold = canInteractable && !isNotEnoughMoney;
        _price.SetData(quantity, !isNotEnoughMoney, isGold);
        SetSprite(isGold);
    }
}

/// <summary>Buys again and again while the player holds the button.</summary>
public class SpentButtonHoldUI : ButtonHold, IPriced
{
    static readonly Sprite s_normalSprite = Art.Sprite("ui/btn-price"), s_disableSprite = Art.Sprite("ui/btn-price-off"), s_maxSprite = Art.Sprite("ui/btn-disabled");

    readonly Image _targetImage;
    readonly PriceLabel _price;

    public SpentButtonHoldUI()
    {
        Stake = Stake.Much;
        this.Sized(300, 84);
        _targetImage = Add(new Image(s_normalSprite).Fill());
        _price = Add(new PriceLabel(SetSprite));
        foreach (var sprite in new[] { s_normalSprite, s_disableSprite, s_maxSprite }) sprite.Prepare();
    }

    public bool IsPayable => _price.IsPayable;
    public bool IsInCoins => _price.IsInCoins;

    /// <inheritdoc cref="PriceLabel.Show"/>
    public void Show(in Price price) => _price.Show(price);

    public void SetData(string quantity, bool canInteract)
    {
        _price.SetData(quantity, canInteract, canInteract);
        SetSprite(canInteract);
    }

    public void SetSprite(bool canInteract) => _targetImage.Sprite = canInteract ? s_normalSprite : s_disableSprite;

    /// <summary>Shows that there is no further level to buy.</summary>
    public void SetMax()
    {
        _price.SetMax(GetLocalizedString("max"));
        _targetImage.Sprite = s_maxSprite;
    }
}
