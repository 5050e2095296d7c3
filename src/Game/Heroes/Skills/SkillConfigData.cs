using Effects;
using Player;

namespace Skills;

/// <summary>All that is fixed about the active skills. The lists come in the order of the tables.</summary>
public sealed class SkillConfigData : ICheckedTable
{
    public SortedDictionary<int, int> skillLevelMap { get; private init; } = [];
    public Dictionary<int, SkillCommonConfigCsv> skillCommonConfigMap { get; private init; } = [];
    /// <summary>Its keys are the skills that there are.</summary>
    public Dictionary<int, SkillOwnedEffectCsv> skillOwnedEffectMap { get; private init; } = [];
    public Dictionary<int, SkillEffectConfigCsv> skillEffectConfigMap { get; private init; } = [];

    /// <summary>The member "skills" of the economy.</summary>
    internal sealed record Numbers(float EnhanceDamage, Curve Owned, float OwnedPerLevel, List<Row> Rows);

    internal sealed record Row(
        int Id, RarityEnum Rarity, SkillTarget Target, float Damage, float Duration, float Interval, float Cooldown,
        Dictionary<string, float>? Effect = null);

    /// <param name="copies">To get from one level to the next.</param>
    internal static SkillConfigData Compute(Numbers skills, Curve copies)
    {
        var first = skills.Rows[0].Id;
        return new SkillConfigData
        {
            skillLevelMap = new SortedDictionary<int, int>(
                Enumerable.Range(1, SkillConstant.SKILL_MAX_LEVEL - 1).ToDictionary(level => level + 1, copies.Whole)),
            skillCommonConfigMap = skills.Rows.ToDictionary(row => row.Id, row => new SkillCommonConfigCsv(row.Id, row.Rarity)),
            skillOwnedEffectMap = skills.Rows.ToDictionary(row => row.Id, row => new SkillOwnedEffectCsv(
                row.Id, [OwnedAttack((float)skills.Owned.At(row.Id - first + 1), skills.OwnedPerLevel)])),
            skillEffectConfigMap = skills.Rows.ToDictionary(row => row.Id, row => new SkillEffectConfigCsv(
                row.Id, row.Target, row.Damage, row.Damage * skills.EnhanceDamage, row.Duration, row.Interval, row.Cooldown,
                row.Effect is { } effect ? [SkillEffectDataCsv.Read(effect)] : [])),
        };
    }

    static SkillOwnedEffectStatCsv OwnedAttack(float value, float perLevel) =>
        new(StatType.attack, value, value * perLevel, CalculationType.multiply_add);

    /// <summary>Copies for a level. Above the table it costs what the last row costs, in a gap what the first does.</summary>
    public int GetFragmentRequireOfLevel(int level)
    {
        if (skillLevelMap.TryGetValue(level, out var copies)) return copies;
        var last = skillLevelMap.Last();
        return level < last.Key ? skillLevelMap.First().Value : last.Value;
    }

    public RarityEnum GetRarityType(int skillId) =>
        skillCommonConfigMap.TryGetValue(skillId, out var row) ? row.rarity : RarityEnum.common;

    public Dictionary<RarityEnum, List<int>> GetSkillRarityData() =>
        skillCommonConfigMap.Values.GroupBy(row => row.rarity).ToDictionary(rows => rows.Key, rows => rows.Select(row => row.id).ToList());

    public List<int> GetSkillIdByRarity(RarityEnum rarity) =>
        [.. skillCommonConfigMap.Values.Where(row => row.rarity == rarity).Select(row => row.id)];

    public List<int> GetAllSkillId() => [.. skillOwnedEffectMap.Keys];

    public bool TryGetSkillEffectConfig(int skillId, out SkillEffectConfigCsv row) => skillEffectConfigMap.TryGetValue(skillId, out row);

    public List<EffectData> GetSkillOwnedEffect(int skillId, int level) =>
        skillOwnedEffectMap.TryGetValue(skillId, out var row) ? row.GetOwnedEffect(level) : [];

    public Stats GetSkillOwnedEffectByStats(int skillId, int level) =>
        skillOwnedEffectMap.TryGetValue(skillId, out var row) ? row.GetOwnedEffectByStats(level) : new Stats();

    public void Check(TableCheck check)
    {
        check.Ids("skills.rows", skillOwnedEffectMap.Keys);
        var i = 0;
        foreach (var id in skillOwnedEffectMap.Keys)
        {
            var place = $"skills.rows[{i++}]";
            check.Text(place, SkillService.NameKey(id));
            check.Text(place, SkillService.DescriptionKey(id));
            check.Sprite(place, $"icon_skill/skill_icon_square_{id}");
            check.Require(id == skillOwnedEffectMap.Keys.First() || GetRarityType(id) >= GetRarityType(id - 1),
                $"{place}.rarity", "five of the skill before fuse into this one, so it cannot be more common");
        }
    }
}
