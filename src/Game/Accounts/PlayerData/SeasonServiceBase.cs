using System.Text.Json;

namespace PlayerData;

/// <summary>A record whose values belong mostly to one season.</summary>
public interface ISeasonRecord : IDailyRecord
{
    /// <summary>Copy of the record, as JSON, from the season that the current one has replaced; empty if there is none.</summary>
    string OtherSeason { get; set; }
}

/// <summary>
/// A service with seasons. It keeps a copy of the last season, which continues if it had ended only because the computer's clock was ahead.
/// </summary>
public abstract class SeasonServiceBase<T> : DailyServiceBase<T> where T : BasePlayerComponent, ISeasonRecord, new()
{
    /// <summary>Keeps a copy of the season. Call this after the season has paid its rewards, and before the next one clears the record.</summary>
    protected void KeepSeason()
    {
        Collection.OtherSeason = "";
        Collection.OtherSeason = JsonSerializer.Serialize(Collection, SaveJson.Options);
    }

    /// <summary>Copies values that belong to the day, or to no season, from the present record into the season that continues.</summary>
    protected virtual void CarryOver(T season)
    {
    }

    /// <summary>Continues the kept season if, by the clock, it is running again. The season that it replaces is kept instead.</summary>
    protected bool ResumeSeason(Func<T, bool> goesOn)
    {
        if (ReadOther() is not { } season || !goesOn(season)) return false;
        CarryOver(season);
        KeepSeason();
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
