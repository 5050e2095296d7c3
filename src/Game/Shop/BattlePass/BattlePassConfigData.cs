namespace BattlePass;

public static class BattlePassConstant
{
    public const int DEFAULT_LEVEL = 1, MAX_LEVEL = 30, EXP_PER_LEVEL = 20;
    /// <summary>Seconds of a season: thirty days.</summary>
    public const int SEASON_DURATION = 2_592_000;
}

/// <summary>State of a reward: locked without the golden page, and not claimable before its level is reached.</summary>
public enum BattlePassRewardState { locked, not_claimable, claimable, claimed }

/// <summary>Rewards of a page of the Road Book: one for everybody, and one for players who have bought the golden page.</summary>
public sealed record BattlePassRewardCsv(int level, ResourceItem normalReward, ResourceItem premiumReward);

/// <summary>A product that opens the golden page, and the rewards that it brings at once.</summary>
public sealed record BattlePassIAPDetailCsv(string productId, double price, List<ResourceItem> rewards)
{
    /// <summary>Key of the text that describes the product.</summary>
    public string PackDes => $"{productId}_des";
}

public sealed record BattlePassHeroCsv(int id, int hero);

public enum QuestResetType { none, daily, weekly }

/// <summary>A task that brings experience for the Road Book.</summary>
/// <param name="isPremium">Whether claiming needs the golden page. Progress counts even without it.</param>
public sealed record BattlePassQuestCsv(int id, QuestData questData, int expReward, QuestResetType resetType, bool isPremium)
    : QuestDataConfig(id, questData, []);

/// <summary>Static data of the Road Book. Seasons differ only in their hero.</summary>
public sealed class BattlePassConfigData : ICheckedTable
{
    const string Place = "battlePass";

    public sealed record QuestNumbers(
        int Id, QuestType Type, QuestTarget Target, int Number, int Exp, QuestResetType Reset, int TargetId = 0, int Premium = 0);

    public sealed record Numbers(
        BattlePassHeroCsv[] Seasons, BattlePassIAPDetailCsv[] Packs, QuestNumbers[] Quests, List<ResourceItem>[] Normal, List<ResourceItem>[] Premium);

    public IReadOnlyList<BattlePassRewardCsv> Rewards { get; private init; } = [];
    public IReadOnlyList<BattlePassIAPDetailCsv> Packs { get; private init; } = [];
    public IReadOnlyList<BattlePassQuestCsv> Quests { get; private init; } = [];
    public IReadOnlyList<BattlePassHeroCsv> Heroes { get; private init; } = [];

    public static BattlePassConfigData Compute(Numbers numbers) => new()
    {
        Rewards = [.. numbers.Normal.Zip(numbers.Premium, (normal, premium) => (normal, premium))
            .Select((page, index) => new BattlePassRewardCsv(index + 1, page.normal[0], page.premium[0]))],
        Packs = numbers.Packs,
        Quests = [.. numbers.Quests.Select(row => new BattlePassQuestCsv(
            row.Id, new QuestData(row.Type, row.Target, row.TargetId, row.Number), row.Exp, row.Reset, row.Premium > 0))],
        Heroes = numbers.Seasons,
    };

    /// <summary>Returns the next season whose hero the player doesn't have, or the first season if the player has all heroes.</summary>
    public BattlePassHeroCsv GetNextHeroSeason(int oldSeason, Func<int, bool> isOwned)
    {
        var waiting = Heroes.Where(season => !isOwned(season.hero)).ToList();
        return waiting.Find(season => season.id > oldSeason) ?? waiting.FirstOrDefault() ?? Heroes[0];
    }

    public void Check(TableCheck check)
    {
        check.Require(Rewards.Count == BattlePassConstant.MAX_LEVEL, Place, $"{Rewards.Count} pages have both rewards, but there must be {BattlePassConstant.MAX_LEVEL}");
        check.Require(Packs.Count > 0, $"{Place}.packs", "needs at least one pack, to open the golden pages");
        foreach (var pack in Packs) check.Text($"{Place}.packs", pack.PackDes);
        check.Ids($"{Place}.seasons", Heroes.Select(season => season.id));
        foreach (var season in Heroes) check.Text($"{Place}.seasons", $"hero_name_{season.hero}");
        check.Ids($"{Place}.quests", Quests.Select(quest => quest.id));
        for (int i = 0; i < Quests.Count; i++) Quests[i].Check(check, $"{Place}.quests[{i}]");
    }
}
