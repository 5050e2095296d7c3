/*
 * Tests runs through the ring dungeon, from choosing a card and fighting a floor to receiving the
 * ring. Some tests drive the screen with taps and Play, others call the service directly, and both
 * work on the one run in Service.RingRun. A won floor moves the run on to the next choice; a
 * defeat, giving up or winning the last floor ends it, sets RingRun to null and hands over the
 * ring. Several tests restart the game or send a second ending to check that a run is neither lost
 * nor paid twice.
 */
using Dungeons;
using Ring;
using Views;

namespace Modes;

/// <summary>Runs through the forge. However a run ends, it brings one ring and costs one key.</summary>
public sealed class RingRunTests : DungeonTest
{
    const GameplayMode Forge = GameplayMode.ring_dungeon;
    /// <summary>
    /// An unusual strength, so that the effects which a test put into a ring can be told apart from
    /// others by their value.
    /// </summary>
    const float Gift = 0.11f;

    static RingService Rings => PlayerService.RingService;
    static ScreenDungeonRing Screen => Scene.Find<ScreenDungeonRing>()!;
    /// <summary>
    /// Reads the run from the service each time, since a restart or a new entry may replace it. It
    /// is null between runs, so tests that expect the end read Service.RingRun itself.
    /// </summary>
    static PlayerDungeonRing Run => Service.RingRun!;
    static DungeonRingConfigData Table => Service.DungeonRingConfigData;

    /// <summary>
    /// Builds a card with a known effect in place of a drawn one. With `isForRing` the effect goes
    /// to the reward, otherwise to the fighter.
    /// </summary>
    static RingDungeonCardData Card(string effect, bool isForRing = false)
    {
        var card = new RingDungeonCardData
        {
            CardType = isForRing ? RingDungeonEnhanceType.enhance_reward : RingDungeonEnhanceType.enhance_fighter,
            CardEffectRarity = RingEffectRarity.B, CardModeId = 1,
        };
        card.CardEffect.InitData(Curves.Effect(effect, Gift));
        return card;
    }

    void Tap(string name)
    {
        _room.Tap(Room.Named(Screen, name));
        Room.Run(0.5);
    }

    /// <summary>
    /// Clicks a button of the modal now open, and fails if there is none. The second afterwards
    /// lets the answer take effect.
    /// </summary>
    static void Answer(string button)
    {
        ((Button)Room.Named(Room.Modals.Current!, button)).Click();
        Room.Run(1);
    }

    [Fact]
    public void Floors_are_played_with_taps_and_their_gifts_go_into_the_ring()
    {
        Enter(Forge);
        for (int floor = 1; floor <= 3; floor++)
        {
            Assert.Equal((floor, false, 3), (Run.CurrentFloor, Run.IsFighting, Run.RingDungeonCards.Count));
            // Puts a known card in the second place, and GoOn then shows the changed choice. That
            // is the card tapped below as card_1, which is how three gifts get into the ring.
            Run.RingDungeonCards[1] = Card("more_gold", isForRing: true);
            Screen.GoOn();
            Room.Run(0.5);
            // Tapped before a card is chosen, so it must not start the fight.
            Tap("battle");
            Assert.False(Run.IsFighting);
            Tap("card_1");
            Tap("battle");
            Win();
            Room.Run(3);
        }
        // Going back and answering yes gives the run up after three won floors, and the ring keeps
        // the gifts collected so far.
        Touch.GoBack();
        Room.Run(0.5);
        Answer("yes");
        var ring = Rings.GetRing(Assert.Single(Rings.GetAllRingsId()))!;
        Assert.Equal(3, ring.RingEffects.Count(effect => effect.EffectValue == Gift));
        Tap("claim");
        Room.Run(0.5);
        Assert.Equal((GameplayMode.campaign, 0, null), (Battle.gameplayMode, Service.GetKeys(Forge), Service.RingRun));
        Assert.Empty(_room.Errors);
    }

    /// <summary>
    /// The tap on claim follows the hero's fall at once, as from a player who is still tapping in
    /// the fight. The result must stay.
    /// </summary>
    [Fact]
    public void Late_taps_on_skills_do_not_close_the_result_of_a_run()
    {
        Enter(Forge);
        Screen.Play(Card("attack"));
        Room.Run(0.5);
        KillHero();
        _room.TapInto<ScreenDungeonRing>("claim");
        Assert.True(Screen.IsOver);
    }

    /// <summary>
    /// Floor 0 stands for no run. After a victory the next floor is already saved, and after a
    /// defeat the ring is already given, because Restart follows with no Room.Run in between.
    /// </summary>
    [Theory]
    [InlineData("choosing", 1, false)]
    [InlineData("fighting", 1, true)]
    [InlineData("just won", 2, false)]
    [InlineData("just lost", 0, false)]
    public void The_game_can_be_closed_at_any_point_of_a_run(string point, int floor, bool isFighting)
    {
        Enter(Forge);
        if (point != "choosing") Screen.Play(Card("attack"));
        Room.Run(0.5);
        if (point == "just won") Win();
        if (point == "just lost") KillHero();
        Restart();
        Room.Run(2);
        Assert.Equal((floor, point == "just lost" ? 1 : 0), (Service.RingRun?.CurrentFloor ?? 0, Rings.GetRingOwnedNumber()));
        if (floor == 0) return;
        Answer("yes");
        // The run goes on just where it was: a hero is on the field if a fight was under way, and
        // none if a card was still to be chosen.
        Assert.Equal((Forge, isFighting, isFighting), (Battle.gameplayMode, Run.IsFighting, Battle.Player != null));
        Touch.GoBack();
        Room.Run(0.5);
        Answer("yes");
        // Going on with a saved run takes no second key, and giving it up brings one ring.
        Assert.Equal((1, 0), (Rings.GetRingOwnedNumber(), Service.GetKeys(Forge)));
        Assert.Empty(_room.Errors);
    }

    /// <summary>
    /// Closing the question with back decides nothing: the run can still be entered and no ring is
    /// given. It is asked again after the next restart, and there the answer no ends the run.
    /// </summary>
    [Fact]
    public void Only_the_answer_no_ends_an_unfinished_run_and_gives_its_ring()
    {
        Enter(Forge);
        Restart();
        Room.Run(2);
        // `Gates.OpenAll` makes the game ask a second time whether to continue the run.
        for (int times = 0; times < 2; times++)
        {
            Touch.GoBack();
            Room.Run(1);
        }
        Assert.Equal((null, true, 0), (Room.Modals.Current, Service.CanEnterDungeon(Forge), Rings.GetRingOwnedNumber()));
        Restart();
        Room.Run(2);
        Answer("no");
        Assert.Equal((GameplayMode.campaign, null, 1), (Battle.gameplayMode, Service.RingRun, Rings.GetRingOwnedNumber()));
    }

    [Fact]
    public void The_door_is_open_only_as_long_as_there_is_a_run_or_a_key()
    {
        // The run takes the key, so the door can stay open here only because of the run.
        Service.OnEnterRingDungeon(heroPoint: 0, isSweep: false);
        // The task is not awaited; the second that follows gives the sheet time to open.
        Workshop.ViewOpener.Open(nameof(SheetType.sheet_dungeon)).Forget();
        Room.Run(1);
        var door = (DungeonSelectElement)Room.Named(Scene.Find<SheetDungeonSelectUI>()!, $"{Forge}");
        Assert.Equal("enter", door.Way!.Object.Name);
        Enter(Forge);
        Service.OnGetOutOfRingDungeon();
        Screen.OpenGameCampaign();
        Room.Run(1);
        // Run and key are both gone, so the same door now offers the way by advertisement.
        Assert.Equal("enter_by_ad", door.Way!.Object.Name);
    }

    /// <summary>A floor's result stays, even if the player has just chosen to end the run.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_floor_ends_once(bool isWon)
    {
        Enter(Forge);
        Screen.Play(Card("health"));
        Room.Run(0.5);
        Touch.GoBack();
        Room.Run(0.5);
        ((Button)Room.Named(Room.Modals.Current!, "yes")).Click();
        if (isWon) Win();
        else KillHero();
        // Sends the time-out and then the opposite result. The first result must hold: a won floor
        // leads to floor 2 without a ring, a lost one ends the run with one ring.
        this.Pub(MessageId.dungeon_ring_run_out_of_time);
        if (isWon) KillHero();
        else foreach (var foe in Battle.GetListEnemies()) Strike(foe);
        Room.Run(3);
        Assert.Equal((isWon ? 2 : null, isWon ? 0 : 1), (Service.RingRun?.CurrentFloor, Rings.GetRingOwnedNumber()));
        Assert.Empty(_room.Errors);
    }

    /// <summary>
    /// A question left open could still be answered with yes after the victory and end a run that
    /// has moved on to floor 2.
    /// </summary>
    [Fact]
    public void The_question_whether_to_leave_closes_when_the_floor_ends()
    {
        Enter(Forge);
        Screen.Play(Card("health"));
        Room.Run(0.5);
        Touch.GoBack();
        Room.Run(0.5);
        Win();
        Room.Run(0.5);
        Assert.Null(Room.Modals.Current);
        Room.Run(3);
        Assert.Equal((2, false), (Run.CurrentFloor, Run.IsFighting));
    }

    /// <summary>
    /// The run is ended behind the screen's back while the tap on other_cards may still be at work.
    /// A minute later the screen must show the end and not a new choice of cards.
    /// </summary>
    [Fact]
    public void The_finished_ring_stays_in_sight_if_an_advertisement_ends_after_the_run()
    {
        Enter(Forge);
        Tap("other_cards");
        Service.OnGetOutOfRingDungeon();
        Screen.GoOn(new PlayerDungeonRing(), RingBattleResult.give_up);
        Room.Run(60);
        Assert.True(Screen.IsOver);
    }

    /// <summary>
    /// Two finished runs raise the highest level to 3, and the third is played on level 1. If the
    /// restart lost that level, the run would count for level 3 and open level 4.
    /// </summary>
    [Fact]
    public void An_easy_run_stays_easy_when_the_game_was_closed_in_between()
    {
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_ring_key, BigNumber.Normal(9));
        for (int run = 0; run < 2; run++) Sweep();
        Service.SetSelectedDungeonLevel(Forge, 1);
        Service.OnEnterRingDungeon(0, isSweep: true);
        Restart();
        Room.Run(2);
        // Entering while a run exists goes on with that run, so this finishes the one begun before
        // the restart.
        Sweep();
        Assert.Equal(3, Service.GetCurrentDungeonLevel(Forge));

        void Sweep()
        {
            // Plays a run without screen or fight: one card and one victory per floor, until the
            // service has no run left.
            Service.OnEnterRingDungeon(0, isSweep: true);
            while (Service.RingRun != null)
            {
                Service.OnSelectRingDungeonCard(Card("gold", isForRing: true));
                Service.OnWinRingDungeonFloor();
            }
        }
    }

    /// <summary>
    /// Each effect is checked against the trained value, 1.11 times as much with the gift of 0.11.
    /// The attack from floor 1 must still hold on floor 2, where the skill damage joins it.
    /// </summary>
    [Fact]
    public void Effects_for_a_run_begin_with_their_floor_and_end_with_the_run()
    {
        static double Attack() => Battle.Player!.AgentStats.GetCurrentAttack().GetValueInDouble();
        static float SkillDamage() => PlayerService.EffectService.GetAllSkillChangeAttack(1, 104);

        Enter(Forge);
        Screen.Play(Card("attack"));
        double trained = PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack).GetValueInDouble();
        Assert.Equal((1 + Gift) * trained, Attack(), 2);
        Win();
        Room.Run(3);
        Screen.Play(Card("skill_damage"));
        Assert.Equal((1 + Gift) * trained, Attack(), 2);
        Assert.Equal(1 + Gift, SkillDamage(), 4);
        // Leaves the battle but not the run. The effect rests on the road and returns on entering
        // again, and it goes for good when the hero falls.
        Screen.OpenGameCampaign();
        Room.Run(1);
        Assert.Equal(1, SkillDamage());
        Enter(Forge);
        Assert.Equal(1 + Gift, SkillDamage(), 4);
        KillHero();
        Room.Run(3);
        Assert.Equal(1, SkillDamage());
    }

    [Fact]
    public void A_floor_without_foes_is_won_after_a_few_seconds()
    {
        // Must come before Enter, so that the run meets the changed table.
        Table.Modes[0] = Table.Modes[0] with { enemies = 0 };
        Enter(Forge);
        Screen.Play(Card("gold", isForRing: true));
        // The floor is still open after 2.5 seconds and won after 3.5. Two more seconds show that
        // the next floor waits for a card and does not win itself.
        Room.Run(2.5);
        Assert.Equal(1, Run.CurrentFloor);
        Room.Run(1);
        Assert.Equal(2, Run.CurrentFloor);
        Room.Run(2);
        Assert.False(Battle.Player != null || Run.IsFighting);
    }

    /// <summary>
    /// Hero and foes are immortal for 4 seconds, so that a floor lasts long enough for one cast.
    /// The count starts at 0 on each floor, so a skill that stayed in cooldown from the floor
    /// before would be noticed.
    /// </summary>
    [Fact]
    public void Skills_are_cast_again_on_each_floor()
    {
        int cast = 0;
        this.Sub<int>(MessageId.skill_active, _ => cast++);
        PlayerService.SkillService.OnEarnSkill(104, 1);
        PlayerService.SkillService.Skills.Places.Equip(104, 1);
        Enter(Forge);
        for (int floor = 1; floor <= 2; floor++)
        {
            cast = 0;
            Screen.Play(Card("gold", isForRing: true));
            Battle.Player!.SetImmortal(true);
            foreach (var foe in Battle.GetListEnemies()) foe.SetImmortal(true);
            Room.Run(4);
            Assert.Equal(1, cast);
            // The foes must be mortal again before Win can fell them.
            foreach (var foe in Battle.GetListEnemies()) foe.SetImmortal(false);
            Win();
            Room.Run(3);
        }
    }

    /// <summary>
    /// Goes through all 15 floors by way of the service. Level, ring and message come with the
    /// 15th; until then the level stays 1 and no ended run is returned.
    /// </summary>
    [Fact]
    public void Only_the_last_floor_opens_the_next_level()
    {
        int told = 0;
        this.Sub<GameplayMode>(MessageId.dungeon_clear, _ => told++);
        Service.OnEnterRingDungeon(heroPoint: 15, isSweep: true);
        Assert.Equal((RarityEnum.rare, 7), (Run.RingCreating.Rarity, Run.RingCreating.Level));
        PlayerDungeonRing? ended = null;
        for (int floor = 1; floor <= 15; floor++)
        {
            Assert.Equal((floor, null, 1), (Run.CurrentFloor, ended, Service.GetCurrentDungeonLevel(Forge)));
            Service.OnSelectRingDungeonCard(Card(floor <= 4 ? "rarity_up" : "gold", isForRing: true));
            ended = Service.OnWinRingDungeonFloor();
            // Before the fourth rise in rarity such cards may still be drawn, and after floor 15
            // there is no run whose cards could be read. From floor 4 to 14 none may be offered.
            if (floor is < 4 or 15) continue;
            Assert.DoesNotContain(Run.RingDungeonCards, card => card.CardEffect.EffectType == EffectType.ring_rarity_up);
        }
        Assert.Equal((RarityEnum.exotic, 2, 1, 1),
            (ended!.RingCreating.Rarity, Service.GetCurrentDungeonLevel(Forge), Rings.GetRingOwnedNumber(), told));
        // Winning or leaving once more finds no run, returns null and gives no second ring.
        Assert.Equal((null, null, 1), (Service.OnWinRingDungeonFloor(), Service.OnGetOutOfRingDungeon(), Rings.GetRingOwnedNumber()));
    }

    /// <summary>
    /// The bag is still full when the keys are set to zero, yet the missing key is reported, so it
    /// takes precedence. At the end two entries cost one key, because the second goes on with the
    /// run of the first.
    /// </summary>
    [Fact]
    public void A_run_needs_a_key_and_room_for_one_more_ring()
    {
        int Try() => Service.OnEnterRingDungeon(0, isSweep: false).LogicCode;
        for (int ring = 1; ring <= RingConstant.RING_NUMBER_MAX; ring++) Rings.OnEarnRing(new PlayerRing { Id = ring, Level = 1 });
        Assert.Equal(LogicCode.RING_OVER_MAX_NUMBER, Try());
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_ring_key, BigNumber.Zero);
        Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, Try());
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_ring_key, BigNumber.Normal(2));
        Rings.DismantleRing(1);
        Assert.Equal((LogicCode.SUCCESS, LogicCode.SUCCESS, 1), (Try(), Try(), Service.GetKeys(Forge)));
    }

    /// <summary>
    /// Mending brings floor 99 down to 15, the last one, and turns a single card of unknown rarity
    /// into a full choice of three.
    /// </summary>
    [Fact]
    public void A_damaged_run_is_repaired()
    {
        var record = new PlayerDungeonCollection { DungeonRingDetail = new PlayerDungeonRing { CurrentFloor = 99 } };
        record.DungeonRingDetail.RingDungeonCards.Add(new RingDungeonCardData { CardEffectRarity = (RingEffectRarity)9 });
        Mending.Mend(record);
        var run = record.DungeonRingDetail;
        Assert.Equal((15, false, 3), (run.CurrentFloor, run.IsFighting, run.RingDungeonCards.Count));
    }

    /// <summary>
    /// The second 101 is dropped as a duplicate, and 102 because the player does not own it.
    /// </summary>
    [Fact]
    public void Only_the_players_own_heroes_sit_on_the_bench()
    {
        Service.OnDungeonRingSelectHeroes([101, 102, 101]);
        Assert.Equal([101], Service.GetDungeonRingHeroSelectedIds());
    }

    /// <summary>
    /// Fights the first floor twice, without and with one extra ring level from the club. The foe's
    /// attack must be equal and the ring exactly one level higher.
    /// </summary>
    [Fact]
    public void The_club_makes_the_ring_better_and_no_foe_stronger()
    {
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_ring_key, BigNumber.Normal(2));
        var (guest, member) = (Fight(ringLevels: 0), Fight(ringLevels: 1));
        Assert.Equal((guest.Foe, guest.Ring + 1), member);

        static (double Foe, int Ring) Fight(int ringLevels)
        {
            // Set before Enter, because the ring and its level are made when the run begins.
            FeatureLinks.GetForgeBonus = () => (ringLevels, 0);
            Enter(Forge);
            Screen.Play(Card("gold", isForRing: true));
            Room.Run(1);
            // Read before the hero falls, since the defeat ends the run and Run would then be
            // null.
            var met = (Battle.GetListEnemies()[0].AgentStats.GetCurrentAttack().GetValueInDouble(), Run.RingCreating.Level);
            KillHero();
            Room.Run(3);
            Screen.OpenGameCampaign();
            Room.Run(1);
            return met;
        }
    }

    /// <summary>
    /// Rarity and mode id are what differs between the two cards. The ratio 1.7 / 0.7 is about
    /// 2.43, so the first foe of the better card has that many times the health, and there are 10
    /// foes instead of 6.
    /// </summary>
    [Fact]
    public void Better_cards_have_stronger_foes()
    {
        var (plain, rare) = (Card("attack"), Card("attack"));
        (plain.CardEffectRarity, rare.CardEffectRarity, rare.CardModeId) = (RingEffectRarity.D, RingEffectRarity.S, 2);
        var (weak, strong) = (Table.GetEnemySpawnData(plain, 1), Table.GetEnemySpawnData(rare, 1));
        Assert.Equal((6, 10), (weak.Count, strong.Count));
        Assert.Equal(1.7 / 0.7, strong[0].stats.Health / weak[0].stats.Health, 3);
    }
}
