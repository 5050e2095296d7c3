namespace EventLetter;

/// <summary>A prize in a letter event.</summary>
/// <param name="NumberInPool">Number of times that the prize can be drawn in one season.</param>
public sealed record ItemGachaConfig(int Id, int NumberInPool, List<ResourceItem> Rewards);

/// <summary>Static data of both letter events: the member "letters" of curves.json.</summary>
public sealed class EventLetterConfigData : ICheckedTable
{
    /// <summary>Fewest and most letters that a won dungeon brings.</summary>
    public int MinDrop { get; init; }
    public int MaxDrop { get; init; }
    /// <summary>The prizes, from common to rare.</summary>
    public ItemGachaConfig[] Prizes { get; init; } = [];

    public void Check(TableCheck check)
    {
        check.Require(MinDrop <= MaxDrop, "letters.minDrop", "must not be above maxDrop");
        check.Ids("letters.prizes", Prizes.Select(prize => prize.Id));
        for (int i = 0; i < Prizes.Length; i++)
            check.Require(Prizes[i] is { NumberInPool: > 0, Rewards.Count: 1 }, $"letters.prizes[{i}]", "a prize needs exactly one reward, and a numberInPool above 0");
        foreach (var locale in Locale.All)
        {
            check.In($"texts/{locale.Code}/letters.json");
            foreach (string key in new[] { LetterFeast.LongSign.WordKey, LetterFeast.Harvest.WordKey })
            {
                string word = GetOverrideLocalize("letters", key, locale);
                int letters = GetOverrideLocalize("letters", key, Locale.Default).Length;
                check.Require(word.Length == letters, key, $"the word needs {letters} letters, as in {Locale.Default.Code}");
                foreach (char letter in word) check.Sprite(key, $"event_letter/off_{letter}");
            }
        }
    }
}
