namespace Collectibles;

/// <summary>
/// One kind of collectibles, such as skills, pets or weapons. The player owns copies of each, which raise its level; at the highest level five
/// copies fuse into one copy of the next collectible. Owning a collectible makes the hero stronger, and some are equipped in
/// <see cref="Places"/>. A feature's service creates its kind, sets what is special about it, and hands it to the shared views.
/// </summary>
public abstract class CollectibleKind
{
    public const int None = -1, FirstLevel = 1, MaxLevel = 100, CopiesToFuse = 5;

    List<EffectData>? _ownedEffects;

    public required CollectibleTable Table { get; init; }

    /// <summary>Marks the player's record as changed, so that it is saved soon.</summary>
    public required Action Save { get; init; }

    /// <summary>Message about a new collectible. Its payload is the id.</summary>
    public required MessageId NewOwned { get; init; }
    public required MessageId Enhanced { get; init; }
    public required MessageId Fused { get; init; }

    /// <summary>Modal with everything about one collectible; its argument is the id.</summary>
    public required ModalType Detail { get; init; }

    /// <summary>Modal that only describes a collectible, such as one in an offer.</summary>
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

    // --- Owned collectibles ---

    /// <summary>Ids in the order in which the player got the collectibles.</summary>
    public abstract IReadOnlyCollection<int> OwnedIds { get; }

    protected abstract CollectibleItem? Find(int id);
    protected abstract CollectibleItem FindOrAdd(int id);

    public bool IsOwned(int id) => Find(id) != null;
    public int GetCopies(int id) => Find(id)?.Number ?? 0;
    public int GetLevel(int id) => Find(id)?.Level ?? FirstLevel;
    public bool IsMaxLevel(int id) => GetLevel(id) >= MaxLevel;

    /// <summary>Copies that the next level costs.</summary>
    public int GetCopiesNeeded(int id) => Table.GetCost(GetLevel(id) + 1);

    /// <summary>A higher id is better, since lower ones fuse into it.</summary>
    public virtual IEnumerable<int> GetBestFirst() => OwnedIds.OrderDescending();

    // --- Effects on the hero ---

    /// <summary>All effects of this kind on the hero. Gear adds the effects of the worn piece.</summary>
    public virtual IEnumerable<EffectData> Effects => OwnedEffects;

    /// <summary>Effects of owning the collectibles, at their levels.</summary>
    public IReadOnlyList<EffectData> OwnedEffects =>
        _ownedEffects ??= [.. OwnedIds.SelectMany(id => Table.GetOwned(id).ToEffects(GetLevel(id)))];

    /// <summary>Clears the values that are computed from the record. Must be called before a change is published.</summary>
    internal virtual void ClearCache() => _ownedEffects = null;

    public Stats GetOwnedStats(int id) => Table.GetOwned(id).ToStats(GetLevel(id));

    public Stats GetAllOwnedStats() => OwnedEffects.Total();

    // --- Copies and levels ---

    public void Earn(int id, int copies)
    {
        bool isNew = !IsOwned(id);
        FindOrAdd(id).Number += copies;
        Save();
        if (isNew) ClearCache();
        this.Pub(isNew ? NewOwned : MessageId.copies_earned, id);
    }

    /// <summary>Gives the player each collectible at its highest level, and equips the best ones.</summary>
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

    /// <summary>Turns copies of a collectible at its highest level into copies of the next one.</summary>
    public ResultCodeWithReward Fuse(int id)
    {
        int code = CheckFuse(id);
        if (code != LogicCode.SUCCESS) return new ResultCodeWithReward(code);
        var made = FuseCopies(id);
        Finish(Fused);
        return new ResultCodeWithReward(LogicCode.SUCCESS, made);
    }

    /// <summary>Does the same as <see cref="SpendAll"/>, and shows the result if any copies were fused.</summary>
    public void EnhanceAll()
    {
        var (risen, fused) = SpendAll();
        if (fused.Count == 0) return;
        if (risen.Count == 0) UIService.ShowFuseEnhanceModal(fused, false);
        else UIService.ShowFuseEnhanceModal(fused, true, risen);
    }

    /// <summary>Raises and fuses all collectibles, from the lowest id up, so that copies from fusing are spent, too.</summary>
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

    /// <summary>Raises the item by this number of levels, or by as many as its copies pay for.</summary>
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

    // --- Messages ---

    /// <summary>Messages after which views and the hero's stats have to be updated.</summary>
    public IEnumerable<MessageId> Changes => [NewOwned, Enhanced, Fused, .. Places.Changes];

    void Finish(MessageId change)
    {
        Save();
        ClearCache();
        this.Pub(change);
    }

    /// <summary>Runs the action that replaces the player's record, and updates the hero and all views.</summary>
    /// <param name="kinds">All kinds in the record. All have their new values before the first message is published.</param>
    public static void ReplaceRecord(Action record, params CollectibleKind[] kinds)
    {
        var before = Array.ConvertAll(kinds, kind => kind.Places.Held);
        record();
        foreach (var kind in kinds) kind.ClearCache();
        foreach (var (kind, held) in kinds.Zip(before))
        {
            kind.Places.PublishChangesSince(held);
            kind.Pub(kind.Enhanced);
        }
    }
}

/// <param name="owned">Returns the owned collectibles by id, from the current record.</param>
public class CollectibleKind<T>(Func<Dictionary<int, T>> owned) : CollectibleKind where T : CollectibleItem, new()
{
    public sealed override IReadOnlyCollection<int> OwnedIds => owned().Keys;

    protected sealed override CollectibleItem? Find(int id) => owned().GetValueOrDefault(id);

    protected sealed override CollectibleItem FindOrAdd(int id) =>
        owned().TryGetValue(id, out var item) ? item : owned()[id] = new T { Id = id };
}

/// <summary>Result codes with which a kind refuses an action.</summary>
public readonly record struct Refusals(
    int NotOwned, int IsMaxLevel = LogicCode.FAILED, int IsTaken = LogicCode.FAILED, int IsLocked = LogicCode.FAILED);
