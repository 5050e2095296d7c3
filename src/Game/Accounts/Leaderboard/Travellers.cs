using Campaign;
using ServerAdminDatabase;

namespace Leaderboard;

/// <summary>Progress of a traveller (an invented player) on one day of the journey.</summary>
sealed class Milestone
{
    [CloudField("day")] public int Day { get; init; }
    [CloudField("lamps")] public int Lamps { get; init; }
    [CloudField("power")] public double Power { get; init; }
    [CloudField("level")] public int Level { get; init; }
}

sealed class Traveller
{
    /// <summary>Key of the text with the traveller's name.</summary>
    [CloudField("name")] public string Name { get; init; } = "";
    [CloudField("hero")] public int Hero { get; init; }
    /// <summary>Days after which the traveller starts again.</summary>
    [CloudField("journey")] public int Journey { get; init; }
}

sealed class TravellersDocument
{
    [CloudField("road")] public List<Milestone> Road { get; init; } = [];
    [CloudField("travellers")] public List<Traveller> Travellers { get; init; } = [];
}

/// <summary>Invented players, so that nobody is alone on the leaderboard. Their progress depends only on the date.</summary>
sealed class Travellers
{
    readonly LoadService<TravellersDocument> _document;
    TravellersDocument _published = new();

    public Travellers() => _document = new("leader_board", document => _published = document);

    public async Task<List<LeaderboardPlayerData>> GetRows(DateTime today)
    {
        await _document.Load();
        int day = DateOnly.FromDateTime(today).DayNumber;
        return _published.Road.Count == 0 ? [] : [.. _published.Travellers.Select(traveller => GetRow(traveller, DayOf(traveller, day)))];
    }

    /// <summary>Days since the traveller last started. Each began on another day, so that few stand at the same lamp.</summary>
    static double DayOf(Traveller traveller, int today)
    {
        int journey = Math.Max(1, traveller.Journey);
        return (today + 0.618 * journey) % journey;
    }

    LeaderboardPlayerData GetRow(Traveller traveller, double day)
    {
        var from = _published.Road.FindLast(place => place.Day <= day) ?? _published.Road[0];
        var to = _published.Road.Find(place => place.Day > day) ?? from;
        double way = to == from ? 0 : (day - from.Day) / (to.Day - from.Day);
        return new LeaderboardPlayerData
        {
            PlayerName = GetLocalizedString(traveller.Name),
            HeroUsing = traveller.Hero,
            CurrentStage = CampaignHelper.GetStageAt((int)double.Lerp(from.Lamps, to.Lamps, way)),
            // Between two milestones, power grows by the same factor each day.
            Power = new BigNumber(UnitType.normal, from.Power * Math.Pow(to.Power / from.Power, way)),
            PlayerLevel = (int)double.Lerp(from.Level, to.Level, way),
        };
    }
}
