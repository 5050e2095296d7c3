/*
 * Checks the arithmetic of effects, from single sums to the services that use them. Effect builds
 * the data for the tests, which give it to EffectHelper directly, to a timed effect driven frame
 * by frame, or to EffectService through a registered source. Only the test with the source boots
 * and loads the game itself, and there the source has to be added between these two steps. The
 * expected numbers pin down the order of the calculations.
 */
using static Effects.CalculationType;

namespace Battle;

public sealed class EffectTests : GameTest
{
    /// <summary>
    /// The stat travels as the effect's target id, so for effects that do not concern a stat the
    /// same field can hold something else, such as a skill's id.
    /// </summary>
    static EffectData Effect(CalculationType calculation, float value, EffectType type = EffectType.stat_change,
        EffectTarget target = EffectTarget.hero, StatType stat = StatType.attack) =>
        new(type, value, calculation, target, effectTargetId: (int)stat);

    /// <summary>
    /// Adding and subtracting come first, then the factors. 100 + 100 - 50 = 150, times 2 is 300,
    /// times 1.5 is 450, times 0.9 is 405. Effects of a kind are summed, so 1.1 and 1.2 make 2.3,
    /// but multiply_each compounds: 100 * 3 * 1.1 * 1.2 = 396. A big number stops at zero, while a
    /// float goes below it unless a multiply_sub is present.
    /// </summary>
    public static TheoryData<float, (CalculationType, float)[], float, float> Sums => new()
    {
        // base, effects, result as a big number, result as a float
        { 100, [], 100, 100 },
        { 100, [(multiply_add, 0.5f), (add, 20)], 180, 180 },
        { 10, [(multiply_percent, 1.1f), (multiply_percent, 1.2f)], 23, 23 },
        { 1, [(sub, 3)], 0, -2 },
        { 1, [(sub, 3), (multiply_sub, 0)], 0, 0 },
        { 10, [(multiply_sub, 0.6f), (multiply_sub, 0.6f)], 0, 0 },
        { 100, [(add, 100), (sub, 50), (multiply_percent, 2), (multiply_add, 0.5f), (multiply_sub, 0.1f)], 405, 405 },
        { 100, [(multiply_each, 0.1f), (multiply_add, 1), (multiply_each, 0.2f), (multiply_add, 1)], 396, 396 },
        { 0, [(add, 5)], 5, 5 },
        { 7, [(none, 3)], 7, 7 },
    };

    [Theory]
    [MemberData(nameof(Sums))]
    public void Effects_of_a_kind_are_summed_and_the_kinds_applied_in_order(
        float start, (CalculationType, float)[] effects, float amount, float factor)
    {
        List<EffectData> list = [.. effects.Select(effect => Effect(effect.Item1, effect.Item2))];
        Assert.Equal(amount, EffectHelper.CalculateEffectValue(BigNumber.Normal(start), list).GetValueInDouble(), 3);
        Assert.Equal(factor, EffectHelper.CalculateEffectValue(start, list), 3);
    }

    [Fact]
    public void Combined_effects_keep_the_first_calculation_and_leave_the_saved_ones_alone()
    {
        EffectDataSave Saved(CalculationType calculation, float value, StatType stat)
        {
            var saved = new EffectDataSave();
            saved.InitData(Effect(calculation, value, stat: stat));
            return saved;
        }
        EffectDataSave[] saves =
        [
            Saved(add, 1, StatType.attack), Saved(multiply_each, 0.5f, StatType.health), Saved(multiply_add, 2, StatType.attack),
            Saved(multiply_each, 1, StatType.health),
        ];
        // Grouped by stat, in order of first appearance. Attack adds 1 and 2 under the first
        // calculation, although the second effect has another one. Health compounds: 1.5 * 2 - 1 =
        // 2.
        Assert.Equal(
            [(StatType.attack, add, 3f, 0f), (StatType.health, multiply_each, 2f, 0f)],
            EffectHelper.CombineEffects(saves).Select(each =>
                ((StatType)each.EffectTargetId, each.EffectCalculation, each.EffectValue, each.EffectDuration)));
        // The saved effects are the player's data, so combining must not write the totals into
        // them.
        Assert.Equal([1f, 0.5f, 2f, 1f], saves.Select(save => save.EffectValue));
        Assert.Equal(-1, saves[0].ToEffectData().effectDuration);
    }

    [Fact]
    public void Changed_effects_of_a_feature_are_read_again()
    {
        List<EffectData> relics = [];
        Game.Boot();
        // The function reads the variable and not the list it holds now, so a list assigned later
        // is found when one of the two messages makes the service read again.
        EffectSources.Add(EffectSource.relic, () => relics, MessageId.relic_unlock_new, MessageId.relic_enhance_success);
        Accounts.Installation.Run(Game.Load());
        int changes = 0;
        this.Sub(MessageId.effect_passive_changed, () => changes++);
        var service = PlayerService.EffectService;
        Assert.Equal(2, service.GetCharacterAttackDistance(EffectTarget.hero, 2));

        relics = [Effect(multiply_add, 0.1f, EffectType.attack_range), Effect(add, 1, EffectType.attack_range),
            Effect(add, 9, EffectType.attack_range, EffectTarget.enemy)];
        this.Pub(MessageId.relic_enhance_success, 1);
        // The range is multiplied before the addition: 2 * 1.1 + 1 = 3.2. The enemy's effect does
        // not count for the hero.
        Assert.Equal(3.2f, service.GetCharacterAttackDistance(EffectTarget.hero, 2), 4);
        relics = [Effect(multiply_add, 0.5f, EffectType.all_skill_change_attack),
            Effect(multiply_add, 0.5f, EffectType.skill_damage_change) with { effectTargetId = 7 }];
        this.Pub(MessageId.relic_unlock_new, 1);
        // Skill 8 gets only the general half, 2 * 1.5 = 3. For skill 7 both halves are summed
        // first, 2 * 2 = 4.
        Assert.Equal((2, 3, 4), (changes, service.GetAllSkillChangeAttack(2, 8), service.GetAllSkillChangeAttack(2, 7)));
    }

    sealed class Beat : EffectBase
    {
        public int Count { get; private set; }
        public override EffectType EffectType => EffectType.regen_health;

        protected override void OnEnterStatus() => Count++;
        protected override void OnIntervalTrigger() => Count++;
    }

    /// <summary>
    /// The first trigger comes on entering, and the end brings none: five seconds trigger at 0, 1,
    /// 2, 3 and 4. An endless effect triggers once on entering and 90 times after it.
    /// </summary>
    [Theory]
    [InlineData(5, 5)]
    [InlineData(60, 60)]
    [InlineData(EffectConstant.DURATION_ENDLESS, 91)]
    public void A_timed_effect_triggers_once_a_second(float duration, int times)
    {
        foreach (int frames in new[] { 30, 50, 60, 144 })
        {
            var beat = new Beat();
            beat.InitData(Effect(add, 1) with { effectDuration = duration, effectInterval = 1 }, null!);
            beat.EnterStatus();
            // The extra half second keeps the last trigger away from the end of the loop, so
            // rounding in the summed frame times cannot decide the count.
            for (int frame = 0; frame < 90.5 * frames; frame++) beat.OnUpdate(1f / frames);
            Assert.Equal(times, beat.Count);
        }
    }

    /// <summary>
    /// A multiplying effect is a share of its stat and is shown in percent. An added amount is
    /// shown as it is, unless the stat or the effect type is itself a share, like the critical
    /// chance or the dodge.
    /// </summary>
    [Theory]
    [InlineData(EffectType.stat_change, StatType.critical_chance, add, 0.05f, "5", "%")]
    [InlineData(EffectType.stat_change, StatType.attack, add, 0.05f, "0.05", "")]
    [InlineData(EffectType.stat_change, StatType.attack, multiply_add, 0.125f, "12.5", "%")]
    [InlineData(EffectType.hero_dodge, StatType.none, add, 0.1f, "10", "%")]
    public void Amounts_are_shown_in_percent_where_they_are_shares(
        EffectType type, StatType stat, CalculationType calculation, float value, string amount, string sign)
    {
        var effect = Effect(calculation, value, type, stat: stat);
        Assert.Equal((amount, sign), (effect.GetEffectValue(), effect.GetEffectValuePercent()));
    }
}
