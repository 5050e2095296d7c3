/*
 * Builds the dialog that sells the golden page: a hero window with the player's level out of the
 * maximum, then one BattlePassPackUI for each pack in the config. A pack widget reads its price
 * and sold state once, in its constructor, and its button starts the store purchase. Success comes
 * back as a message that closes the dialog, so the widgets are not redrawn after a sale.
 */
namespace BattlePass;

/// <summary>Sells the golden page, and shows how many of its rewards can be claimed immediately.</summary>
public sealed class ModalBattlePassPremiumPack : ModalFrame
{
    public ModalBattlePassPremiumPack() : base(GetLocalizedString("golden_page"))
    {
        var window = Body.Add(new HeroWindow().Show(Pass.GetCurrentHeroShow()));
        window.Add(Pieces.Text(Styles.OnBattle with { Size = 96, Outline = 8, Color = Palette.Accent }, $"{Pass.GetLevel()}/{BattlePassConstant.MAX_LEVEL}").At(30, 30, 400, 130));
        window.Add(Pieces.Paragraph(Styles.OnBattle with { Size = 40 }, GetLocalizedString("golden_pages_at_once")).At(30, 160, 440, 0));
        foreach (var pack in Pass.Config.Packs) Body.Add(new BattlePassPackUI(pack));
    }

    static BattlePassService Pass => PlayerService.BattlePassService;

    protected override void OnCreated() => this.Sub(MessageId.battle_pass_premium_pack_purchase_success, Close);
}

/// <summary>A product that opens the golden page, with its rewards and its price.</summary>
sealed class BattlePassPackUI : Widget
{
    const float Height = 280, Cell = 134;

    public BattlePassPackUI(BattlePassIAPDetailCsv pack)
    {
        this.Sized(ModalFrame.Width, Height);
        Add(Pieces.Row(isInLight: true).Fill());
        Add(Pieces.Text(Styles.Heading, GetLocalizedString(pack.productId)).At(30, 16, 860, 56));
        Add(Pieces.Text(Styles.Body, GetLocalizedString(pack.PackDes)).At(30, 70, 868, 40));
        float left = 30;
        foreach (var reward in pack.rewards)
        {
            Add(new ModuleUiItemReward().At(left, 124, Cell, Cell)).InitData(reward, showAllValues: true);
            // Cells advance by 134 + 16 = 150, so they start at 30, 180, 330 and 480. The fourth
            // ends at 614, just left of the buy button at 618; a fifth would overlap it.
            left += Cell + 16;
        }
        var buy = Add(new BaseButtonUI(ButtonLook.Primary).At(618, 136, 280, 110).Named(pack.productId));
        // This flag belongs to the whole pass, not to one product, so once it is set every pack
        // reads as sold out.
        bool isOpen = PlayerService.BattlePassService.IsUnlockPremium;
        buy.SetData(isOpen ? GetLocalizedString("sold_out") : PlayerService.IAPService.GetPriceStringById(pack.productId), !isOpen);
        buy.OnClick += () => PlayerService.IAPService.PurchasePack(pack.productId);
    }
}
