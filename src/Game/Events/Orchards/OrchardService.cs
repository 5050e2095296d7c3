/*
 * Ties an orchard to the player's saved record of its season and to the game's summon messages.
 * The base class's hooks for a new day and a new season are passed on to the Orchard, which holds
 * the rules, while the sealed classes below only choose the record type and the kind.
 */
using Events;
using Gacha;

namespace Orchards;

/// <summary>Counts each item that the player summons during an orchard's season, from any lantern.</summary>
public abstract class OrchardService<T> : LiveEventService<T> where T : PlayerOrchardCollection, new()
{
    protected OrchardService(OrchardKind kind) : base(kind.Type, kind.Feature)
    {
        // Set before the record is loaded, since the hooks below use it. The function reads
        // Collection anew at each call.
        Orchard = new Orchard(kind, () => Collection, OnCalculateEvent, SavePlayerCollection);
        CreateOrLoadPlayerCollection();
        this.Sub<GachaMessage>(MessageId.on_gacha_success, summon =>
        {
            if (IsInSeason) Orchard.OnSummon(summon.numberOfGacha);
        });
    }

    public Orchard Orchard { get; }

    protected override void OnNewDay() => Orchard.OnNewDay();

    /// <summary>
    /// Only the day's values pass to the new season; TotalSummon and BonusRewards are left out.
    /// </summary>
    protected override void CarryOver(T season) => season.TakeDay(Collection);

    protected override void OnNewSeason() => Orchard.OnNewSeason();
}

public sealed class EventSummonService() : OrchardService<PlayerEventSummonCollection>(OrchardKind.Summer);

public sealed class EventNewYearService() : OrchardService<PlayerEventNewYearCollection>(OrchardKind.NewYear);

public sealed class EventLunarNewYearService() : OrchardService<PlayerEventLunarNewYearCollection>(OrchardKind.PaperMoon);
