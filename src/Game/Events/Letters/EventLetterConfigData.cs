using Events;

namespace EventLetter;

/// <summary>A prize in a letter event.</summary>
/// <param name="NumberInPool">Number of times that the prize can be drawn in one season.</param>
public sealed record ItemGachaConfig(int Id, int NumberInPool, List<ResourceItem> Rewards);

/// <summary>Static data of both letter events: the member "letters" of curves.json.</summary>
public sealed class EventLetterConfigData : ICheckedTable
{
    /// <summary>The word to collect in each event. Its letters have the ids from 1 on.</summary>
    public Dictionary<EventType, string> Words { get; init; } = [];
    /// <summary>Fewest and most letters that a won dungeon brings.</summary>
    public int MinDrop { get; init; }
    public int MaxDrop { get; init; }
    /// <summary>The prizes, from common to rare.</summary>
    public ItemGachaConfig[] Prizes { get; init; } = [];

    public void Check(TableCheck check)
    {
        check.Require(MinDrop <= MaxDrop, "letters.minDrop", "must not be above maxDrop");
        foreach (var feast in new[] { LetterFeast.LongSign, LetterFeast.Harvest })
        {
            check.Require(Words.ContainsKey(feast.Type), "letters.words", $"{feast.Type} has no word");
            for (int id = 1; id <= Words.GetValueOrDefault(feast.Type)?.Length; id++) check.Sprite("letters.words", $"{feast.Folder}/off_{id}");
        }
        check.Ids("letters.prizes", Prizes.Select(prize => prize.Id));
        for (int i = 0; i < Prizes.Length; i++)
            check.Require(Prizes[i] is { NumberInPool: > 0, Rewards.Count: 1 }, $"letters.prizes[{i}]", "a prize needs exactly one reward, and a numberInPool above 0");
    }
}
