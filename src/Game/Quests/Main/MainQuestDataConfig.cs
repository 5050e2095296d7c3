using Campaign;

namespace Quests;

/// <summary>The chain of main quests. Their ids are 1, 2, 3 and so on.</summary>
public sealed class MainQuestDataConfig : ICheckedTable
{
    readonly List<QuestDataConfig> _rows = [];

    /// <summary>Quests listed one by one, then rounds of similar quests with growing numbers.</summary>
    public sealed record Numbers(QuestDataConfig.Numbers[] Main, Round[] Rounds);

    public sealed record Round(int Count, RoundQuest[] Quests);

    /// <param name="Number">Number that the quest asks for; the curve's x is the round.</param>
    /// <param name="Stage">Place of the quest's stage on the road.</param>
    public sealed record RoundQuest(QuestType Type, QuestTarget Target, Curve Number, List<ResourceItem> Rewards, Curve? Stage = null);

    public int LastQuestId => _rows.Count;

    public static MainQuestDataConfig Compute(Numbers numbers)
    {
        var table = new MainQuestDataConfig();
        table._rows.AddRange(numbers.Main.Select(row => row.ToRow()));
        foreach (var round in numbers.Rounds)
            for (int x = 1; x <= round.Count; x++)
                foreach (var quest in round.Quests)
                {
                    int stage = quest.Stage is { } place ? CampaignHelper.GetStageAt(place.Whole(x)) : 0;
                    table._rows.Add(new QuestDataConfig(table._rows.Count + 1,
                        new QuestData(quest.Type, quest.Target, stage, quest.Number.Whole(x)), quest.Rewards));
                }
        return table;
    }

    /// <summary>Id of the quest after the last stage quest whose goal is already reached.</summary>
    public int NextOnRoad => (_rows.FindLast(row => row.questData is { questTarget: QuestTarget.campaign } quest
        && QuestKinds.Find(quest)?.IsReached(quest) == true)?.id ?? 0) + 1;

    public QuestDataConfig? Get(int questId) => _rows.ElementAtOrDefault(questId - 1);

    /// <summary>Returns the quest with this id, or the first after it whose kind is registered.</summary>
    public QuestDataConfig? GetCounted(int questId) => _rows.Find(row => row.id >= questId && QuestKinds.Find(row.questData) != null);

    public void Check(TableCheck check)
    {
        for (int i = 0; i < _rows.Count; i++)
        {
            check.Require(_rows[i].id == i + 1, "quests.main", $"the id {_rows[i].id} must be {i + 1}");
            _rows[i].Check(check, "quests.main");
        }
    }
}
