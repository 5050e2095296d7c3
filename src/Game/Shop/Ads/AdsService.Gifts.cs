namespace Ads;

/// <summary>A flying gift, which costs an advertisement.</summary>
public readonly record struct MovableAdsData(float duration, ResourceItem reward);

/// <summary>Gifts for advertisements: lanterns that fly past with gold or gems, and a hero.</summary>
public sealed partial class AdsService
{
    readonly DailyFilms _movableFilms;
    float _deltaTimeMovableAd;

    protected override void OnNewDay() => Collection.MovableAdCount = 0;

    void UpdateMovableAds(float deltaTime)
    {
        if (_movableFilms.Left == 0 || !HasFilms) return;
        _deltaTimeMovableAd += deltaTime;
        if (_deltaTimeMovableAd < _config.Movable.Cooldown) return;
        _deltaTimeMovableAd = 0;
        ShowMovableAds();
    }

    /// <summary>Lets a lantern fly past with a random gift.</summary>
    public void ShowMovableAds()
    {
        // VisualRange keeps the lantern from changing the battle's random numbers.
        var reward = Chance.VisualRange(0, 2) < 1
            ? PlayerService.IdleRewardService.GetGoldReward(_config.Movable.GoldIdleSeconds)
            : new ResourceItem(ResourceType.money, (int)MoneyType.gem, _config.Movable.Gem);
        this.Pub(MessageId.open_movable_ads, new MovableAdsData(_config.Movable.Leg, reward));
    }

    public void WatchMovableAd(Action pay) => _movableFilms.Watch(pay);

    // --- The hero who joins for advertisements ---

    public AdsConfigData.HeroForFilms FirstAdBonus => _config.FirstBonus;
    public int FirstAdBonusCount => Collection.FirstAdBonusCount;
    public bool IsClaimFirstAdBonus => PlayerService.HeroService.IsHeroOwned(FirstAdBonus.Hero);
    public bool CanClaimFirstAdBonus => !IsClaimFirstAdBonus && FirstAdBonusCount >= FirstAdBonus.Ads;

    public void WatchFirstAdBonus(Action<bool> callback) => ShowAd(isPaid =>
    {
        if (isPaid) Collection.FirstAdBonusCount++;
        SavePlayerCollection();
        callback(isPaid);
    }, AdPlacementType.first_ad_bonus);

    public void ClaimFirstAdBonus()
    {
        if (!CanClaimFirstAdBonus) return;
        var hero = new ResourceItem(ResourceType.hero, FirstAdBonus.Hero, 1);
        ResourceService.Add(hero, EarnSource.first_ad_bonus, $"{hero.ResourceId}", ResourceFromType.ads);
        this.Pub(MessageId.claim_first_ad_bonus);
    }
}
