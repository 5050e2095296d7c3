using System.Text.Json;

namespace PlayerData;

/// <summary>A record of which most belongs to one season.</summary>
public interface ISeasonRecord : IDailyRecord
{
    /// <summary>The record as it was when this season took the place of another.</summary>
    string OtherSeason { get; set; }
}

/// <summary>
/// A service with seasons. Maybe only a clock that was ahead has ended one: so it is kept aside, and goes on if the date is back in it.
/// </summary>
public abstract class SeasonServiceBase<T> : DailyServiceBase<T> where T : BasePlayerComponent, ISeasonRecord, new()
{
    /// <summary>To be called when the season has paid what it owes, and before the next one clears the record.</summary>
    protected void PutAside()
    {
        Collection.OtherSeason = "";
        Collection.OtherSeason = JsonSerializer.Serialize(Collection, SaveJson.Options);
    }

    /// <summary>Gives a season that goes on again what of the present record belongs to this day, or to no season.</summary>
    protected virtual void HandOn(T season)
    {
    }

    /// <summary>Takes up the season that was put aside, if it is the one that goes on now. The present one is put aside for it.</summary>
    protected bool GoBack(Func<T, bool> goesOn)
    {
        if (ReadOther() is not { } season || !goesOn(season)) return false;
        HandOn(season);
        PutAside();
        season.OtherSeason = Collection.OtherSeason;
        UseRecord(season);
        CheckNewDay();
        SavePlayerCollection();
        return true;
    }

    T? ReadOther()
    {
        if (Collection.OtherSeason.Length == 0) return null;
        try
        {
            return Mending.Read<T>(JsonSerializer.Deserialize<JsonElement>(Collection.OtherSeason), out _);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
