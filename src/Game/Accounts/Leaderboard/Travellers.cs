using Campaign;
using ServerAdminDatabase;

namespace Leaderboard;

/// <summary>Where somebody is so many days after setting out.</summary>
sealed class Milestone
{
    [CloudField("day")] public int Day { get; init; }
    [CloudField("lamps")] public int Lamps { get; init; }
    [CloudField("power")] public double Power { get; init; }
    [CloudField("level")] public int Level { get; init; }
}

sealed class Traveller
{
    /// <summary>A text.</summary>
    [CloudField("name")] public string Name { get; init; } = "";
    [CloudField("hero")] public int Hero { get; init; }
    /// <summary>Days after which this one is home again, and sets out anew.</summary>
    [CloudField("journey")] public int Journey { get; init; }
}

sealed class TravellersDocument
{
    [CloudField("road")] public List<Milestone> Road { get; init; } = [];
    [CloudField("travellers")] public List<Traveller> Travellers { get; init; } = [];
}

/// <summary>
/// Those whom the operator sends along the road, so that nobody is alone on the board. Where they are follows from the date alone.
/// </summary>
sealed class Travellers
{
    readonly LoadService<TravellersDocument> _document;
    TravellersDocument _published = new();

    public Travellers() => _document = new("leader_board", document => _published = document);

    public async Task<List<LeaderboardPlayerData>> GetRows(DateTime today)
    {
        await _document.Load();
        int day = DateOnly.FromDateTime(today).DayNumber;
        return _published.Road.Count == 0 ? [] : [.. _published.Travellers.Select(traveller => GetRow(traveller, day % Math.Max(1, traveller.Journey)))];
    }

    LeaderboardPlayerData GetRow(Traveller traveller, int day)
    {
        var from = _published.Road.FindLast(place => place.Day <= day) ?? _published.Road[0];
        var to = _published.Road.Find(place => place.Day > day) ?? from;
        double way = to == from ? 0 : (double)(day - from.Day) / (to.Day - from.Day);
        return new LeaderboardPlayerData
        {
            PlayerName = GetLocalizedString(traveller.Name),
            HeroUsing = traveller.Hero,
            CurrentStage = CampaignHelper.GetStageAt((int)double.Lerp(from.Lamps, to.Lamps, way)),
            // It grows by a factor each day.
            Power = new BigNumber(UnitType.normal, from.Power * Math.Pow(to.Power / from.Power, way)),
            PlayerLevel = (int)double.Lerp(from.Level, to.Level, way),
        };
    }
}
