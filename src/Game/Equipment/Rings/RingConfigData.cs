using Skills;

namespace Ring;

/// <summary>A ring's gift, which also decides the ring's name and picture.</summary>
/// <param name="effect">The effect at level 1.</param>
/// <param name="skillEnhanceValue">Amount that each further level adds.</param>
public readonly record struct RingSkillEffectCsv(int ringSkillId, EffectData effect, float skillEnhanceValue)
{
    public EffectData GetRingSkillEffect(int ringLevel) =>
        effect with { effectValue = effect.effectValue + skillEnhanceValue * (ringLevel - RingConstant.RING_LEVEL_BASE) };
}

/// <summary>Static data of the rings.</summary>
public sealed class RingConfigData : ICheckedTable
{
    /// <summary>The member "rings" of curves.json.</summary>
    /// <param name="Attack">Share of attack that a worn ring adds, by level plus stars. <paramref name="Health"/> is the same for health.</param>
    /// <param name="StarCost">Dust that the n-th star costs.</param>
    /// <param name="Dismantle">Dust from a melted ring. The first value is for a ring without stars.</param>
    /// <param name="Skill">Value of a common ring's gift at level 1, by the kind of effect.</param>
    /// <param name="SkillByRarity">Factor by which a gift grows with each rarity.</param>
    /// <param name="SkillPerLevel">Share of a gift's value at level 1 that each further level adds.</param>
    /// <param name="Worth">Weight of one unit of an effect, to compare rings.</param>
    internal sealed record Numbers(
        Curve Attack, Curve Health, Curve StarCost, Curve Dismantle, Dictionary<string, float> Skill, float SkillByRarity,
        float SkillPerLevel, Dictionary<string, float> Worth, Row[] Rows);

    internal sealed record Row(int Id, RarityEnum Rarity, string Kind);

    Curve _starCost = new(0), _dismantle = new(0);
    Dictionary<(EffectType, int), float> _worth = [];

    public Dictionary<StatType, Curve> ringEquippedStats { get; private init; } = [];
    public SortedDictionary<RarityEnum, RingSkillEffectCsv[]> ringSkillRaritys { get; private init; } = [];

    internal static RingConfigData Compute(Numbers numbers)
    {
        return new RingConfigData
        {
            ringEquippedStats = new() { [StatType.attack] = numbers.Attack, [StatType.health] = numbers.Health },
            ringSkillRaritys = new(numbers.Rows.GroupBy(row => row.Rarity)
                .ToDictionary(rows => rows.Key, rows => rows.Select(Skill).ToArray())),
            _starCost = numbers.StarCost,
            _dismantle = numbers.Dismantle,
            _worth = numbers.Worth.ToDictionary(worth => KindOf(Curves.Effect(worth.Key, 0)), worth => worth.Value),
        };

        RingSkillEffectCsv Skill(Row row)
        {
            float value = numbers.Skill[row.Kind] * MathF.Pow(numbers.SkillByRarity, (int)row.Rarity);
            return new(row.Id, Curves.Effect(row.Kind, value) with { effectTarget = EffectTarget.self }, value * numbers.SkillPerLevel);
        }
    }

    public IEnumerable<int> SkillIds => ringSkillRaritys.Values.SelectMany(skills => skills).Select(skill => skill.ringSkillId);

    public IEnumerable<EffectData> GetEffects(PlayerRing ring) =>
        GetEquippedStats(ring.GetTotalLevel()).Concat(ring.RingEffects.Select(effect => effect.ToEffectData()));

    /// <summary>Returns a number by which rings are compared.</summary>
    public float GetWorth(PlayerRing ring) => GetEffects(ring).Sum(effect => effect.effectValue * _worth.GetValueOrDefault(KindOf(effect)));

    /// <summary>Returns the effects that every worn ring has.</summary>
    public IEnumerable<EffectData> GetEquippedStats(int totalLevel) =>
        ringEquippedStats.Keys.Select(stat => new EffectData(EffectType.stat_change, GetEquippedStat(stat, totalLevel),
            CalculationType.multiply_each, EffectTarget.hero, effectTargetId: (int)stat));

    public float GetEquippedStat(StatType stat, int totalLevel) => ringEquippedStats.TryGetValue(stat, out var growth)
        ? (float)growth.At(Math.Max(RingConstant.RING_LEVEL_BASE, totalLevel)) : 0;

    /// <summary>Picks a random gift for this rarity.</summary>
    public int GetRingSkillId(RarityEnum rarity) => Chance.Pick(SkillsOf(rarity)).ringSkillId;

    public bool TryGetRingSkillEffectData(RarityEnum rarity, int ringSkillId, int level, out EffectData effect)
    {
        int place = Array.FindIndex(SkillsOf(rarity), skill => skill.ringSkillId == ringSkillId);
        effect = place < 0 ? default : SkillsOf(rarity)[place].GetRingSkillEffect(level);
        return place >= 0;
    }

    /// <param name="star">Number of the star that is added, 1 for the first.</param>
    public BigNumber GetRingEnhanceCost(int star) => _starCost.Amount(star);

    /// <param name="star">Number of stars that the ring has.</param>
    public BigNumber GetRingDismantleReturn(int star) => _dismantle.Amount(star + 1);

    /// <summary>Converts ring effects of older saves, and limits all effects to what counts in a battle.</summary>
    public static void Renew(IEnumerable<EffectDataSave> shares)
    {
        foreach (var share in shares)
        {
            if (share.EffectCalculation == CalculationType.multiply_add) ConvertOldEffect(share);
            share.EffectValue = Math.Min(share.EffectValue, share.EffectType switch
            {
                EffectType.all_skills_cooldown_change => 1 - SkillConstant.SHORTEST_COOLDOWN,
                EffectType.hero_dodge => HeroConstant.HERO_DODGE_MAX,
                _ => float.MaxValue,
            });
        }
    }

    /// <summary>Old effects were added to all other bonuses; now each multiplies by itself, and helps about as much.</summary>
    static void ConvertOldEffect(EffectDataSave share)
    {
        float said = Math.Max(0, share.EffectValue);
        share.EffectCalculation = CalculationType.multiply_each;
        share.EffectValue = share switch
        {
            { EffectTarget: EffectTarget.self } => 0.6f * said,   // the ring's gift
            // Attack and health from the forge's cards: an old effect of 2% or 22% helped as much as a new one of 0.7% or 2%.
            { EffectType: EffectType.stat_change } => 0.035f * MathF.Pow(said, 0.4f),
            _ => 0.3f * MathF.Pow(said, 0.7f),
        };
    }

    public const string OldCalculationMessage = "calculation 4 is only for rings of older saves: use an effect of calculation 6";

    public void Check(TableCheck check)
    {
        const string Rows = "rings.rows";
        check.Ids(Rows, SkillIds);
        foreach (var (rarity, skills) in ringSkillRaritys)
        {
            check.Require(Enum.IsDefined(rarity), Rows, $"there is no rarity {rarity}");
            foreach (var (id, effect, _) in skills)
            {
                check.Text(Rows, NameKey(id));
                check.Text(Rows, effect.NameKey);
                check.Sprite(Rows, LoadSpriteService.LoadRingIcon(id).Name);
                // These effects count only with the target "hero", but a gift has the target "self".
                check.Require(effect.effectType is not (EffectType.stat_change or EffectType.base_stat_change or EffectType.regen_health
                    or EffectType.attack_range or EffectType.move_speed), Rows, $"{effect.effectType} cannot be a ring's own gift");
                check.Require(effect.effectCalculation != CalculationType.multiply_add, Rows, OldCalculationMessage);
            }
        }
    }

    static (EffectType, int) KindOf(in EffectData effect) => (effect.effectType, effect.effectTargetId);

    public static string NameKey(int ringSkillId) => $"ring_name_{ringSkillId}";

    /// <summary>A rarity without gifts uses those of the highest one.</summary>
    RingSkillEffectCsv[] SkillsOf(RarityEnum rarity) =>
        ringSkillRaritys.TryGetValue(rarity, out var skills) ? skills : ringSkillRaritys.Values.Last();
}
