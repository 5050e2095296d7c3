namespace Quests;

/// <summary>A task of the static data, with its reward.</summary>
/// <param name="IsQuestAd">Whether the reward needs an advertisement.</param>
public record QuestDataConfig(int id, QuestData questData, List<ResourceItem> rewards, bool IsQuestAd = false)
{
    /// <summary>
    /// A task in curves.json: <c>{"id": 2, "type": "defeat_enemy", "target": "enemy_campaign", "number": 20, "rewards": {"gem": 20}}</c>.
    /// </summary>
    public record Numbers(int Id, QuestType Type, QuestTarget Target, int Number, List<ResourceItem> Rewards, int TargetId = 0, int Ad = 0)
    {
        public QuestDataConfig ToRow() => new(Id, new QuestData(Type, Target, TargetId, Number), Rewards, Ad > 0);
    }

    public List<ResourceItem> GetResourceItemRewards() => ResourceService.FromTable(rewards);

    public void Check(TableCheck check, string place)
    {
        check.Require(questData.requireNumber > 0, place, "the number must be above 0");
        var kind = QuestKinds.Find(questData);
        check.Require(kind != null, place, $"the kind of task {questData.questType} {questData.questTarget} is not registered");
        if (kind == null) return;
        check.Require(!kind.Text(questData, "").StartsWith('#'), place, $"there is no text for {questData.LocalizeKey}");
        check.Sprite(place, kind.Picture(questData).Name);
    }
}
