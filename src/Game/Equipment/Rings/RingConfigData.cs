namespace Ring;

/// <summary>The gift that a ring has of its own.</summary>
/// <param name="effect">At level 1.</param>
/// <param name="skillEnhanceValue">Added with every level above.</param>
public readonly record struct RingSkillEffectCsv(int ringSkillId, EffectData effect, float skillEnhanceValue)
{
    public EffectData GetRingSkillEffect(int ringLevel) =>
        effect with { effectValue = effect.effectValue + skillEnhanceValue * (ringLevel - RingConstant.RING_LEVEL_BASE) };
}

/// <summary>What a ring gives, what it costs to make it better, and what is left of it when it is melted.</summary>
public sealed class RingConfigData : ICheckedTable
{
    /// <summary>The member "rings" of the economy.</summary>
    /// <param name="Attack">By level and stars together, as <paramref name="Health"/>.</param>
    /// <param name="StarCost">For the n-th star.</param>
    /// <param name="Dismantle">The first is for a ring without stars.</param>
    /// <param name="Skill">Of a common ring, by the kind of effect.</param>
    /// <param name="SkillByRarity">Each rarity gives so many times as much as the one before.</param>
    /// <param name="SkillPerLevel">Of its first value.</param>
    /// <param name="Worth">Of one unit of an effect, to tell which ring helps most.</param>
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

    public bool Has(int ringSkillId) => ringSkillRaritys.Values.Any(skills => skills.Any(skill => skill.ringSkillId == ringSkillId));

    /// <summary>All that wearing the ring gives.</summary>
    public IEnumerable<EffectData> GetEffects(PlayerRing ring) =>
        GetEquippedStats(ring.GetTotalLevel()).Concat(ring.RingEffects.Select(effect => effect.ToEffectData()));

    /// <summary>How much the ring helps, to compare it with others.</summary>
    public float GetWorth(PlayerRing ring) => GetEffects(ring).Sum(effect => effect.effectValue * _worth.GetValueOrDefault(KindOf(effect)));

    /// <summary>What wearing a ring adds to the hero's stats.</summary>
    public IEnumerable<EffectData> GetEquippedStats(int totalLevel) =>
        ringEquippedStats.Keys.Select(stat => new EffectData(EffectType.stat_change, GetEquippedStat(stat, totalLevel),
            CalculationType.multiply_each, EffectTarget.hero, effectTargetId: (int)stat));

    public float GetEquippedStat(StatType stat, int totalLevel) => ringEquippedStats.TryGetValue(stat, out var growth)
        ? (float)growth.At(Math.Max(RingConstant.RING_LEVEL_BASE, totalLevel)) : 0;

    /// <summary>One of the gifts that rings of this rarity have.</summary>
    public int GetRingSkillId(RarityEnum rarity) => Chance.Pick(SkillsOf(rarity)).ringSkillId;

    public bool TryGetRingSkillEffectData(RarityEnum rarity, int ringSkillId, int level, out EffectData effect)
    {
        int place = Array.FindIndex(SkillsOf(rarity), skill => skill.ringSkillId == ringSkillId);
        effect = place < 0 ? default : SkillsOf(rarity)[place].GetRingSkillEffect(level);
        return place >= 0;
    }

    /// <param name="star">The one that it gets.</param>
    public BigNumber GetRingEnhanceCost(int star) => _starCost.Amount(star);

    /// <param name="star">Those that it has.</param>
    public BigNumber GetRingDismantleReturn(int star) => _dismantle.Amount(star + 1);

    /// <summary>
    /// Older journeys have shares that lay in one sum with all else, so that little came of a large one. They become about what they were
    /// worth: forged attack and health are less than a new ring gets, with the best cards half of it. An old share is known by its
    /// calculation, so this happens to it once.
    /// </summary>
    public static void Renew(IEnumerable<EffectDataSave> shares)
    {
        foreach (var share in shares.Where(share => share.EffectCalculation == CalculationType.multiply_add))
        {
            float said = Math.Max(0, share.EffectValue);
            share.EffectCalculation = CalculationType.multiply_each;
            share.EffectValue = share switch
            {
                { EffectTarget: EffectTarget.self } => 0.6f * said,   // its own gift
                // Forged attack and health: 2% at the first level and 22% at the hundredth were worth no more than 0.7% and 2%.
                { EffectType: EffectType.stat_change } => 0.035f * MathF.Pow(said, 0.4f),
                _ => 0.3f * MathF.Pow(said, 0.7f),
            };
        }
    }

    /// <summary>What is wrong with such a share in the tables of today.</summary>
    public const string OnlyOlder = "only older rings have shares of calculation 4, which are renewed: take one of calculation 6";

    public void Check(TableCheck check)
    {
        const string Rows = "rings.rows";
        check.Ids(Rows, ringSkillRaritys.Values.SelectMany(skills => skills).Select(skill => skill.ringSkillId));
        foreach (var (rarity, skills) in ringSkillRaritys)
        {
            check.Require(Enum.IsDefined(rarity), Rows, $"there is no rarity {rarity}");
            foreach (var (id, effect, _) in skills)
            {
                check.Text(Rows, NameKey(id));
                check.Text(Rows, effect.NameKey);
                check.Sprite(Rows, LoadSpriteService.LoadRingIcon(id).Name);
                // These are asked for by whom they help, and a ring's own gift names nobody.
                check.Require(effect.effectType is not (EffectType.stat_change or EffectType.base_stat_change or EffectType.regen_health
                    or EffectType.attack_range or EffectType.move_speed), Rows, $"{effect.effectType} cannot be a ring's own gift");
                check.Require(effect.effectCalculation != CalculationType.multiply_add, Rows, OnlyOlder);
            }
        }
    }

    static (EffectType, int) KindOf(in EffectData effect) => (effect.effectType, effect.effectTargetId);

    public static string NameKey(int ringSkillId) => $"ring_name_{ringSkillId}";

    /// <summary>Those of the highest rarity serve all that have none.</summary>
    RingSkillEffectCsv[] SkillsOf(RarityEnum rarity) =>
        ringSkillRaritys.TryGetValue(rarity, out var skills) ? skills : ringSkillRaritys.Values.Last();
}
