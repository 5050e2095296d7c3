using Events;

namespace EventLetter;

/// <summary>The drawn prize, and the rewards granted for it.</summary>
public sealed record PrizeDraw(int LogicCode, ItemGachaConfig? Prize = null, List<ResourceItem>? Paid = null) : ResultCode(LogicCode);

/// <summary>A letter event. Dungeons bring letters, a complete word becomes a ticket, and a ticket draws one of the remaining prizes.</summary>
public interface ILetterService
{
    LetterFeast Feast { get; }

    bool IsRunning { get; }

    /// <summary>The word to collect. Its letters have the ids from 1 on.</summary>
    string Word { get; }

    /// <summary>The prizes, from common to rare.</summary>
    IReadOnlyList<ItemGachaConfig> Prizes { get; }

    int GetTicket();

    int GetLetterQuantity(int id);

    /// <summary>Number of letters of the word that the player has at least once.</summary>
    int GetNumberFound();

    /// <summary>Number of complete words that the player has.</summary>
    int GetNumberCanExchange();

    /// <summary>Number of times that the prize can still be drawn.</summary>
    int GetNumberLeft(ItemGachaConfig prize);

    /// <summary>Picks random letters for a won dungeon, even if the event is still locked. Empty between two seasons.</summary>
    List<ResourceItem> GetDropLetters();

    void OnGetLetter(ResourceItem letter);

    void OnGetTicket(ResourceItem ticket);

    /// <summary>Returns the ids of formerly missing letters that have come since the last call.</summary>
    int[] TakeNewLetters();

    /// <summary>Turns all complete words into tickets.</summary>
    ResultCode ExchangeTicket();

    /// <summary>Takes a ticket, draws a prize and grants its rewards.</summary>
    PrizeDraw GetItemGacha();

    /// <summary>Draws a prize for each ticket and complete word that the player has left, as long as there are prizes.</summary>
    List<ResourceItem> DrawRest();

    /// <summary>Remembers that the player has seen the letters of this season.</summary>
    void FirstShowEvent();

    ShowNotificationType GetNotificationType();
}

public abstract class LetterService<T> : LiveEventService<T>, ILetterService where T : PlayerLetterCollection, new()
{
    readonly EventLetterConfigData _table = Singleton.Of<LoadResourceService>().LoadCsv<EventLetterConfigData>();
    readonly HashSet<int> _new = [];

    protected LetterService(LetterFeast feast) : base(feast.Type, feast.Feature)
    {
        Feast = feast;
        CreateOrLoadPlayerCollection();
        SpreadEqualLetters();
    }

    public LetterFeast Feast { get; }

    public string Word => Feast.Word;

    public IReadOnlyList<ItemGachaConfig> Prizes => _table.Prizes;

    IEnumerable<int> Ids => Enumerable.Range(1, Word.Length);

    public int GetTicket() => Collection.Ticket;

    public int GetLetterQuantity(int id) => Collection.GetLetterQuantity(id);

    public int GetNumberFound() => Ids.Count(id => GetLetterQuantity(id) > 0);

    public int GetNumberCanExchange() => Ids.Select(GetLetterQuantity).DefaultIfEmpty().Min();

    public int GetNumberLeft(ItemGachaConfig prize) => Math.Max(0, prize.NumberInPool - Collection.GetItemGachaQuantity(prize.Id));

    public List<ResourceItem> GetDropLetters()
    {
        if (!IsInSeason) return [];
        int letters = Chance.Next(_table.MinDrop, _table.MaxDrop + 1);
        return ResourceService.CombineResources(
            Enumerable.Range(0, letters).Select(_ => new ResourceItem(Feast.Letter, Chance.Next(1, Word.Length + 1), 1)));
    }

    public void OnGetLetter(ResourceItem letter) => AddToCurrentSeason(() =>
    {
        int[] missing = [.. Ids.Where(id => GetLetterQuantity(id) == 0)];
        Collection.OnGetLetter(letter.ResourceId, letter.Count);
        SpreadEqualLetters();
        _new.UnionWith(missing.Where(id => GetLetterQuantity(id) > 0));
    });

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        SpreadEqualLetters();
    }

    /// <summary>Spreads equal letters evenly over their places in the word. Older records may have them all in one place.</summary>
    void SpreadEqualLetters()
    {
        foreach (int[] places in Ids.GroupBy(id => Word[id - 1], (_, same) => same.ToArray()))
        {
            long found = places.Sum(id => (long)GetLetterQuantity(id));
            for (int i = 0; i < places.Length; i++)
            {
                int missing = (int)((found + places.Length - 1 - i) / places.Length) - GetLetterQuantity(places[i]);
                if (missing != 0) Collection.OnGetLetter(places[i], missing);
            }
        }
    }

    public void OnGetTicket(ResourceItem ticket) => AddToCurrentSeason(() => Collection.Ticket += ticket.Count);

    public int[] TakeNewLetters()
    {
        int[] found = [.. Ids.Where(id => _new.Contains(id) && GetLetterQuantity(id) > 0)];
        _new.Clear();
        return found;
    }

    public ResultCode ExchangeTicket()
    {
        if (OnCalculateEvent() is { IsSuccess: false } closed) return closed;
        int words = GetNumberCanExchange();
        if (words <= 0) return LogicCode.NOT_ENOUGH_RESOURCES;
        Collection.OnExchangeTicket(words);
        SavePlayerCollection();
        return LogicCode.SUCCESS;
    }

    public PrizeDraw GetItemGacha()
    {
        if (OnCalculateEvent() is { IsSuccess: false } closed) return new PrizeDraw(closed.LogicCode);
        var draw = Draw();
        if (draw.IsSuccess) this.Pub(Feast.Drawn);
        return draw;
    }

    public List<ResourceItem> DrawRest()
    {
        Collection.OnExchangeTicket(GetNumberCanExchange());
        var paid = new List<ResourceItem>();
        while (Draw() is { Paid: { } prize }) paid.AddRange(prize);
        return ResourceService.CombineResources(paid);
    }

    PrizeDraw Draw()
    {
        if (Prizes.All(prize => GetNumberLeft(prize) == 0)) return new PrizeDraw(LogicCode.THANKSGIVING_GET_ALL_ITEM_GACHA);
        if (Collection.Ticket <= 0) return new PrizeDraw(LogicCode.NOT_ENOUGH_RESOURCES);

        var drawn = Chance.Pick(Prizes, prize => GetNumberLeft(prize));
        Collection.Ticket--;
        Collection.OnGetItemGacha(drawn.Id);
        SavePlayerCollection();
        var paid = ResourceService.AddAll(ResourceService.FromTable(drawn.Rewards), Feast.Source, "gacha", ResourceFromType.normal);
        return new PrizeDraw(LogicCode.SUCCESS, drawn, paid);
    }

    public void FirstShowEvent()
    {
        if (Collection.FirstShowEvent) return;
        Collection.FirstShowEvent = true;
        SavePlayerCollection();
    }

    public ShowNotificationType GetNotificationType() =>
        NotificationService.DotIf(IsRunning && (!Collection.FirstShowEvent || GetNumberCanExchange() > 0));

    protected override void OnNewSeason() => Collection.OnNewSeason();

    /// <summary>Begins a due season before it adds anything, since a new season clears the record.</summary>
    void AddToCurrentSeason(Action add)
    {
        OnCalculateEvent();
        add();
        SavePlayerCollection();
    }
}

public sealed class EventLetterService() : LetterService<PlayerEventLetterCollection>(LetterFeast.LongSign);

public sealed class ThanksgivingService() : LetterService<PlayerThanksgivingCollection>(LetterFeast.Harvest);
