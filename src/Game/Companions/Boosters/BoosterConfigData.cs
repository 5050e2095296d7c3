/*
 * Turns the plain numbers for boosters into a first effect and a growth per level for each kind.
 * Compute builds the table, Check tests it together with the texts and sprites it relies on, and
 * ToEffectData works out the effect for a level on demand.
 */
using System.Text.Json.Serialization;

namespace Booster;

/// <summary>What each booster gives, and for how long.</summary>
public sealed class BoosterConfigData : ICheckedTable
{
    /// <summary>The member "boosters" of curves.json: for each booster its value at level 1, and what every further level adds.</summary>
    public sealed record Numbers(
        int Seconds, int MaxLevel, float[] Gold, float[] Attack, [property: JsonPropertyName("skill_cooldown")] float[] Cooldown);

    public TimeSpan Duration { get; private init; }
    public int MaxLevel { get; private init; }
    public IReadOnlyDictionary<BoosterType, BoosterBuffConfigCsv> BuffConfig { get; private init; } =
        new Dictionary<BoosterType, BoosterBuffConfigCsv>();

    /// <summary>
    /// Each array must hold two numbers, the start value and the growth; a shorter one already
    /// throws here, before Check can report it. The keys set here are also the kinds that
    /// BoosterService goes through.
    /// </summary>
    public static BoosterConfigData Compute(Numbers numbers) => new()
    {
        Duration = TimeSpan.FromSeconds(numbers.Seconds),
        MaxLevel = numbers.MaxLevel,
        BuffConfig = new Dictionary<BoosterType, BoosterBuffConfigCsv>
        {
            [BoosterType.gold] = new(Curves.Effect("more_gold", numbers.Gold[0]), numbers.Gold[1]),
            [BoosterType.attack] = new(Curves.Effect("more_attack", numbers.Attack[0]), numbers.Attack[1]),
            [BoosterType.skill_cool_down] = new(Curves.Effect("skill_cooldown", numbers.Cooldown[0]), numbers.Cooldown[1]),
        },
    };

    /// <summary>
    /// Built from the enum's number, as in "booster_name_1" for gold, so renumbering BoosterType
    /// would break the names.
    /// </summary>
    public static string NameKey(BoosterType booster) => $"booster_name_{(int)booster}";

    public void Check(TableCheck check)
    {
        check.Require(Duration > TimeSpan.Zero, "boosters.seconds", "must be above 0");
        // BoosterService stops raising levels at the constant but reports the highest level from
        // this table, so the two must agree.
        check.Require(MaxLevel == BoosterConstant.MAX_LEVEL, "boosters.maxLevel", $"must be {BoosterConstant.MAX_LEVEL}, the highest level in the code");
        foreach (var booster in BuffConfig.Keys)
        {
            check.Text("boosters", NameKey(booster));
            check.Sprite("boosters", $"icon_booster/{(int)booster}_active");
        }
    }
}

/// <param name="Effect">The effect at level 1.</param>
/// <param name="EnhanceEffectValue">Amount that every further level adds to the effect.</param>
public sealed record BoosterBuffConfigCsv(EffectData Effect, float EnhanceEffectValue)
{
    public EffectData ToEffectData(int level)
    {
        // Level 1 adds nothing. With a start of 0.5 and a growth of 0.1, level 3 gives 0.5 + 0.1 *
        // 2 = 0.7.
        var effect = Effect;
        effect.ChangeEffectValue(Effect.effectValue + EnhanceEffectValue * (level - 1));
        return effect;
    }
}
