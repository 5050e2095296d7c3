using Kit;
using Messengers;
using Money;
using PlayerData;
using Sprites;

namespace UI;

/// <summary>The player's gold and gems.</summary>
public sealed class MainCurrencyUI : Widget, IFindable
{
    readonly Pill _gold, _gem;

    public MainCurrencyUI()
    {
        this.Sized(522, 60);
        _gold = Add(new Pill(LoadSpriteService.LoadCurrencyIcon(MoneyType.gold)).At(0, 0, 256, 60));
        _gem = Add(new Pill(LoadSpriteService.LoadCurrencyIcon(MoneyType.gem)).At(284, 0, 238, 60));
    }

    /// <summary>Where gold flies that the player earns.</summary>
    public Image GoldIcon => _gold.Icon;

    /// <summary>What a tap on the plus of the gems does.</summary>
    public Action? MoreGems { set => _gem.More = value; }

    public void Initilize()
    {
        this.Sub<MoneyType>(MessageId.money_change, Show);
        Show(MoneyType.gold);
        Show(MoneyType.gem);
    }

    void Show(MoneyType type)
    {
        var money = PlayerService.MoneyService.GetMoney(type);
        if (type == MoneyType.gold) _gold.Text = money.GetValueTextInNormal(false);
        else if (type == MoneyType.gem) _gem.Text = $"{money.GetValueInInteger()}";
    }
}
