namespace UI;

/// <summary>One reward, with its icon and its amount. A tap can open a preview.</summary>
public class ModuleUiItemReward : ItemCell
{
    static readonly Sprite s_holderMoney = Art.Sprite("box_rarity/holder_item_money"), s_holderSpecial = Art.Sprite("box_rarity/holder_item_special");
    /// <summary>Amount from which there is no room for all digits.</summary>
    static readonly BigNumber s_million = BigNumber.Normal(1e6f);

    Image? _iconType;
    bool _isShowPreview, _previewHeroBp, _showAllValues;
    Action? _onClickItem;

    public ResourceItem ResourceItem { get; private set; } = new();

    /// <param name="previewHeroBp">Whether a tap on a hero opens a preview, too.</param>
    /// <param name="showAllValues">Whether an amount below a million is written in full.</param>
    public virtual void InitData(ResourceItem resourceItem, bool isShowPreview = true, bool previewHeroBp = false, bool showAllValues = false)
    {
        (ResourceItem, _isShowPreview, _previewHeroBp) = (resourceItem, isShowPreview, previewHeroBp);
        _showAllValues = showAllValues && resourceItem.ResourceBigNumber < s_million;
        Icon = LoadSpriteService.LoadIcon(resourceItem.ResourceType, resourceItem.ResourceId);
        LoadHolderImage(resourceItem);
        LoadIconType(resourceItem.ResourceType);
        ShowAmount(resourceItem, resourceItem.ResourceBigNumber);
    }

    /// <summary>Lets the reward appear after some seconds, while its amount counts up.</summary>
    public Tween Appear(float delay)
    {
        const float Counting = 0.3f;
        var (item, whole) = (ResourceItem, ResourceItem.ResourceBigNumber);
        if (whole > BigNumber.One)
            Tween.Run(this, "count", Counting, t => ShowAmount(item, t < 1 ? whole * t : whole), realTime: true, delay: delay);
        return this.PopIn(delay);
    }

    public void SetOnClick(Action callback) => _onClickItem = callback;

    void ShowAmount(ResourceItem item, in BigNumber amount)
    {
        bool isMoney = item.ResourceType == ResourceType.money;
        Count = amount.GetValueInInteger() == -1 ? "∞"
            : !isMoney && amount == BigNumber.One ? ""
            : item.ResourceType == ResourceType.remove_ads ? GetLocalizedString("x_days", amount.GetValueInInteger())
            : _showAllValues ? amount.GetValueInDouble().ToString("N0", PlayerCulture)
            : isMoney ? Price.TextOf((MoneyType)item.ResourceId, amount)
            : amount.GetValueTextInNormal(false);
    }

    protected virtual void LoadHolderImage(ResourceItem item) => SetSprite(item.ResourceType switch
    {
        ResourceType.remove_ads or ResourceType.auto_booster or ResourceType.hero => s_holderSpecial,
        ResourceType.item_random or ResourceType.zodiac_star_random => LoadSpriteService.LoadHolderRaritySprite((RarityEnum)item.ResourceId),
        _ => RarityService.GetRarity(item.ResourceType, item.ResourceId) is >= 0 and var rarity
            ? LoadSpriteService.LoadHolderRaritySprite(rarity) : s_holderMoney,
    });

    /// <summary>Adds a small icon that distinguishes weapons from armour.</summary>
    protected virtual void LoadIconType(ResourceType type)
    {
        string? name = type switch { ResourceType.gear_weapon => "weapon_icon_type", ResourceType.gear_armor => "armor_icon_type", _ => null };
        if (name != null) (_iconType ??= Add(new Image().Anchored(0, 1, 52, 52, 22, -22))).Sprite = LoadSpriteService.LoadIconType(name);
        if (_iconType != null) _iconType.Visible = name != null;
    }

    public override void PlaySound() { }

    protected override void OnClickBtn()
    {
        base.OnClickBtn();
        // The callback may pay the reward, and so turn on the preview, but only for later taps.
        bool isPreviewed = _isShowPreview;
        _onClickItem?.Invoke();
        if (isPreviewed) PreviewService.ShowPreview(ResourceItem.ResourceType, ResourceItem.ResourceId, _previewHeroBp);
    }
}
