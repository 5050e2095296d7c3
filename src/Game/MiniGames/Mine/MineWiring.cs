/*
 * Connects the mine to the rest of the game: its table and save data, start-up, unlocking, badge,
 * expedition house, directions, shop entries, templates and automatic players. Register runs once
 * the wing's wiring calls it, and nearly everything it adds reads MinerService through delegates,
 * so the mine's state is looked up at the time of each call.
 */
using IAP;
using Miner;
using Shop;

namespace PlayerData;

public static partial class PlayerService
{
    public static MinerService MinerService => Singleton.Of<MinerService>();
}

/// <summary>Registers the mine. Called from the wing's Wiring.cs.</summary>
static class MineWiring
{
    static MinerService Mine => PlayerService.MinerService;

    public static void Register()
    {
        MineRunWiring.Register();
        Tables.Add(() => Curves.Read<MinerConfigData>("mine"));
        PlayerSaveLoadService.AddCollection<PlayerMinerCollection>(PlayerCollectionName.PLAYER_MINER, "mine");
        // MinerService's constructor loads MinerConfigData and the saved collection, so the table
        // and the collection are registered before it is needed.
        PlayerService.AddToStart(StartOrder.miner, () => Mine);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.mine);
        // The badge follows plays only, and a free play takes precedence over one for an
        // advertisement. A hero waiting at the top is handled by ComesFirst on the house below.
        PlayerService.NotificationService.Add(NotificationType.mine, FeatureType.mine, () => Mine.GetPlayMineType() switch
        {
            PlayMineType.Free => ShowNotificationType.dot,
            PlayMineType.Ad => ShowNotificationType.ad,
            _ => ShowNotificationType.none,
        });
        var house = new ExpeditionHouse(FeatureType.mine, NotificationType.mine, () => UIService.OpenMineModalAsync(ModalType.modal_mine))
        { Fact = MineNews.Fact, News = MineNews.Describe, ComesFirst = () => Mine.GetRecruitAtTheTop() != null };
        MainMenuEntries.AddHouse(ExpeditionType.mine, house);
        var ways = PlayerService.DirectionService;
        ways.Add(DirectionType.mine, new Way()
            .Past(FeatureType.mine).ToTab(SheetType.sheet_expedition).ToModal(ModalType.modal_mine));
        // The argument is passed on to the modal, which the mine direction above does not do.
        ways.Add(DirectionType.mine_market, new Way().Past(FeatureType.expedition).Past(FeatureType.mine)
            .Then(hero => UIService.OpenModalAsync(ModalType.modal_mine, args: hero).Forget()));
        // HasHero checks the configured recruits and not their progress, so heroes who have
        // already joined still match.
        MeetingPlaces.Add(HeroUnlockConditionType.mine_market, new MeetingPlace
        {
            Way = new Way().To(DirectionType.mine_market), Gate = FeatureType.mine,
            HasHero = hero => Mine.Recruits.Any(row => row.Hero == hero),
        });
        Shortages.Add(new Shortage(ModalType.modal_mine_special_pack), MoneyType.crystal);
        // OnPurchaseSpecialPack also checks the heroes again, since the charter's shorter way may
        // already be complete.
        LastingPacks.Add(IAPProductType.mine_special_pack, () => Mine.IsPurchasesSpecialPack, () => Mine.OnPurchaseSpecialPack());

        Templates.Add<ModalMine>(nameof(ModalType.modal_mine));
        Templates.Add<ModalMineMarketInstruction>(nameof(ModalType.modal_mine_market_instruction));
        Templates.Add<ModalMineConfirmBuyCrystal>(nameof(ModalType.modal_mine_confirm_buy_crystal));
        Templates.Add<ModalMineInstruction2>(nameof(ModalType.modal_mine_instruction_2));
        Templates.Add<CheatMiner>(nameof(CheatMiner));
        // The huge experience value does not overflow, because AddMineExp adds it to the current
        // experience as a long.
        RichPlayer.AddWealth(() =>
        {
            Mine.AddMineExp(int.MaxValue);
            Mine.CheatUnlockArea(MinerDataConstant.MAX_AREA, MinerDataConstant.MAX_LEVEL_IN_AREA);
        });
        // One MineHabits instance serves all visits. Its fields remember the field being dug and
        // whether a run was started; a new instance for each visit would dig the same field twice.
        PatientPlayer.AddHabit(FeatureType.mine, new MineHabits().Visit);
        PatientPlayer.AddHabit(FeatureType.mine, () =>
        {
            // Result codes are ignored because refusals are normal here: while one hero walks,
            // OnRecruitHero turns the others away, so the table's order decides who goes first.
            foreach (var row in Mine.Recruits)
            {
                Mine.OnRecruitHero(row.Hero);
                Mine.OnClaimRecruitHero(row.Hero);
            }
            // Heroes come first, and then the cheapest goods: not all of the expensive elder stones are needed.
            if (Mine.Recruits.All(row => MinerService.HasJoined(row.Hero)))
                foreach (var offer in Mine.GetMarketItems().OrderBy(offer => offer.Cost)) Mine.OnMarketItemPurchase(offer.ItemSlot);
        });
    }
}
