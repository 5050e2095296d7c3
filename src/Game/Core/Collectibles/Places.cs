namespace Collectibles;

/// <summary>
/// The places in which collectibles of a kind are equipped, such as the slots of the skills or the hand that holds the weapon. They are
/// numbered from 1, and a collectible is in one of them at most.
/// </summary>
public sealed class Places(int count)
{
    /// <summary>Returns the id of the collectible in a place, from the player's record.</summary>
    public required Func<int, int> Read { private get; init; }
    public required Action<int, int> Write { private get; init; }

    /// <summary>Publishes that a collectible was put into a place (true) or taken out of it (false).</summary>
    public required Action<int, int, bool> Announce { private get; init; }

    /// <summary>Messages that <see cref="Announce"/> publishes.</summary>
    public required MessageId[] Changes { get; init; }

    /// <summary>Feature that unlocks the first place; the next members of the enum unlock the others. None if all places are always open.</summary>
    public FeatureType Feature { get; init; }

    /// <summary>Null if there is only one place.</summary>
    public PlacingMessages? Placing { get; init; }

    /// <summary>Text key of the button that equips one collectible.</summary>
    public string EquipText { get; init; } = "equip";
    /// <summary>Text key of the button that equips the best collectibles.</summary>
    public string QuickEquipText { get; init; } = "auto_equip";

    internal CollectibleKind Kind { get; set; } = null!;

    public IEnumerable<int> All => Enumerable.Range(1, count);

    public int this[int place] => IsPlace(place) ? Read(place) : CollectibleKind.None;

    /// <summary>Id of the collectible in each place, or <see cref="CollectibleKind.None"/>.</summary>
    public Dictionary<int, int> Held => All.ToDictionary(place => place, place => this[place]);

    public int Taken => All.Count(place => this[place] != CollectibleKind.None);

    public bool Has(int id) => All.Any(place => this[place] == id);

    public FeatureType GetFeature(int place) => IsPlace(place) && Feature != FeatureType.none ? Feature + place - 1 : FeatureType.none;

    public bool IsOpen(int place) => IsPlace(place) && PlayerService.UnlockFeatureService.IsUnlocked(GetFeature(place));
    public bool IsFree(int place) => IsOpen(place) && this[place] == CollectibleKind.None;

    public bool CanFill(int place) => IsFree(place) && BestUnequipped.Any();
    public bool CanFillAny => All.Any(CanFill);

    bool IsPlace(int place) => place >= 1 && place <= count;

    /// <summary>Replaces the collectible in a place, if any.</summary>
    public ResultCode Equip(int id, int place) =>
        Check(id) ?? (IsOpen(place) ? Put(id, place) : Kind.Refusals.IsLocked);

    /// <summary>Puts a collectible into the first free place.</summary>
    public ResultCode TryQuickEquip(int id) =>
        Check(id) ?? (All.FirstOrDefault(IsFree) is var free and > 0 ? Put(id, free) : LogicCode.FAILED);

    /// <summary>Returns a free place, or else the place of the worst equipped collectible; 0 if no place is open.</summary>
    public int FindRoom()
    {
        List<int> best = [.. Kind.GetBestFirst()];
        return All.Where(IsOpen).OrderBy(place => IsFree(place) ? -1 : best.Count - best.IndexOf(this[place])).FirstOrDefault();
    }

    int? Check(int id) => !Kind.IsOwned(id) ? Kind.Refusals.NotOwned : Has(id) ? Kind.Refusals.IsTaken : null;

    int Put(int id, int place)
    {
        Write(place, id);
        Kind.Save();
        Kind.ClearCache();
        Take(place, id);
        return LogicCode.SUCCESS;
    }

    public void UnEquip(int id)
    {
        if (All.FirstOrDefault(place => this[place] == id) is not (var place and > 0)) return;
        Write(place, CollectibleKind.None);
        Kind.Save();
        Kind.ClearCache();
        Announce(place, id, false);
    }

    /// <summary>The best collectibles that are not equipped, although an open place is free or has a worse one.</summary>
    public IEnumerable<int> BestUnequipped => Kind.GetBestFirst().Take(All.Count(IsOpen)).Where(id => !Has(id));

    /// <summary>Whether an open place is free or has a worse collectible.</summary>
    public bool WouldImprove(int id)
    {
        if (Check(id) != null) return false;
        List<int> best = [.. Kind.GetBestFirst()];
        return All.Any(place => IsOpen(place) && (IsFree(place) || best.IndexOf(this[place]) > best.IndexOf(id)));
    }

    /// <summary>Equips the best collectibles in the open places.</summary>
    public void QuickEquip()
    {
        if (Kind.OwnedIds.Count == 0) return;
        var before = Held;
        foreach (int place in All) Write(place, CollectibleKind.None);
        foreach (var (place, id) in All.Where(IsOpen).Zip(Kind.GetBestFirst())) Write(place, id);
        Kind.Save();
        Kind.ClearCache();
        PublishChangesSince(before);
    }

    /// <summary>Publishes the emptied places first, since their collectibles may have moved to other places.</summary>
    /// <param name="before">Ids by place before the change.</param>
    internal void PublishChangesSince(Dictionary<int, int> before)
    {
        foreach (var (place, left) in before)
            if (left != CollectibleKind.None && this[place] == CollectibleKind.None) Announce(place, left, false);
        foreach (var (place, id) in Held)
            if (id != CollectibleKind.None) Take(place, id);
    }

    /// <summary>Publishes that a place was filled. Its feature then needs no announcement.</summary>
    void Take(int place, int id)
    {
        Announce(place, id, true);
        PlayerService.UnlockFeatureService.OnKnown(GetFeature(place));
    }
}

/// <summary>Messages between the views while the player chooses a place.</summary>
/// <param name="Begin">Starts the choice. Its payload is the id of the collectible.</param>
/// <param name="Choose">Ends the choice. Its payload is the chosen place.</param>
/// <param name="Page">Page on which the player chooses. It is opened with the id of the collectible.</param>
public sealed record PlacingMessages(MessageId Begin, MessageId Cancel, MessageId Choose, DirectionType Page);
