using IAP;

namespace EndlessTreasure;

public enum StageType { FREE, AD, IAP }

/// <summary>A layer of the bottomless trunk.</summary>
/// <param name="rewards">A reward of the type <see cref="ResourceType.customize_reward"/> is a choice: the player picks what to get.</param>
public sealed record EndlessTreasureStageCsv(int stageId, StageType type, double price, List<ResourceItem> rewards)
{
    public string ProductId => $"lw_treasure_{stageId}";
}

public sealed class EndlessTreasureConfigData : ICheckedTable
{
    /// <summary>The member "endlessTreasure" of curves.json.</summary>
    internal sealed record Numbers(long Seconds, Row[] Stages);

    internal sealed record Row(StageType Type, List<ResourceItem> Rewards, double Price = 0);

    /// <summary>The layers from the top of the trunk down, with ids from 1.</summary>
    public EndlessTreasureStageCsv[] stages { get; private init; } = [];

    /// <summary>Seconds for which the trunk stays open.</summary>
    public long duration { get; private init; }

    public IEnumerable<IAPProductCsv> Products => stages.Where(stage => stage.type == StageType.IAP)
        .Select(stage => new IAPProductCsv(stage.ProductId, stage.price, IAPProductType.endless_treasure));

    internal static EndlessTreasureConfigData Compute(Numbers numbers) => new()
    {
        stages = [.. numbers.Stages.Select((row, i) => new EndlessTreasureStageCsv(i + 1, row.Type, row.Price, row.Rewards))],
        duration = numbers.Seconds,
    };

    public void Check(TableCheck check)
    {
        for (int i = 0; i < stages.Length; i++)
        {
            string place = $"endlessTreasure.stages[{i}].rewards";
            check.Require(stages[i].rewards.Count is > 0 and <= EndlessTreasureStageItem.MostGoods, place,
                $"a layer needs 1 to {EndlessTreasureStageItem.MostGoods} rewards");
            check.Choices(place, stages[i].rewards);
        }
    }
}
