/*
 * Lights the registered badges in one game and then plays like a stubborn user until none of them
 * shows a dot. The table s_actions says what makes each badge appear; the test runs these actions,
 * closes the announcements and requires that each registered badge is shown. A loop then taps the
 * button that Next picks from the front view, goes back when nothing is left to press, and ends at
 * home with no dot. The set of tapped buttons keeps it from pressing the same useless button for
 * ever.
 */
using Collectibles;
using Events;
using Orchards;

namespace Views;

/// <summary>Each badge leads to something to do, and disappears when that is done.</summary>
[Collection("Game")]
public sealed class MarkTests : IDisposable
{
    const int ManyTaps = 2000;
    /// <summary>Seconds to wait for the next button, since a dungeon takes a while.</summary>
    const double LongestWait = 45;

    /// <summary>For each badge an action after which it is shown. A wing that registers a badge adds a line here.</summary>
    static readonly Dictionary<NotificationType, Action> s_actions = new()
    {
        [NotificationType.daily_quest] = Everyday,
        [NotificationType.roulette] = Everyday,
        [NotificationType.mail] = Everyday,
        [NotificationType.support] = Everyday,
        [NotificationType.leaderboard] = Everyday,
        [NotificationType.booster] = Everyday,
        [NotificationType.dungeon] = () =>
        {
            // Makes the hero strong enough for the fights that the badge leads to, and gives one
            // key for each dungeon.
            PlayerService.PlayerStatsService.CheatStatLevel(StatType.attack, 1_000_000);
            foreach (var dungeon in Dungeons.Dungeon.All) PlayerService.MoneyService.SetMoney(dungeon.Key, BigNumber.One);
        },
        [NotificationType.diary] = () =>
        {
            PlayerService.QuestService.GoTo(36);
            PlayerService.DiaryService.CheatCompletedAllQuests();
        },
        [NotificationType.event_battle_pass_quest] = () => PlayerService.BattlePassService.OnEnterBattlePassCalculate(),
        [NotificationType.event_battle_pass_reward] = Everyday,
        [NotificationType.shop_summon] = Everyday,
        [NotificationType.first_ad_bonus] = () =>
        {
            FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
            for (int film = 0; film < 3; film++)
            {
                PlayerService.AdsService.WatchFirstAdBonus(_ => { });
                Room.Run(3);
            }
        },
        [NotificationType.skill_enhance] = Skill(104, 20),
        [NotificationType.skill_slot_1] = Skill(105),
        [NotificationType.skill_slot_2] = Skill(106),
        [NotificationType.skill_slot_3] = Skill(107),
        [NotificationType.skill_slot_4] = Skill(108),
        [NotificationType.skill_slot_5] = Skill(109),
        [NotificationType.skill_slot_6] = Skill(110),
        [NotificationType.pet_enhance] = Pet(104, 20),
        [NotificationType.pet_slot_1] = Pet(105),
        [NotificationType.pet_slot_2] = Pet(106),
        [NotificationType.pet_slot_3] = Pet(107),
        [NotificationType.pet_slot_4] = Pet(108),
        [NotificationType.pet_slot_5] = Pet(109),
        // A better weapon than the equipped one.
        [NotificationType.weapon] = () =>
        {
            // The order matters. QuickEquip must run while only 101 is owned, or the better 104
            // would be equipped at once and leave nothing to do.
            PlayerService.GearService.Weapons.Earn(101, 1);
            PlayerService.GearService.Weapons.Places.QuickEquip();
            PlayerService.GearService.Weapons.Earn(104, 1);
        },
        [NotificationType.item_linking_weapon] = Own(ResourceType.gear_weapon, 101, 102, 103, 104),
        [NotificationType.item_linking_pet] = Own(ResourceType.pet, 101, 102, 103),
        [NotificationType.item_linking_skill] = Own(ResourceType.skill, 101, 102, 103),
        [NotificationType.enhance_hero_notification] = () => PlayerService.MoneyService.AddMoney(MoneyType.exp_shard, 1),
        [NotificationType.mastery_normal] = () => PlayerService.MasteryService.Mastery.Earn(1),
        [NotificationType.mastery_ascension] = () =>
        {
            // The level must pass the maximum of the normal mastery before the ascension has
            // anything to offer.
            PlayerService.HeroService.CheatLevelHero(HeroConstant.HERO_DEFAULT, HeroConstant.MASTERY_LEVEL_MAX + 1);
            PlayerService.MasteryService.Ascension.Earn(1);
        },
        [NotificationType.expedition_alchemy] = () => PlayerService.MoneyService.AddMoney(MoneyType.ore, 20),
        [NotificationType.armor] = () => PlayerService.GearService.Armors.Earn(104, 20),
        [NotificationType.ring] = () =>
        {
            PlayerService.RingService.OnEarnRing(new Ring.PlayerRing { Id = 1, Level = 1 });
            PlayerService.MoneyService.AddMoney(MoneyType.ring_dust, 50);
        },
        [NotificationType.world_land_idle_soul_max] = FillLand,
        [NotificationType.expedition_tower] = Everyday,
        [NotificationType.artifact_can_equip] = () =>
        {
            PlayerService.WorldLandService.GetPlayerLand(1)!.Level = 5;
            PlayerService.ArtifactService.Artifacts.Earn(102);
        },
        [NotificationType.zodiac] = () =>
        {
            // The pet is enhanced as far as its copies allow, so that it is well developed when
            // the star arrives.
            PlayerService.PetService.Pets.Earn(102, 100);
            while (PlayerService.PetService.Pets.CanEnhance(102)) PlayerService.PetService.Pets.Enhance(102);
            PlayerService.ZodiacService.OnReceiveZodiacStar(1, 1);
        },
        [NotificationType.mine] = Everyday,
        [NotificationType.event_letter] = Letters(EventLetter.LetterFeast.LongSign),
        [NotificationType.thanksgiving] = Letters(EventLetter.LetterFeast.Harvest),
        [NotificationType.newbie_gift] = () => PlayerService.NewbieGiftService.PurchaseNewbieGift("lw_newbie_2"),
        [NotificationType.endless_treasure] = Everyday,
        [NotificationType.event_angry_giant] = Everyday,
        [NotificationType.event_login] = () => Gates.Begin(EventType.event_login),
        [NotificationType.event_halloween_login_reward] = () => Gates.Begin(EventType.event_halloween_login),
        [NotificationType.expedition_world_land] = () => PlayerService.WorldLandService.OnUnlockLand(2),
        [NotificationType.event_summon] = Ripen(OrchardKind.Summer),
        [NotificationType.event_new_year] = Ripen(OrchardKind.NewYear),
        [NotificationType.event_lunar_new_year] = Ripen(OrchardKind.PaperMoon),
    };

    /// <summary>Buttons that need no badge, since their view is opened to press them.</summary>
    static readonly string[] s_mainButtons = ["spin", "claim", "battle", "send", "yes", "free", "link", "receive_all", "pick", "take"];

    /// <summary>
    /// Built without opening the gates first; the test opens them itself and then has the
    /// announcements to close.
    /// </summary>
    readonly Room _room = new();

    static NotificationService Marks => PlayerService.NotificationService;

    /// <summary>
    /// For badges that appear without any action. The entry is still needed as a sign that the
    /// badge was considered.
    /// </summary>
    static void Everyday() { }

    static void FillLand()
    {
        PlayerService.HeroService.OnEarnNewHero(104);
        PlayerService.WorldLandService.OnBindingHeroToLand(101, 1);
        // Filled directly, since gathering this much would take long in play.
        PlayerService.WorldLandService.GetPlayerLand(1)!.IdleSoul = BigNumber.Normal(1e6f);
    }

    /// <summary>
    /// Like Skill, Own, Letters and Pet, this only returns an action. The static table is built
    /// before a game is running, so nothing here may touch a service until the action is called.
    /// </summary>
    static Action Ripen(OrchardKind kind) => () =>
    {
        Gates.Begin(kind.Type);
        var orchard = Orchard.All.First(orchard => orchard.Kind == kind);
        // Fails here, with the cause in sight, if the event did not open. Otherwise the test would
        // only report a missing badge later.
        Assert.True(orchard.Check().IsSuccess);
        orchard.OnSummon(35);
    };

    static Action Skill(int id, int copies = 1) => () => PlayerService.SkillService.OnEarnSkill(id, copies);

    static Action Own(ResourceType type, params int[] ids) => () => Array.ForEach(ids, id => CollectibleWiring.KindOf(type).Earn(id, 1));

    static Action Letters(EventLetter.LetterFeast feast) => () =>
    {
        Gates.Begin(feast.Type);
        // One letter of each id from 1 to 10, so that words can be completed.
        for (int id = 1; id <= 10; id++) ResourceService.Add(new ResourceItem(feast.Letter, id, 1), EarnSource.mail, null, ResourceFromType.normal);
    };

    static Action Pet(int id, int copies = 1) => () => PlayerService.PetService.Pets.Earn(id, copies);

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Every_badge_leads_to_something_to_do_and_disappears_when_it_is_done()
    {
        Gates.OpenAll();
        // The actions share one game, so a new one must not put out a badge that another has lit.
        foreach (var give in s_actions.Values) give();
        // A badge is shown only after its feature was announced.
        for (Room.Run(1); Room.Modals.Current != null; Room.Run(1)) Touch.GoBack();
        Assert.All(Marks.Registered, mark =>
            Assert.True(Marks.CheckCanShowNotification(mark) != ShowNotificationType.none, $"{mark} is never shown: add an action to MarkTests."));

        // Holds null as well, because a round that finds no button adds its empty result. Marked
        // never yields null, so this does no harm.
        var tapped = new HashSet<Button?>();
        for (int taps = 0; Marks.Registered.Any(IsLit) || !IsAtHome; taps++)
        {
            // The limit turns an endless loop into a failure that names the badges still lit.
            Assert.True(taps < ManyTaps, $"These badges never disappear: {string.Join(", ", Marks.Registered.Where(IsLit))}.");
            // When the views are closed, another badge may appear.
            if (!Marks.Registered.Any(IsLit))
            {
                // Nothing is lit, but a view is still open. Going back one view per round leads
                // home, where the loop can end.
                Touch.GoBack();
                Room.Run(0.5);
                continue;
            }
            // More buttons may lie further down the list.
            if (Next() == null && Room.Modals.Current?.Object.GetInChildren<ScrollView>() is { } list) list.Offset = list.Range;
            // Next looks at the scene again on each call, so the wait ends as soon as a button
            // appears, for example after a fight.
            for (double waited = 0; Next() == null && waited < LongestWait; waited += 0.5) Room.Run(0.5);
            var next = Next();
            // Rewards earned meanwhile may have brought a badge back.
            if (next == null && IsAtHome) tapped.Clear();
            else if (next == null) Touch.GoBack();
            else _room.Tap(next);
            // The bag leads to several features, and a hero takes one shard at a time.
            if (next is not ({ Parent.Object.Name: "bag" } or { Object.Name: "enhance" })) tapped.Add(next);
            Room.Run(1);
        }
        // The services report no dot any more; this makes sure that the main screen shows no
        // leftover badge either. The paths tell where one is.
        Assert.Empty(Marked().Select(button => PathTo(button.Object)));

        // Marked puts tabs first and keeps the order of the scene otherwise. From tab, A, B it
        // therefore picks B, then A, then the tab. A main button is the last resort and may be
        // pressed repeatedly, as tapped does not apply to it.
        Button? Next() => Marked().LastOrDefault(button => !tapped.Contains(button)) ?? MainButton();
    }

    /// <summary>
    /// Expects an object below Scene.Root, since it climbs through the parents until it meets the
    /// root.
    /// </summary>
    static string PathTo(SceneObject item) => item.Parent == Scene.Root ? item.Name : $"{PathTo(item.Parent!)}/{item.Name}";

    /// <summary>
    /// Gives null when neither an activity nor a modal is open. Besides the named buttons it
    /// accepts an unopened cell of the tower's board, but only while the tower's badge is lit.
    /// </summary>
    static Button? MainButton() => (Activity ?? (View?)Room.Modals.Current)?.Object.GetAllInChildren<Button>(alsoInactive: false)
        .Find(button => button.Interactable && (s_mainButtons.Contains(button.Object.Name)
            || button is MiniGame.Array2DPoint { IsOpened: false } && IsLit(NotificationType.expedition_tower)));

    static Activity? Activity => ActivityContainer.Find(UiConstant.ACTIVITIES)!.Front;

    static bool IsAtHome => UIService.IsInMainMenu && Room.Modals.Current == null && Activity == null;

    /// <summary>
    /// Only a dot counts. A badge of type ad passes the first check as shown, but the loop does not
    /// have to make it disappear.
    /// </summary>
    static bool IsLit(NotificationType mark) => Marks.CheckCanShowNotification(mark) == ShowNotificationType.dot;

    /// <summary>
    /// A modal covers an activity, and both cover the main canvas, so only the topmost of them is
    /// searched for badges.
    /// </summary>
    static Widget Front => (Widget?)Room.Modals.Current ?? (Widget?)Activity ?? Boot.Application.Canvas;

    /// <summary>The front view's buttons with a badge. The last one is tapped first, and tabs after all others.</summary>
    static List<Button> Marked() => [.. Front.Object.GetAllInChildren<Badge>()
        .Where(badge => badge.Object.ActiveInHierarchy).Select(badge => badge.Object.GetInParents<Button>())
        .OfType<Button>().Where(button => button.IsWithinTouch)
        .OrderByDescending(button => button is MenuButtonUI)];
}
