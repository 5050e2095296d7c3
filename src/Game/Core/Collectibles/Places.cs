namespace Collectibles;

/// <summary>
/// Where some of a kind are taken along: the slots of the skills, the hand that holds the weapon. They are numbered from 1, and a thing is
/// in one of them at most.
/// </summary>
public sealed class Places(int count)
{
    /// <summary>What the player's record holds for a place.</summary>
    public required Func<int, int> Read { private get; init; }
    public required Action<int, int> Write { private get; init; }

    /// <summary>Publishes that something came to a place (true), or that it left it.</summary>
    public required Action<int, int, bool> Announce { private get; init; }

    /// <summary>The messages of <see cref="Announce"/>.</summary>
    public required MessageId[] Changes { get; init; }

    /// <summary>What opens the first place; the features of the others follow it. None for places that are always open.</summary>
    public FeatureType Feature { get; init; }

    /// <summary>Lets the player choose a place; where there is only one, nobody needs to.</summary>
    public PlacingMessages? Placing { get; init; }

    /// <summary>Keys of the texts on the buttons that take one along, or the best.</summary>
    public string EquipText { get; init; } = "equip";
    public string QuickEquipText { get; init; } = "auto_equip";

    internal CollectibleKind Kind { get; set; } = null!;

    public IEnumerable<int> All => Enumerable.Range(1, count);

    public int this[int place] => IsPlace(place) ? Read(place) : CollectibleKind.None;

    /// <summary>What is in each of them.</summary>
    public Dictionary<int, int> Held => All.ToDictionary(place => place, place => this[place]);

    /// <summary>How many hold something.</summary>
    public int Taken => All.Count(place => this[place] != CollectibleKind.None);

    public bool Has(int id) => All.Any(place => this[place] == id);

    public FeatureType GetFeature(int place) => IsPlace(place) && Feature != FeatureType.none ? Feature + place - 1 : FeatureType.none;

    public bool IsOpen(int place) => IsPlace(place) && PlayerService.UnlockFeatureService.IsUnlocked(GetFeature(place));
    public bool IsFree(int place) => IsOpen(place) && this[place] == CollectibleKind.None;

    /// <summary>It is free, and the player has one that is not taken along yet.</summary>
    public bool CanFill(int place) => IsFree(place) && Missed.Any();
    public bool CanFillAny => All.Any(CanFill);

    bool IsPlace(int place) => place >= 1 && place <= count;

    /// <summary>What is there makes room.</summary>
    public ResultCode Equip(int id, int place) =>
        Check(id) ?? (IsOpen(place) ? Put(id, place) : Kind.Refusals.IsLocked);

    /// <summary>Into the first place that is open and free.</summary>
    public ResultCode TryQuickEquip(int id) =>
        Check(id) ?? (All.FirstOrDefault(IsFree) is var free and > 0 ? Put(id, free) : LogicCode.FAILED);

    /// <summary>A place that is free, else that of the least that is taken along.</summary>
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
        Kind.Forget();
        Take(place, id);
        return LogicCode.SUCCESS;
    }

    public void UnEquip(int id)
    {
        if (All.FirstOrDefault(place => this[place] == id) is not (var place and > 0)) return;
        Write(place, CollectibleKind.None);
        Kind.Save();
        Kind.Forget();
        Announce(place, id, false);
    }

    /// <summary>The best that stay behind while a lesser one, or nobody, is taken along.</summary>
    public IEnumerable<int> Missed => Kind.GetBestFirst().Take(All.Count(IsOpen)).Where(id => !Has(id));

    /// <summary>There is a place for it that is free or held by a lesser one.</summary>
    public bool Wants(int id)
    {
        if (Check(id) != null) return false;
        List<int> best = [.. Kind.GetBestFirst()];
        return All.Any(place => IsOpen(place) && (IsFree(place) || best.IndexOf(this[place]) > best.IndexOf(id)));
    }

    /// <summary>Fills the open places with the best.</summary>
    public void QuickEquip()
    {
        if (Kind.OwnedIds.Count == 0) return;
        var before = Held;
        foreach (int place in All) Write(place, CollectibleKind.None);
        foreach (var (place, id) in All.Where(IsOpen).Zip(Kind.GetBestFirst())) Write(place, id);
        Kind.Save();
        Kind.Forget();
        TellSince(before);
    }

    /// <summary>Tells what is where now; of the places that were left first, since who was there may have moved.</summary>
    /// <param name="before">What was in each of them.</param>
    internal void TellSince(Dictionary<int, int> before)
    {
        foreach (var (place, left) in before)
            if (left != CollectibleKind.None && this[place] == CollectibleKind.None) Announce(place, left, false);
        foreach (var (place, id) in Held)
            if (id != CollectibleKind.None) Take(place, id);
    }

    /// <summary>Nobody needs news of a place that he has found.</summary>
    void Take(int place, int id)
    {
        Announce(place, id, true);
        PlayerService.UnlockFeatureService.OnKnown(GetFeature(place));
    }
}

/// <summary>How the views talk to each other while the player looks for a place.</summary>
/// <param name="Begin">Payload: the id of what wants to come along.</param>
/// <param name="Choose">Payload: the place.</param>
/// <param name="Page">Where that is done. Its target is what wants to come along.</param>
public sealed record PlacingMessages(MessageId Begin, MessageId Cancel, MessageId Choose, DirectionType Page);
