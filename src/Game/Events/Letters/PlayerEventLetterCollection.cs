/*
 * Stores a player's progress in a letter event: tickets, and the copies of letters and draws of
 * prizes, each counted by id. Both events share the abstract record, and the sealed types at the
 * end only give each event a class of its own. The methods that change counts neither check nor
 * save, so the caller has to do both.
 */
using Events;

namespace EventLetter;

/// <summary>Number of copies of a letter, or of draws of a prize.</summary>
public sealed class PlayerLetterCount
{
    [CloudField("id"), CloudKey] public int Id { get; set; }
    [CloudField("QUANTITY")] public int Quantity { get; set; }
}

/// <summary>What the player has found and won in one season of a letter event.</summary>
public abstract class PlayerLetterCollection : BasePlayerComponent, IEventRecord
{
    [CloudField("season_start_time")] public DateTime SeasonStartTime { get; set; }
    [CloudField("other_season")] public string OtherSeason { get; set; } = "";
    [CloudField("day")] public DateTime Day { get; set; }
    [CloudField("ticket")] public int Ticket { get; set; }
    /// <summary>Number of times that any prize was drawn.</summary>
    [CloudField("number_gacha")] public int NumberGacha { get; set; }
    [CloudField("letters")] public Dictionary<int, PlayerLetterCount> Letters { get; set; } = [];
    [CloudField("item_gacha")] public Dictionary<int, PlayerLetterCount> ItemGacha { get; set; } = [];
    /// <summary>Whether the player has seen the letters of this season.</summary>
    [CloudField("first_show")] public bool FirstShowEvent { get; set; }

    /// <summary>
    /// An id that was never added counts as 0, so callers needn't check for it.
    /// </summary>
    public int GetLetterQuantity(int id) => Letters.GetValueOrDefault(id)?.Quantity ?? 0;

    public int GetItemGachaQuantity(int id) => ItemGacha.GetValueOrDefault(id)?.Quantity ?? 0;

    public void OnGetLetter(int id, int quantity) => Add(Letters, id, quantity);

    public void OnGetItemGacha(int id)
    {
        NumberGacha++;
        Add(ItemGacha, id, 1);
    }

    /// <summary>
    /// Each word costs one copy of every stored letter and brings one ticket: for 2 words,
    /// quantities of 3, 2 and 5 become 1, 0 and 3. Letters without an entry are passed over, so the
    /// caller must first make sure that the whole word is there that many times.
    /// </summary>
    public void OnExchangeTicket(int words)
    {
        Ticket += words;
        foreach (var letter in Letters.Values) letter.Quantity -= words;
    }

    /// <summary>
    /// SeasonStartTime, OtherSeason and Day keep their values here.
    /// </summary>
    public void OnNewSeason()
    {
        (Ticket, NumberGacha, FirstShowEvent) = (0, 0, false);
        Letters.Clear();
        ItemGacha.Clear();
    }

    protected override void Mend()
    {
        (Ticket, NumberGacha) = (Math.Max(0, Ticket), Math.Max(0, NumberGacha));
        // Raises negative counts to 0, so -2 becomes 0; entries stay in place even when they are
        // empty.
        foreach (var count in Letters.Values.Concat(ItemGacha.Values)) count.Quantity = Math.Max(0, count.Quantity);
    }

    static void Add(Dictionary<int, PlayerLetterCount> counts, int id, int quantity)
    {
        if (!counts.TryGetValue(id, out var count)) counts[id] = count = new PlayerLetterCount { Id = id };
        count.Quantity += quantity;
    }
}

public sealed class PlayerEventLetterCollection : PlayerLetterCollection;

public sealed class PlayerThanksgivingCollection : PlayerLetterCollection;
