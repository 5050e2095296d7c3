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

/// <summary>Summons for an advertisement. While the next one is not there yet, it tells when it will be.</summary>
public sealed class GachaButtonAdsUI : AdsButtonUI
{
    readonly Label _adsProcess;
    readonly TimeRemainUI _timeRemainUI;

    public GachaButtonAdsUI()
    {
        _adsProcess = Add(Pieces.Text(ButtonLook.Ad.Text with { Size = 28 }, align: Align.Right).Fill(700, 0, 24, 9));
        _timeRemainUI = Add(new TimeRemainUI(ButtonLook.Disabled.Text, Align.Center).Fill(92, 0, 20, 9));
    }

    /// <param name="reload">Called when the wait is over.</param>
    public void Show(GachaType type, Action reload)
    {
        var summons = PlayerService.GachaService;
        int code = summons.CheckCanWatchAd(type);
        bool hasToWait = code == LogicCode.AD_IN_COUNT_DOWN;
        SetButtonName(hasToWait ? "" : GetLocalizedString("summon_for_free", summons.GetNumberOfGachaAd(type)));
        SetSprite(code == LogicCode.SUCCESS);
        _adsProcess.Text = GetLocalizedString("summon_ads_left", summons.GetAdsLeft(type), summons.GachaConfigData.AdsPerDay);
        _timeRemainUI.Visible = hasToWait;
        if (hasToWait) _timeRemainUI.SetData(summons.GetAdWait(type), reload);
    }
}
