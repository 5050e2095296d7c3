using Ads;
using Shop;

namespace FirstPurchase;

/// <summary>Shows the gifts for the first purchase. After that purchase, closing the view in any way claims them.</summary>
public sealed class FirstPurchaseActivity : FriendPage
{
    const float CellSize = 172, CellPitch = 196, CellTop = 330;

    public FirstPurchaseActivity() : base(GetLocalizedString("first_purchase"), Hero, GetLocalizedString("first_purchase_line"))
    {
        var others = Shop.FirstPurchaseRewards.Where(reward => reward.ResourceType != ResourceType.hero).ToArray();
        for (int i = 0; i < others.Length; i++)
        {
            var cell = Picture.Add(new ModuleUiItemReward().At(
                Canvas.Width / 2 + (i - others.Length / 2f) * CellPitch + (CellPitch - CellSize) / 2, CellTop, CellSize, CellSize));
            cell.InitData(others[i]);
        }
        bool isDue = Shop.CanClaimFirstPurchase;
        Picture.Add(new Bubble(GetLocalizedString(isDue ? "first_purchase_bought" : "first_purchase_text"), 34).At(560, 540, 460, 220));
        var button = new BaseButtonUI(isDue ? ButtonLook.Claim : ButtonLook.Secondary, GetLocalizedString(isDue ? "take_it_all" : "first_purchase_later"));
        AddButton(button.Named("take"));
        button.OnClick += Close;
    }

    static ShopService Shop => PlayerService.ShopService;
    public static int Hero =>
        Shop.FirstPurchaseRewards.Find(reward => reward.ResourceType == ResourceType.hero)?.ResourceId ?? HeroConstant.HERO_DEFAULT;

    public static Task<bool> Open() => UIService.OpenActivityAsync(nameof(ActivityType.activity_first_purchase), playAnimation: false);

    /// <summary>Opens the view if there are gifts to claim, and once before the purchase, to introduce them.</summary>
    public static async Task<bool> OpenIfDue()
    {
        bool isNews = !Shop.IsFirstShowFirstPurchase && PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.first_purchase);
        if (!isNews && !Shop.CanClaimFirstPurchase) return false;
        if (isNews) Shop.SetShowFirstPurchase();
        return await Open();
    }

    protected override void OnDestroyed()
    {
        if (Shop.ClaimFirstPurchase() is { Count: > 0 } paid) UIService.ShowRewards(paid);
    }
}

/// <summary>
/// Opens <see cref="FirstPurchaseActivity"/> from the main screen. After the first purchase, that view opens by itself once the player has seen
/// the bought rewards.
/// </summary>
public sealed class FirstPurchaseBtn() : FriendButton("first_purchase", FirstPurchaseActivity.Hero, () => FirstPurchaseActivity.Open().Forget(),
    IsWaiting, NotificationType.none, MessageId.on_claim_first_purchase)
{
    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub(MessageId.on_close_pop_up_show_reward, OpenIfBought);
        this.Sub(MessageId.membership_purchase_success, OpenIfBought);
        this.Sub(MessageId.newbie_gift_purchased, OpenIfBought);
    }

    static bool IsWaiting() =>
        !PlayerService.ShopService.IsClaimedFirstPurchase && PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.first_purchase);

    void OpenIfBought()
    {
        if (PlayerService.ShopService.CanClaimFirstPurchase) OpenAfterMoment().Forget();
    }

    /// <summary>Opens the view after any celebrations on the main screen.</summary>
    async Task OpenAfterMoment()
    {
        await Wait.Until(() => UIService.Showing.Count == 0, Lifetime);
        if (PlayerService.ShopService.CanClaimFirstPurchase) await UIService.Surprise(FirstPurchaseActivity.Open);
    }
}
