/*
 * Plugs the season pass into the game's shared registries: tables, saved data, store products,
 * feature unlocks, notification marks, windows, menu entries and pop-ups. Register only adds
 * entries, and the callbacks it hands over reach the service through Pass when they are invoked.
 * OpenAt, ShowForgotten and ClaimAll are the longer callbacks, and the first and last begin with
 * the service's entry check and do nothing more if it fails.
 */
using BattlePass;
using IAP;

namespace PlayerData;

public static partial class PlayerService
{
    public static BattlePassService BattlePassService => Singleton.Of<BattlePassService>();
}

/// <summary>Registers the Road Book. Called from the wing's Wiring.cs.</summary>
static class BattlePassWiring
{
    static BattlePassService Pass => PlayerService.BattlePassService;

    public static void Register()
    {
        Tables.Add(() => BattlePassConfigData.Compute(Curves.Read<BattlePassConfigData.Numbers>("battlePass")));
        PlayerSaveLoadService.AddCollection<PlayerBattlePassCollection>(PlayerCollectionName.PLAYER_BATTLE_PASS, "battle_pass");
        PlayerService.AddToStart(StartOrder.battle_pass, () => Pass);
        // Each pack becomes a store product of type battle_pass, and the delivery below is
        // registered under the same type. The two must stay equal for a purchase to reach the
        // service.
        StoreProducts.Add(() => Singleton.Of<LoadResourceService>().LoadCsv<BattlePassConfigData>().Packs
            .Select(pack => new IAPProductCsv(pack.productId, pack.price, IAPProductType.battle_pass)));
        StoreProducts.Deliver(IAPProductType.battle_pass, id => Pass.OnPurchaseBattlePassPremiumPack(id));

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.battle_pass);
        var marks = PlayerService.NotificationService;
        marks.Add(NotificationType.event_battle_pass_reward, FeatureType.battle_pass, () => Pass.IsHaveClaimableReward());
        marks.Add(NotificationType.event_battle_pass_quest, FeatureType.battle_pass, () => Pass.IsHaveClaimableQuest());

        Templates.Add<ModalBattlePassMain>(nameof(ModalType.modal_battle_pass));
        Templates.Add<ModalBattlePassPremiumPack>(nameof(ModalType.modal_battle_pass_purchase));
        Templates.Add<CheatBattlePass>(nameof(CheatBattlePass));
        MainMenuEntries.AddSideButton(SideButton.battle_pass, () =>
            new MenuFeatureButton(FeatureType.battle_pass, "road_book", ModalType.modal_battle_pass, NotificationType.event_battle_pass)
            {
                IsOffered = () => Pass.IsInSeason,
                CheckEntry = Pass.OnEnterBattlePassCalculate,
                Changes = [MessageId.battle_pass_new_season],
            });
        var way = new Way().Past(FeatureType.battle_pass).ToModal(ModalType.modal_battle_pass);
        PlayerService.DirectionService.Add(DirectionType.battle_pass, way);
        MainMenuEntries.AddPopUp(EntryPopUp.battle_pass, new PopUp(() => UIService.OpenModalAsync(ModalType.modal_battle_pass))
        { Feature = FeatureType.battle_pass, View = nameof(ModalType.modal_battle_pass) });
        MainMenuEntries.AddPopUp(EntryPopUp.forgotten_pages, new PopUp(ShowForgotten) { IsAtMidnight = true });
        // OpenAt stands before the direction in the chain, so that the hero is chosen before the
        // modal reads which one to show.
        MeetingPlaces.Add(HeroUnlockConditionType.battle_pass, new MeetingPlace
        {
            Way = new Way().Then(OpenAt).To(DirectionType.battle_pass), Gate = FeatureType.battle_pass,
            HasHero = hero => Pass.IsHeroInCurrentSeason(hero),
        });

        PatientPlayer.AddHabit(FeatureType.battle_pass, ClaimAll);
        // ClaimAll comes last because its loop is bounded by the level: run before the level is
        // raised, it would stop at the old one.
        RichPlayer.AddWealth(() =>
        {
            Pass.OnPurchaseBattlePassPremiumPack(Pass.GetFirstPremiumPack());
            Pass.CheatLevelBp(BattlePassConstant.MAX_LEVEL);
            ClaimAll();
        });
    }

    /// <summary>Called when the player looks for a certain hero, who becomes the hero of the season.</summary>
    static void OpenAt(int hero)
    {
        if (Pass.OnEnterBattlePassCalculate().IsSuccess) Pass.OnChangeHero(hero);
    }

    static async Task<bool> ShowForgotten()
    {
        if (Pass.Forgotten.Count == 0) return false;
        var paid = ResourceService.CombineResources(Pass.Forgotten);
        // Emptied only after the rewards were combined, but before the await: a second call while
        // the window is open then finds a count of 0 and returns false instead of showing them
        // again.
        Pass.Forgotten.Clear();
        return await UIService.ShowForgottenRewards("battle_pass", paid);
    }

    /// <summary>
    /// Tasks are claimed before rewards because they can add experience and so raise the level that
    /// bounds the loop.
    /// </summary>
    static void ClaimAll()
    {
        if (!Pass.OnEnterBattlePassCalculate().IsSuccess) return;
        foreach (var quest in Pass.GetAllPlayerQuests()) Pass.OnClaimQuest(quest.QuestId);
        // Results are ignored, so a refused level is simply passed over. At level 3 with only
        // level 2 claimable, both sides of levels 1 and 2 are tried, and the loop ends as soon as
        // nothing is left to claim.
        for (int level = 1; Pass.IsHaveClaimableReward() && level <= Pass.GetLevel(); level++)
            foreach (bool isPremium in new[] { false, true }) Pass.OnClaimBattlePassReward(level, isPremium, out _);
    }
}
