namespace Collectibles;

/// <summary>
/// One kind of what is owned in copies: skills, pets, weapons. Copies raise a thing's level, and at the highest level five of them fuse
/// into one of the next id. Having it makes the hero stronger, and some are taken along in <see cref="Places"/>. The service of a feature
/// makes its kind, says there what sets it apart, and hands it to the shared views.
/// </summary>
public abstract class CollectibleKind
{
    public const int None = -1, FirstLevel = 1, MaxLevel = 100, CopiesToFuse = 5;

    List<EffectData>? _ownedEffects;

    public required CollectibleTable Table { get; init; }

    /// <summary>Marks the player's record for the next write.</summary>
    public required Action Save { get; init; }

    /// <summary>Payload: the id of what is new.</summary>
    public required MessageId NewOwned { get; init; }
    public required MessageId Enhanced { get; init; }
    public required MessageId Fused { get; init; }

    /// <summary>The modal that tells all about one of them; its argument is the id.</summary>
    public required ModalType Detail { get; init; }

    /// <summary>The same for one that may come: it only tells.</summary>
    public required ModalType Preview { get; init; }

    public required Refusals Refusals { get; init; }

    public required Places Places
    {
        get;
        init
        {
            field = value;
            value.Kind = this;
        }
    }

    // --- What the player has ---

    /// <summary>In the order in which the player got them.</summary>
    public abstract IReadOnlyCollection<int> OwnedIds { get; }

    protected abstract CollectibleItem? Find(int id);
    protected abstract CollectibleItem FindOrAdd(int id);

    public bool IsOwned(int id) => Find(id) != null;
    public int GetCopies(int id) => Find(id)?.Number ?? 0;
    public int GetLevel(int id) => Find(id)?.Level ?? FirstLevel;
    public bool IsMaxLevel(int id) => GetLevel(id) >= MaxLevel;

    /// <summary>Copies that the next level costs.</summary>
    public int GetCopiesNeeded(int id) => Table.GetCost(GetLevel(id) + 1);

    /// <summary>What is owned, the best first: those into which the others fuse.</summary>
    public virtual IEnumerable<int> GetBestFirst() => OwnedIds.OrderDescending();

    // --- What having them gives ---

    /// <summary>All that the kind gives to the hero. One whose things are worn adds what those give.</summary>
    public virtual IEnumerable<EffectData> Effects => OwnedEffects;

    /// <summary>Of all that are owned, at their levels.</summary>
    public IReadOnlyList<EffectData> OwnedEffects =>
        _ownedEffects ??= [.. OwnedIds.SelectMany(id => Table.GetOwned(id).ToEffects(GetLevel(id)))];

    /// <summary>What follows from the record is counted anew when it is next asked for. Runs before a change is announced.</summary>
    internal virtual void Forget() => _ownedEffects = null;

    public Stats GetOwnedStats(int id) => Table.GetOwned(id).ToStats(GetLevel(id));

    public Stats GetAllOwnedStats() => OwnedEffects.Total();

    // --- Copies and levels ---

    public void Earn(int id, int copies)
    {
        bool isNew = !IsOwned(id);
        FindOrAdd(id).Number += copies;
        Save();
        if (isNew)
        {
            Forget();
            this.Pub(NewOwned, id);
        }
    }

    /// <summary>Past the rules: each of them, at its highest level.</summary>
    internal void GetAll()
    {
        foreach (int id in Table.Ids)
        {
            Earn(id, 1);
            FindOrAdd(id).Level = MaxLevel;
        }
        Finish(Enhanced);
        Places.QuickEquip();
    }

    public bool CanEnhance(int id) => !IsMaxLevel(id) && GetCopies(id) >= GetCopiesNeeded(id);
    public bool CanFuse(int id) => CheckFuse(id) == LogicCode.SUCCESS;
    public bool CanEnhanceAll() => OwnedIds.Any(id => CanEnhance(id) || CanFuse(id));

    public ResultCode Enhance(int id)
    {
        if (!CanEnhance(id)) return IsMaxLevel(id) ? Refusals.IsMaxLevel : LogicCode.NOT_ENOUGH_RESOURCES;
        Grow(FindOrAdd(id), 1);
        Finish(Enhanced);
        return LogicCode.SUCCESS;
    }

    /// <summary>Turns copies of what cannot grow any more into copies of the next one.</summary>
    public ResultCodeWithReward Fuse(int id)
    {
        int code = CheckFuse(id);
        if (code != LogicCode.SUCCESS) return new ResultCodeWithReward(code);
        var made = FuseCopies(id);
        Finish(Fused);
        return new ResultCodeWithReward(LogicCode.SUCCESS, made);
    }

    /// <summary>Spends all copies, and shows what came of it if something was fused.</summary>
    public void EnhanceAll()
    {
        var (risen, fused) = SpendAll();
        if (fused.Count == 0) return;
        if (risen.Count == 0) UIService.ShowFuseEnhanceModal(fused, false);
        else UIService.ShowFuseEnhanceModal(fused, true, risen);
    }

    /// <summary>From the lowest id up, so that what is fused can be spent at once.</summary>
    public (List<EnhanceMessage> Risen, List<ResourceItem> Fused) SpendAll()
    {
        var (risen, fused) = (new List<EnhanceMessage>(), new List<ResourceItem>());
        foreach (int id in Table.Ids.Order())
        {
            if (Find(id) is not { } item) continue;
            int before = item.Level;
            Grow(item, MaxLevel);
            if (item.Level > before) risen.Add(new EnhanceMessage(new ResourceItem(Table.Type, id, 1), before, item.Level));
            if (CanFuse(id)) fused.Add(FuseCopies(id));
        }
        if (risen.Count + fused.Count > 0) Finish(Enhanced);
        return (risen, fused);
    }

    /// <summary>By as many of the wanted levels as the copies pay for.</summary>
    void Grow(CollectibleItem item, int levels)
    {
        while (levels-- > 0 && item.Level < MaxLevel && item.Number >= Table.GetCost(item.Level + 1))
            item.Number -= Table.GetCost(++item.Level);
    }

    int CheckFuse(int id)
    {
        if (!IsMaxLevel(id)) return LogicCode.FUSE_ITEM_NOT_GET_MAX_LEVEL_YET;
        if (GetCopies(id) < CopiesToFuse) return LogicCode.FUSE_ITEM_NOT_HAVE_ENOUGH_FRAGMENT;
        return Table.Has(id + 1) ? LogicCode.SUCCESS : LogicCode.FUSE_ITEM_IS_MAX_ITEM;
    }

    ResourceItem FuseCopies(int id)
    {
        var (made, left) = Math.DivRem(GetCopies(id), CopiesToFuse);
        FindOrAdd(id).Number = left;
        FindOrAdd(id + 1).Number += made;
        return new ResourceItem(Table.Type, id + 1, made);
    }

    // --- Who has to know ---

    /// <summary>After any of these something about the kind looks different.</summary>
    public IEnumerable<MessageId> Changes => [NewOwned, Enhanced, Fused, .. Places.Changes];

    void Finish(MessageId change)
    {
        Save();
        Forget();
        this.Pub(change);
    }

    /// <summary>Another record was loaded or chosen: the hero and all views have to follow.</summary>
    /// <param name="kinds">All that the record holds. Nobody hears of one while another still tells what was before.</param>
    public static void TakeUp(Action record, params CollectibleKind[] kinds)
    {
        var before = Array.ConvertAll(kinds, kind => kind.Places.Held);
        record();
        foreach (var kind in kinds) kind.Forget();
        foreach (var (kind, held) in kinds.Zip(before))
        {
            kind.Places.TellSince(held);
            kind.Pub(kind.Enhanced);
        }
    }
}

/// <param name="owned">The player's, by their ids, out of the record of now.</param>
public class CollectibleKind<T>(Func<Dictionary<int, T>> owned) : CollectibleKind where T : CollectibleItem, new()
{
    public sealed override IReadOnlyCollection<int> OwnedIds => owned().Keys;

    protected sealed override CollectibleItem? Find(int id) => owned().GetValueOrDefault(id);

    protected sealed override CollectibleItem FindOrAdd(int id) =>
        owned().TryGetValue(id, out var item) ? item : owned()[id] = new T { Id = id };
}

/// <summary>The codes with which a kind says no.</summary>
public readonly record struct Refusals(
    int NotOwned, int IsMaxLevel = LogicCode.FAILED, int IsTaken = LogicCode.FAILED, int IsLocked = LogicCode.FAILED);
