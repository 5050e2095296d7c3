namespace UI;

/// <summary>
/// A button with a price, grey while the player cannot pay it. It takes clicks all the same, so that its owner can say what is missing.
/// </summary>
public class SpentButtonUI : BaseButtonUI
{
    readonly PriceLabel _price;

    public SpentButtonUI() : base("ui/btn-price", "ui/btn-price-off")
    {
        this.Sized(300, 84);
        _price = Add(new PriceLabel(SetSprite));
    }

    /// <inheritdoc cref="PriceLabel.Show"/>
    public void Show(in Price price) => _price.Show(price);

    public void SetMoneyIcon(MoneyType type) => _price.SetMoneyIcon(type);

    public void SetData(int quantity, bool canInteractable, bool isNotEnoughMoney) => SetData($"{quantity}", canInteractable, isNotEnoughMoney);

    public void SetData(string quantity, bool canInteractable, bool isNotEnoughMoney)
    {
        bool isGold = canInteractable && !isNotEnoughMoney;
        _price.SetData(quantity, !isNotEnoughMoney, isGold);
        SetSprite(isGold);
    }
}

/// <summary>The same, for buying again and again while it is held.</summary>
public class SpentButtonHoldUI : ButtonHold
{
    static readonly Sprite s_normalSprite = Art.Sprite("ui/btn-price"), s_disableSprite = Art.Sprite("ui/btn-price-off"), s_maxSprite = Art.Sprite("ui/btn-disabled");

    readonly Image _targetImage;
    readonly PriceLabel _price;

    public SpentButtonHoldUI()
    {
        this.Sized(300, 84);
        _targetImage = Add(new Image(s_normalSprite).Fill());
        _price = Add(new PriceLabel(SetSprite));
        foreach (var sprite in new[] { s_normalSprite, s_disableSprite, s_maxSprite }) sprite.Prepare();
    }

    /// <inheritdoc cref="PriceLabel.Show"/>
    public void Show(in Price price) => _price.Show(price);

    public void SetData(string quantity, bool canInteract)
    {
        _price.SetData(quantity, canInteract, canInteract);
        SetSprite(canInteract);
    }

    public void SetSprite(bool canInteract) => _targetImage.Sprite = canInteract ? s_normalSprite : s_disableSprite;

    /// <summary>There is no further level.</summary>
    public void SetMax()
    {
        _price.SetMax(GetLocalizedString("max"));
        _targetImage.Sprite = s_maxSprite;
    }
}

/// <summary>Claims what the mine brought: for free, for an advertisement, or not yet.</summary>
public sealed class MineClaimButton : SpentButtonUI
{
    static readonly Sprite s_normalSprite = Art.Sprite("ui/btn-claim"), s_adSprite = Art.Sprite("ui/btn-ad");

    public void SetQuantity(int quantity) => SetData(quantity, IsInteractable(), isNotEnoughMoney: false);

    public void SetStageButton(PlayMineType type)
    {
        if (type == PlayMineType.None)
        {
            SetSprite(false);
            return;
        }
        SetInteractable(true, changeSprite: false);
        SetSprite(type == PlayMineType.Free ? s_normalSprite : s_adSprite);
    }
}

public enum PlayMineType { None, Free, Ad }
