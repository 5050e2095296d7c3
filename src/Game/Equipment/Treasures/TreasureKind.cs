using Collectibles;
using Utils;

namespace Treasures;

/// <summary>
/// All relics or all artifacts. Owning a treasure makes the hero stronger. One of each type hangs in its place, and helps there in its own way. The
/// service of each kind adds how its treasures are obtained.
/// </summary>
public abstract class TreasureKind
{
    public const int None = -1, FirstLevel = 1, MaxLevel = 100;

    List<EffectData>? _ownedEffects;

    protected TreasureKind() => Runner = new TreasureRunner(this);

    public TreasureRunner Runner { get; }

    public required TreasureTable Table { get; init; }

    /// <summary>Marks the player's record as changed.</summary>
    public required Action Save { get; init; }

    /// <summary>The currency that pays for a treasure's next level.</summary>
    public required MoneyType Money { get; init; }
    public required SpendSource EnhanceSource { get; init; }

    /// <summary>The payload of this and the next two messages is the treasure's id.</summary>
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

    /// <summary>The modal that explains a marked word in a treasure's text. Its argument is a <see cref="TreasureWord"/>.</summary>
    public required ModalType Glossary { get; init; }

    /// <summary>Returns the id of the treasure in the place of a type, or <see cref="None"/>.</summary>
    public required Func<int, int> ReadPlace { get; init; }
    public required Action<int, int> WritePlace { get; init; }

    /// <summary>Messages after which views and the hero's stats have to be updated.</summary>
    public IEnumerable<MessageId> Changes => [NewOwned, Equipped, Enhanced, SkillChanged];

    // --- Owned treasures ---

    /// <summary>Ids in the order in which the player got the treasures.</summary>
    public abstract IReadOnlyCollection<int> OwnedIds { get; }

    protected abstract PlayerTreasure? Find(int id);
    protected abstract void Add(int id);

    public bool IsOwned(int id) => Find(id) != null;
    public int GetLevel(int id) => Find(id)?.Level ?? FirstLevel;
    public bool IsEquipped(int id) => GetEquipped(Table.GetType(id)) == id;

    public int GetEquipped(int type) => ReadPlace(type);

    public IEnumerable<int> EquippedIds => Table.Types.Select(ReadPlace).Where(id => id != None);

    /// <summary>Whether the player has a treasure for an empty place.</summary>
    public bool CanFill => OwnedIds.Any(id => GetEquipped(Table.GetType(id)) == None);

    // --- Effects on the hero ---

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

    /// <summary>Gives the player a treasure without asking for a price, and hangs it up.</summary>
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

    /// <summary>Called after another record was loaded or chosen.</summary>
    public void OnRecordReplaced()
    {
        _ownedEffects = null;
        Runner.Restart();
        this.Pub(SkillChanged);
    }
}

/// <param name="owned">Returns the treasures in the current record, by id.</param>
public sealed class TreasureKind<T>(Func<Dictionary<int, T>> owned) : TreasureKind where T : PlayerTreasure, new()
{
    public override IReadOnlyCollection<int> OwnedIds => owned().Keys;

    protected override PlayerTreasure? Find(int id) => owned().GetValueOrDefault(id);

    protected override void Add(int id) => owned()[id] = new T { Id = id };
}
