namespace IdleReward;

/// <summary>
/// The player's hero pushes a cart with the gold of a claim. The heap grows with the idle time, and the cart's board shows the amount.
/// </summary>
sealed class GoldCart : Widget
{
    const double LittleHeap = 3600, HalfHeap = 6 * 3600;

    readonly BigNumber _gold;
    readonly Image _coin;
    readonly Label _amount;

    /// <param name="idleTime">In seconds.</param>
    public GoldCart(List<ResourceItem> rewards, double idleTime, float heroZoom)
    {
        _gold = rewards.Find(IsGold)?.ResourceBigNumber ?? BigNumber.Zero;
        this.Sized(660, 544);
        var (heroX, heroWidth) = (617 + 90 * heroZoom, 180 * heroZoom);
        Add(new Image("fx/shadow").At(60, 506, 520, 56));
        Add(new Image("fx/shadow").At(heroX - heroWidth / 2, 512, heroWidth, 44));
        Add(new Image(idleTime < LittleHeap ? "home/gold-cart-little" : idleTime < HalfHeap ? "home/gold-cart-half" : "home/gold-cart").Fill());
        var board = Add(new Stack { Horizontal = true, Gap = 18, FitWidth = true }.Anchored(0.5f, 1, 0, 84, 0, -310));
        _coin = board.Add(new Image(LoadSpriteService.LoadCurrencyIcon(MoneyType.gold)) { KeepShape = true }.Sized(66, 84));
        _amount = board.Add(new Label(Styles.OnBattle with { Size = 60, Outline = 6 }) { FitWidth = true }.Sized(0, 84));
        Hero = Add(new FigureImage($"hero_{PlayerService.HeroService.GetHeroUsing()}") { Zoom = heroZoom, FacesLeft = true }.StandAt(heroX, 538)).Puppet;
        Hero.Held = PlayerService.GearService.Weapons.WornPicture;
        Counted = 1;
    }

    public Puppet Hero { get; }

    public void Unload()
    {
        if (Scene.Find<MainCurrencyUI>() is { } purse) _coin.FlyCoinsTo(_coin.Sprite!, purse.GoldIcon);
    }

    /// <summary>Share of the gold that the board shows, from 0 to 1.</summary>
    public float Counted { set => _amount.Text = Price.TextOf(MoneyType.gold, _gold * value); }

    public static bool IsGold(ResourceItem item) => item is { ResourceType: ResourceType.money, ResourceId: (int)MoneyType.gold };
}
