using Collectibles;
using Utils;

namespace Treasures;

/// <summary>
/// One kind of treasures: relics or artifacts. Owning a treasure makes the hero stronger. One of each type hangs in its place, and helps
/// there in its own way. The service of each feature creates its kind, sets what is special about it, and adds how its treasures are
/// obtained.
/// </summary>
public abstract class TreasureKind
{
    public const int None = -1, FirstLevel = 1, MaxLevel = 100;

    List<EffectData>? _ownedEffects;

    protected TreasureKind() => Runner = new TreasureRunner(this);

    /// <summary>Lets the treasures that hang in their places help the hero.</summary>
    public TreasureRunner Runner { get; }

    public required TreasureTable Table { get; init; }

    /// <summary>Marks the player's record as changed, so that it is saved soon.</summary>
    public required Action Save { get; init; }

    /// <summary>The currency that pays for a treasure's next level.</summary>
    public required MoneyType Money { get; init; }
    public required SpendSource EnhanceSource { get; init; }

    /// <summary>Message about a new treasure. Its payload, like that of the next two messages, is the treasure's id.</summary>
    public required MessageId NewOwned { get; init; }
    public required MessageId Equipped { get; init; }
    public required MessageId Enhanced { get; init; }

    /// <summary>Published when the treasures in their places give other effects than before.</summary>
    public required MessageId SkillChanged { get; init; }

    public required Refusals Refusals { get; init; }

    /// <summary>The modal with all treasures of one type. Its argument is the type.</summary>
    public required ModalType Detail { get; init; }

    /// <summary>The modal with all treasures of the kind.</summary>
    public required ModalType Gallery { get; init; }

    /// <summary>The modal that explains a marked word in a treasure's text; its argument is a <see cref="TreasureWord"/>.</summary>
    public required ModalType Glossary { get; init; }

    /// <summary>Returns the id of the treasure in the place of a type, or <see cref="None"/>.</summary>
    public required Func<int, int> ReadPlace { get; init; }
    public required Action<int, int> WritePlace { get; init; }

    /// <summary>Messages after which the views of this kind have to be updated.</summary>
    public IEnumerable<MessageId> Changes => [NewOwned, Equipped, Enhanced, SkillChanged];

    // --- Owned treasures ---

    /// <summary>Ids of the owned treasures, in the order in which the player got them.</summary>
    public abstract IReadOnlyCollection<int> OwnedIds { get; }

    protected abstract PlayerTreasure? Find(int id);
    protected abstract void Add(int id);

    public bool IsOwned(int id) => Find(id) != null;
    public int GetLevel(int id) => Find(id)?.Level ?? FirstLevel;
    public bool IsEquipped(int id) => GetEquipped(Table.GetType(id)) == id;

    /// <summary>Id of the treasure in the place of a type, or <see cref="None"/>.</summary>
    public int GetEquipped(int type) => ReadPlace(type);

    /// <summary>Ids of the treasures that hang in their places.</summary>
    public IEnumerable<int> EquippedIds => Table.Types.Select(ReadPlace).Where(id => id != None);

    /// <summary>Whether a place is empty although the player has a treasure for it.</summary>
    public bool CanFill => OwnedIds.Any(id => GetEquipped(Table.GetType(id)) == None);

    // --- Effects on the hero ---

    /// <summary>The effects of owning treasures, and the lasting effects of those that help in their places right now.</summary>
    public IEnumerable<EffectData> Effects => OwnedEffects.Concat(Runner.Effects);

    /// <summary>The effects of owning treasures, at their levels.</summary>
    public IReadOnlyList<EffectData> OwnedEffects =>
        _ownedEffects ??= [.. OwnedIds.SelectMany(id => Table.GetOwned(id).ToEffects(GetLevel(id)))];

    public Stats GetOwnedStats(int id) => Table.GetOwned(id).ToStats(GetLevel(id));

    public Stats GetAllOwnedStats() => OwnedEffects.Total();

    /// <summary>Text about what a treasure does in its place. Its marked words lead to what <see cref="GetWord"/> returns.</summary>
    public ClickableTextDescriptionMessage GetSkillDescription(int id) =>
        Table.GetSkill(id)?.GetDescription(id, Table.SkillKey(id), GetLevel(id)) ?? new(0, "", []);

    public TreasureWord? GetWord(int id, int link) => Table.GetSkill(id)?.GetWord(link);

    // --- Getting, hanging up and raising treasures ---

    /// <summary>Gives the player a treasure without asking for a price.</summary>
    public void Earn(int id)
    {
        if (IsOwned(id)) return;
        Add(id);
        Finish(NewOwned, id);
    }

    /// <summary>Hangs a treasure in the place of its type, instead of the one that was there.</summary>
    public ResultCode Equip(int id)
    {
        if (!IsOwned(id)) return Refusals.NotOwned;
        if (IsEquipped(id)) return LogicCode.SUCCESS;
        WritePlace(Table.GetType(id), id);
        Save();
        Runner.Follow();
        this.Pub(Equipped, id);
        return LogicCode.SUCCESS;
    }

    /// <summary>Returns the price of the next level, or null at the highest one.</summary>
    public Price? GetEnhancePrice(int id) => GetLevel(id) < MaxLevel ? new Price(Money, Table.GetEnhanceCost(id, GetLevel(id) + 1)) : null;

    public ResultCode Enhance(int id)
    {
        if (Find(id) is not { } thing) return Refusals.NotOwned;
        if (GetEnhancePrice(id) is not { } price) return Refusals.IsMaxLevel;
        var paid = price.Pay(EnhanceSource, $"{id}");
        if (!paid.IsSuccess) return paid;
        thing.Level++;
        Finish(Enhanced, id);
        return LogicCode.SUCCESS;
    }

    /// <summary>Gives the player a treasure at this level, without any price or condition, and hangs it up.</summary>
    internal void Get(int id, int level = MaxLevel)
    {
        Earn(id);
        Find(id)!.Level = Math.Clamp(level, FirstLevel, MaxLevel);
        Finish(Enhanced, id);
        Equip(id);
    }

    internal void GetAll()
    {
        foreach (int id in Table.Ids) Get(id);
    }

    void Finish(MessageId change, int id)
    {
        Save();
        _ownedEffects = null;
        Runner.OnRaised(id);
        this.Pub(change, id);
    }

    /// <summary>Updates the hero and all views after another record was loaded or chosen.</summary>
    public void OnRecordReplaced()
    {
        _ownedEffects = null;
        Runner.Restart();
        this.Pub(SkillChanged);
    }
}

/// <param name="owned">Returns the player's treasures by their ids, from the current record.</param>
public sealed class TreasureKind<T>(Func<Dictionary<int, T>> owned) : TreasureKind where T : PlayerTreasure, new()
{
    public override IReadOnlyCollection<int> OwnedIds => owned().Keys;

    protected override PlayerTreasure? Find(int id) => owned().GetValueOrDefault(id);

    protected override void Add(int id) => owned()[id] = new T { Id = id };
}
