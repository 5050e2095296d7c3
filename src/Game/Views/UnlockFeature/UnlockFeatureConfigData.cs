using System.Text.Json;

namespace UnlockFeature;

/// <summary>Kinds of progress that unlock features. Those from <c>artifact</c> on are only yes or no.</summary>
public enum UnlockConditionType { quest = 1, campaign, mini_game_floor, artifact, player_first_die, pockets }

public readonly record struct UnlockConditionCsv(UnlockConditionType unlockCondition, int conditionValue);

/// <param name="unlockedContent">Whether a modal announces the feature.</param>
/// <param name="conditions">Conditions that all have to hold.</param>
public sealed record UnlockFeatureCsv(FeatureType featureType, bool unlockedContent, UnlockConditionCsv[] conditions);

/// <summary>The conditions that unlock features. Unlisted features are always unlocked.</summary>
public sealed class UnlockFeatureConfigData : ICheckedTable
{
    // Features that are unlocked together are announced in this order.
    readonly List<UnlockFeatureCsv> _rows = [];

    /// <summary>A row of the member "features" of curves.json, with conditions such as ["quest", 5].</summary>
    public sealed record Numbers(FeatureType Id, JsonElement[][] Conditions, int Modal);

    public static UnlockFeatureConfigData Compute(Numbers[] numbers)
    {
        var table = new UnlockFeatureConfigData();
        table._rows.AddRange(numbers.Select(row => new UnlockFeatureCsv(row.Id, row.Modal != 0, [.. row.Conditions.Select(Condition)])));
        return table;
    }

    public bool TryGetUnlockFeatureData(FeatureType feature, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out UnlockFeatureCsv? row) =>
        (row = _rows.Find(each => each.featureType == feature)) != null;

    public IEnumerable<UnlockFeatureCsv> GetUnlockFeatureDataByConditionType(UnlockConditionType type) =>
        _rows.Where(row => row.conditions.Any(condition => condition.unlockCondition == type));

    public void Check(TableCheck check)
    {
        for (int i = 0; i < _rows.Count; i++)
        {
            if (!_rows[i].unlockedContent) continue;
            check.Text($"features[{i}]", $"{_rows[i].featureType}");
            check.Text($"features[{i}]", UnlockFeatureService.LineKey(_rows[i].featureType));
            check.Sprite($"features[{i}]", $"features/{_rows[i].featureType}");
        }
    }

    static UnlockConditionCsv Condition(JsonElement[] words)
    {
        var type = Enum.Parse<UnlockConditionType>(words[0].GetString()!);
        return new UnlockConditionCsv(type, type >= UnlockConditionType.artifact ? 1 : words[1].GetInt32());
    }
}
