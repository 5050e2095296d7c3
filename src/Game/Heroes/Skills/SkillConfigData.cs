/*
 * Turns the rows of skill numbers into a table that gives a skill's battle data by its id. Compute
 * builds the effect rows first and then fills the part that skills share with other collectibles.
 * Check tests that each id of the table has a description text and an effect row.
 */
using Collectibles;

namespace Skills;

/// <summary>The fixed data of the active skills.</summary>
public sealed class SkillConfigData() : CollectibleTable(ResourceType.skill, "skill")
{
    public Dictionary<int, SkillEffectConfigCsv> skillEffectConfigMap { get; private init; } = [];

    /// <summary>The member "skills" of curves.json.</summary>
    internal new sealed record Numbers(int PerRarity, Curve Owned, float OwnedPerLevel, float EnhanceDamage, List<Row> Rows)
        : CollectibleTable.Numbers([Rows.Min(row => row.Id), Rows.Max(row => row.Id)], PerRarity, Owned, OwnedPerLevel);

    /// <summary>
    /// Effect may be null; Compute then stores an empty array.
    /// </summary>
    internal sealed record Row(
        int Id, SkillTarget Target, float Damage, float Duration, float Interval, float Cooldown, Dictionary<string, float>? Effect = null);

    internal static SkillConfigData Compute(Numbers skills, Curve copies)
    {
        // The growth per level is a share of the row's own damage: Damage 2 and EnhanceDamage 0.1
        // give 0.2, so level 3 has 2.4. Two rows with the same id make ToDictionary throw.
        var table = new SkillConfigData
        {
            skillEffectConfigMap = skills.Rows.ToDictionary(row => row.Id, row => new SkillEffectConfigCsv(
                row.Id, row.Target, row.Damage, row.Damage * skills.EnhanceDamage, row.Duration, row.Interval, row.Cooldown,
                row.Effect is { } effect ? [SkillEffectDataCsv.Read(effect)] : [])),
        };
        table.Fill(skills, copies, StatType.attack);
        return table;
    }

    public bool TryGetSkillEffectConfig(int skillId, out SkillEffectConfigCsv row) => skillEffectConfigMap.TryGetValue(skillId, out row);

    public override void Check(TableCheck check)
    {
        base.Check(check);
        foreach (int id in Ids)
        {
            check.Text("skills.rows", SkillService.DescriptionKey(id));
            check.Require(skillEffectConfigMap.ContainsKey(id), "skills.rows", $"there is no row for the id {id}");
        }
    }
}
