using Collectibles;
using Utils;

namespace Treasures;

/// <summary>
/// One kind of what is found, hung up and raised: relics and artifacts. Having a thing makes the hero stronger; of each type one hangs in
/// its place, and helps there in its own way. The service of a feature makes its kind, says there what sets it apart, and adds how its
/// things are come by.
/// </summary>
public abstract class TreasureKind
{
    public const int None = -1, FirstLevel = 1, MaxLevel = 100;

    List<EffectData>? _ownedEffects;

    protected TreasureKind() => Runner = new TreasureRunner(this);

    /// <summary>Lets those help that hang in their places.</summary>
    public TreasureRunner Runner { get; }

    public required TreasureTable Table { get; init; }

    /// <summary>Marks the player's record for the next write.</summary>
    public required Action Save { get; init; }

    /// <summary>What it costs to raise one.</summary>
    public required MoneyType Money { get; init; }
    public required SpendSource EnhanceSource { get; init; }

    /// <summary>Payload: the id.</summary>
    public required MessageId NewOwned { get; init; }
    public required MessageId Equipped { get; init; }
    public required MessageId Enhanced { get; init; }

    /// <summary>What hangs there gives something else now.</summary>
    public required MessageId SkillChanged { get; init; }

    public required Refusals Refusals { get; init; }

    /// <summary>All things of one type, which is its argument.</summary>
    public required ModalType Detail { get; init; }

    /// <summary>All that there are.</summary>
    public required ModalType Gallery { get; init; }

    /// <summary>What a word in the text about one stands for; its argument is a <see cref="TreasureWord"/>.</summary>
    public required ModalType Glossary { get; init; }

    /// <summary>What hangs in the place of a type; nothing is <see cref="None"/>.</summary>
    public required Func<int, int> ReadPlace { get; init; }
    public required Action<int, int> WritePlace { get; init; }

    /// <summary>After any of these something about the kind looks different.</summary>
    public IEnumerable<MessageId> Changes => [NewOwned, Equipped, Enhanced, SkillChanged];

    // --- What the player has ---

    /// <summary>In the order in which the player got them.</summary>
    public abstract IReadOnlyCollection<int> OwnedIds { get; }

    protected abstract PlayerTreasure? Find(int id);
    protected abstract void Add(int id);

    public bool IsOwned(int id) => Find(id) != null;
    public int GetLevel(int id) => Find(id)?.Level ?? FirstLevel;
    public bool IsEquipped(int id) => GetEquipped(Table.GetType(id)) == id;

    /// <summary>What hangs in the place of a type.</summary>
    public int GetEquipped(int type) => ReadPlace(type);

    /// <summary>In the order of their places.</summary>
    public IEnumerable<int> EquippedIds => Table.Types.Select(ReadPlace).Where(id => id != None);

    /// <summary>A place is empty, and the player has what could hang there.</summary>
    public bool CanFill => OwnedIds.Any(id => GetEquipped(Table.GetType(id)) == None);

    // --- What it gives ---

    /// <summary>Of all that are owned, and of those that help right now.</summary>
    public IEnumerable<EffectData> Effects => OwnedEffects.Concat(Runner.Effects);

    /// <summary>Of all that are owned, at their levels.</summary>
    public IReadOnlyList<EffectData> OwnedEffects =>
        _ownedEffects ??= [.. OwnedIds.SelectMany(id => Table.GetOwned(id).ToEffects(GetLevel(id)))];

    public Stats GetOwnedStats(int id) => Table.GetOwned(id).ToStats(GetLevel(id));

    public Stats GetAllOwnedStats() => OwnedEffects.Total();

    /// <summary>What it does where it hangs. Its words lead to what <see cref="GetWord"/> answers.</summary>
    public ClickableTextDescriptionMessage GetSkillDescription(int id) =>
        Table.GetSkill(id)?.GetDescription(id, Table.SkillKey(id), GetLevel(id)) ?? new(0, "", []);

    public TreasureWord? GetWord(int id, int link) => Table.GetSkill(id)?.GetWord(link);

    // --- Getting them, hanging them up, raising them ---

    /// <summary>Past all prices.</summary>
    public void Earn(int id)
    {
        if (IsOwned(id)) return;
        Add(id);
        Finish(NewOwned, id);
    }

    /// <summary>In the place of its type. What hung there makes room.</summary>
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

    /// <summary>Nothing at the highest level.</summary>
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

    /// <summary>Past the rules: it is the player's, at that level, and in its place.</summary>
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

    /// <summary>Another record was loaded or chosen: the hero and all views have to follow.</summary>
    public void TakeUp()
    {
        _ownedEffects = null;
        Runner.Restart();
        this.Pub(SkillChanged);
    }
}

/// <param name="owned">The player's, by their ids, out of the record of now.</param>
public sealed class TreasureKind<T>(Func<Dictionary<int, T>> owned) : TreasureKind where T : PlayerTreasure, new()
{
    public override IReadOnlyCollection<int> OwnedIds => owned().Keys;

    protected override PlayerTreasure? Find(int id) => owned().GetValueOrDefault(id);

    protected override void Add(int id) => owned()[id] = new T { Id = id };
}
