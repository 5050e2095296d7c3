/*
 * Checks the rules of relics and artifacts without their screens: how they are found, bought,
 * raised and hung up, what they add to the player's values, and what their texts say. Both
 * services expose a `TreasureKind`, so many tests choose one by name or flag and run the same
 * steps on either. Money is set to an exact amount before a purchase, so that the rest shows the
 * price paid. Help is measured as a value after divided by the value before, which keeps the tests
 * independent of the base numbers.
 */
using Artifacts;
using Relics;
using Skills;
using Treasures;

namespace Equipment;

public sealed class TreasureTests : GameTest
{
    static RelicService Relics => PlayerService.RelicService;
    static ArtifactService Artifacts => PlayerService.ArtifactService;
    static MoneyService Wallet => PlayerService.MoneyService;
    static double Attack => PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack).GetValueInDouble();

    /// <summary>
    /// Any name other than "relic" gives the artifacts.
    /// </summary>
    static TreasureKind KindOf(string name) => name == "relic" ? Relics.Relics : Artifacts.Artifacts;

    static double Have(MoneyType money) => Wallet.GetMoney(money).GetValueInDouble();

    /// <summary>
    /// Accepts a nullable amount so that a price can be passed straight in. A null, which is the
    /// price at the highest level, throws here.
    /// </summary>
    static void Give(MoneyType money, BigNumber? amount) => Wallet.SetMoney(money, amount!.Value);

    /// <summary>
    /// Writes the level directly instead of paying for it. Callers set their balances afterwards.
    /// </summary>
    static void RaiseLand(int land, int level)
    {
        PlayerService.WorldLandService.OnUnlockLand(land);
        PlayerService.WorldLandService.GetPlayerLand(land)!.Level = level;
    }

    [Fact]
    public void Relics_are_found_type_by_type_until_there_are_no_more()
    {
        var table = Relics.Relics.Table;
        var found = new List<int>();
        // `GetFindPrice` returns null once every relic is owned, which fails the pattern and ends
        // the loop. Each round first tries with one unit too little, then with the exact price,
        // which must leave nothing.
        while (Relics.GetFindPrice() is { Amount: var cost })
        {
            Give(MoneyType.relic, cost - BigNumber.Normal(1));
            Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, Relics.UnlockNewRelic(out _).LogicCode);
            Give(MoneyType.relic, cost);
            Assert.Equal(LogicCode.SUCCESS, Relics.UnlockNewRelic(out int relic).LogicCode);
            Assert.Equal(0, Have(MoneyType.relic), 3);
            found.Add(relic);
        }
        // Equal to the sorted finds, the table's ids prove that each relic was found once, with no
        // repeat and no gap.
        Assert.Equal(table.Ids, found.Order());
        // Sorting the types must change nothing: 1, 1, 2 passes, while 1, 2, 1 would fail because
        // a type was left and taken up again.
        Assert.Equal(found.Select(table.GetType).Order(), found.Select(table.GetType));
        // The first relic of each type stays hung up.
        Assert.Equal(found.DistinctBy(table.GetType), Relics.Relics.EquippedIds);

        // With this much money only the lack of further relics can be the reason for the refusal,
        // and a refusal must cost nothing.
        Give(MoneyType.relic, BigNumber.Normal(900000));
        Assert.Equal(LogicCode.RELIC_UNLOCKED_ALL_RELIC, Relics.UnlockNewRelic(out _).LogicCode);
        Assert.Equal(900000, Have(MoneyType.relic));
    }

    [Theory]
    [InlineData(4, 2000, LogicCode.ARTIFACT_NOT_MEET_UNLOCK_CONDITION)]
    [InlineData(5, 1999, LogicCode.NOT_ENOUGH_RESOURCES)]
    [InlineData(5, 2000, LogicCode.SUCCESS)]
    public void An_artifact_can_be_bought_when_its_land_has_the_required_level(int landLevel, int soul, int expected)
    {
        // The rows sit on both sides of two limits: land level 4 or 5, and 1999 or 2000 soul. Only
        // when both are met does the purchase succeed.
        RaiseLand(1, landLevel);
        Assert.Equal(landLevel >= 5, Artifacts.IsAnyArtifactUnlocked());
        Wallet.SetMoney(MoneyType.soul, BigNumber.Normal(soul));
        Assert.Equal(expected, Artifacts.OnBuyArtifact(101).LogicCode);
        Assert.Equal(expected == LogicCode.SUCCESS ? 0 : soul, Have(MoneyType.soul));
        Assert.Equal(expected == LogicCode.SUCCESS, Artifacts.Artifacts.IsOwned(101));
        // A bought artifact waits for its place, so `CanFill` turns true while nothing is
        // displayed yet.
        Assert.Equal(expected == LogicCode.SUCCESS, Artifacts.Artifacts.CanFill);
        Assert.Empty(Artifacts.Artifacts.EquippedIds);
        // The balance is 0 by now, so this code also shows that ownership is checked before money.
        if (expected == LogicCode.SUCCESS) Assert.Equal(LogicCode.ARTIFACT_ALREADY_OWNED, Artifacts.OnBuyArtifact(101).LogicCode);
        // Artifact 103 stays locked even with land 1 at level 5, and 125 has no entry in the
        // table.
        Assert.Equal(LogicCode.ARTIFACT_NOT_MEET_UNLOCK_CONDITION, Artifacts.OnBuyArtifact(103).LogicCode);
        Assert.Equal(LogicCode.ARTIFACT_NOT_HAVE_DATA, Artifacts.OnBuyArtifact(125).LogicCode);
    }

    /// <param name="second">Price of the second level.</param>
    /// <param name="last">Price of the last level.</param>
    [Theory]
    [InlineData(true, 101, 20 * 1.08, 40720.4)]
    [InlineData(false, 101, 800 + 400, 800 + 99 * 400)]
    public void A_treasure_is_raised_to_its_highest_level(bool isRelic, int id, double second, double last)
    {
        // An artifact's price rises by 400 a level: 800 + 1 * 400 = 1200 for the second level and
        // 800 + 99 * 400 = 40400 for the last. A relic's second level costs 20 * 1.08 = 21.6.
        var (kind, notOwned, isMax) = isRelic
            ? (Relics.Relics, LogicCode.RELIC_NOT_OWNED_YET, LogicCode.RELIC_MAX_LEVEL)
            : (Artifacts.Artifacts, LogicCode.ARTIFACT_NOT_OWNED_YET, LogicCode.ARTIFACT_MAX_LEVEL);
        Give(kind.Money, BigNumber.Normal(900000));
        // Money is plentiful here, so both refusals come from the treasure not being owned, and
        // nothing may be charged.
        Assert.Equal((notOwned, notOwned), (kind.Enhance(id).LogicCode, kind.Equip(id).LogicCode));
        Assert.Equal(900000, Have(kind.Money));

        // Owning the treasure gives all that its text promises, even beside a large bonus.
        EffectSources.Add(EffectSource.research, () => [Curves.Effect("attack", 8)]);
        PlayerService.EffectService.ReloadEffects();
        // Measured after the reload, so that the research bonus is already part of the base and
        // cancels out in the ratios below.
        double plain = Attack;
        kind.Earn(id);
        // The treasure is owned but not hung up, so this is the help that ownership alone gives.
        Assert.Equal(1 + Promised(), Attack / plain, 4);
        double first = Attack;
        Assert.Equal(second, kind.GetEnhancePrice(id)!.Value.Amount.GetValueInDouble(), 1);
        double cost = 0;
        // The purchase stands in the loop's last clause: the body notes the price and sets exactly
        // that much money, then `Enhance` spends it. After the loop `cost` therefore holds the
        // price of the last level.
        for (; kind.GetLevel(id) < TreasureKind.MaxLevel; Assert.Equal(LogicCode.SUCCESS, kind.Enhance(id).LogicCode))
        {
            cost = kind.GetEnhancePrice(id)!.Value.Amount.GetValueInDouble();
            Give(kind.Money, kind.GetEnhancePrice(id)?.Amount);
        }
        Assert.Equal(last, cost, cost / 1000);
        Assert.Equal((null, isMax), (kind.GetEnhancePrice(id), kind.Enhance(id).LogicCode));
        Assert.True(Attack > first);
        Assert.Equal(1 + Promised(), Attack / plain, 4);

        // Reads the promise at the treasure's current level, so the same comparison serves both
        // the first level and the highest.
        double Promised() => kind.GetOwnedStats(id).GetStat(StatType.attack).GetValueInDouble();
    }

    [Theory]
    [InlineData("artifact", 101, "attack", 0.05)]
    [InlineData("artifact", 109, "health", 0.08)]
    [InlineData("artifact", 117, "attack", 0.08)]
    [InlineData("artifact", 122, "health", 0.12)]
    [InlineData("artifact", 103, "regen", 0.1)]
    [InlineData("artifact", 106, "regen", 0.15)]
    [InlineData("artifact", 124, "more_crit_damage", 0.1)]
    [InlineData("relic", 115, "regen", 0.1)]
    [InlineData("relic", 123, "more_crit_damage", 0.08)]
    [InlineData("relic", 128, "skill_damage", 0.1)]
    [InlineData("artifact", 121, "skill_damage", 0.08)]
    [InlineData("relic", 121, "pet_attack", 0.12)]
    [InlineData("artifact", 114, "pet_attack", 0.12)]
    [InlineData("relic", 127, "boss_damage", 0.1)]
    [InlineData("artifact", 123, "boss_damage", 0.1)]
    [InlineData("relic", 116, "gold", 0.065)]
    [InlineData("artifact", 116, "hero_exp", 0.08)]
    [InlineData("artifact", 105, "ore", 0.06)]
    public void A_treasure_gives_all_it_promises_even_beside_large_bonuses(string name, int id, string what, double share)
    {
        // The ring gives the same kind of effect as the tested treasure, at a strength of 4. If
        // the two were merely added, a share of 0.05 would show as 5.05 / 5 = 1.01 instead of
        // 1.05.
        var (helps, pets, game) = (Curves.Effect(what, 4), PlayerService.PetService, PlayerService.EffectService);
        Gates.OpenAll();
        EffectSources.Add(EffectSource.ring, () => [helps]);
        // The "pet_attack" rows read the attack of the team, so a pet has to stand in it.
        pets.Pets.Earn(101, 1);
        pets.Pets.Places.Equip(101, 1);
        // All places are filled with other treasures first.
        foreach (var each in new[] { Relics.Relics, Artifacts.Artifacts })
        {
            // Everything is earned before the first measurement, the tested treasure too, so what
            // ownership gives is in both values. Only hanging it up makes the difference.
            foreach (int other in each.Table.Ids) each.Earn(other);
            foreach (int other in each.Table.Ids)
                if ((each, other) != (KindOf(name), id)) each.Equip(other);
        }
        double before = Value();
        KindOf(name).Equip(id);
        Assert.Equal(1 + share, Value() / before, 3);

        // Reads the value that the effect is meant to change. Effects on skills, and those without
        // a case of their own, are applied to a base of 1, so the result is the factor itself.
        double Value() => helps.effectType switch
        {
            EffectType.all_skill_change_attack => game.GetAllSkillChangeAttack(1, 101),
            EffectType.pet_stat_change => pets.GetTeamStats().Attack.GetValueInDouble(),
            EffectType.stat_change => PlayerService.PlayerStatsService.GetPlayerStat((StatType)helps.effectTargetId).GetValueInDouble(),
            _ => EffectHelper.CalculateEffectValue(1, game.GetEffectData(helps.effectType)),
        };
    }

    [Fact]
    public void The_automatic_player_gets_treasures_hangs_them_up_and_raises_them()
    {
        Gates.OpenAll();
        // Level 5 on land 1 meets the requirement of artifact 101; with no land raised the player
        // might have nothing to buy.
        RaiseLand(1, 5);
        for (int i = 0; i < 20; i++)
        {
            // `PatientPlayer` also spends soul on the lands.
            Wallet.SetMoney(MoneyType.relic, BigNumber.Normal(150));
            Wallet.SetMoney(MoneyType.soul, BigNumber.Normal(20000));
            PatientPlayer.Act();
        }
        foreach (var kind in new[] { Relics.Relics, Artifacts.Artifacts })
        {
            // The player must go on after the first treasure, yet also spend on other things than
            // new ones.
            Assert.InRange(kind.OwnedIds.Count, 2, 12);
            // Each type of which something is owned has exactly one treasure hanging, so no place
            // is left empty.
            Assert.Equal(kind.OwnedIds.Select(kind.Table.GetType).Distinct().Order(), kind.EquippedIds.Select(kind.Table.GetType));
            // Treasures for attack and for health are raised.
            Assert.Equal([0, 1], kind.OwnedIds.Where(id => kind.GetLevel(id) > 1).Select(id => id % 2).Distinct().Order());
        }
    }

    [Fact]
    public void Another_journey_has_its_own_treasures()
    {
        double plain = Attack;
        Relics.Relics.Earn(101);
        Relics.Relics.Equip(101);
        Artifacts.Artifacts.Earn(101);
        Artifacts.Artifacts.Equip(101);
        Assert.True(Attack > plain);
        // The empty collections must be saved before the message goes out, because on that message
        // the services take up the saved state.
        Singleton.Of<PlayerSaveLoadService>().Of<PlayerRelicCollection>().SaveData(new PlayerRelicCollection());
        Singleton.Of<PlayerSaveLoadService>().Of<PlayerArtifactCollection>().SaveData(new PlayerArtifactCollection());
        this.Pub(MessageId.select_snapshot_finish, true);
        // Both the help from owning and the help from hanging have to be gone for the attack to
        // return to its first value.
        Assert.Equal(plain, Attack, 3);
        Assert.Empty(Relics.Relics.EquippedIds);
    }

    [Theory]
    [InlineData("relic", 103, 11, "Calls <color=#FFC64D>Glow-Moth</color> every 29\u00a0s", 1, new[] { 101 })]
    [InlineData("relic", 106, 1, "Still warm. During <color=#FFC64D>Cocoa Break</color> 15% more attack", 0, new[] { 104 })]
    [InlineData("relic", 107, 1, "Once a wave, below 30% health, it heals 3% a second for 5\u00a0s", 0, null)]
    [InlineData("artifact", 101, 6, "As big as a thumb. 6% more attack", 1, null)]
    public void A_text_says_what_a_treasure_does_and_links_to_its_skills(string name, int id, int level, string text, int link, int[]? ids)
    {
        // The numbers follow the level: artifact 101 gives 5% at first and 6% at level 6, and
        // relic 103 calls its skill every 30 s at first and every 29 s at level 11.
        var skill = KindOf(name).Table.GetSkill(id)!;
        var told = skill.GetDescription(id, $"{name}_skill_{id}", level);
        Assert.Equal(text, told.Content);
        // `link` is the position of a word in the text. Where the word names no skill, `GetWord`
        // gives null and the text must have no clickable part.
        Assert.Equal(ids, skill.GetWord(link)?.Ids);
        Assert.Equal(ids == null ? [] : [link], told.TextClickableMapping.Values);
    }

    [Fact]
    public void A_treasure_that_casts_skills_of_one_rarity_links_to_all_of_them()
    {
        // The effect names a rarity instead of a single skill, so the word takes the rarity's
        // title and leads to all three epic skills.
        var casts = new EffectData(EffectType.use_skill_type, 1, CalculationType.add, EffectTarget.hero, effectTargetId: (int)RarityEnum.epic);
        var word = new TreasureSkill(TreasureHelp.cast, new SkillEffectDataCsv(casts, 0)).GetWord(1)!;
        Assert.Equal("Epic", word.Title);
        Assert.Equal([110, 111, 112], word.Ids);
    }
}
