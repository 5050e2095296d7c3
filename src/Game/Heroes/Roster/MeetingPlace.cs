namespace Player;

/// <summary>Where heroes who are not for sale can be met.</summary>
public sealed class MeetingPlace
{
    /// <summary>None leads to a place that comes by itself.</summary>
    public Way? Way { get; init; }
    /// <summary>As long as it is closed, the player is only told of the place.</summary>
    public FeatureType Gate { get; init; } = FeatureType.none;

    /// <summary>Not everybody who can be met there is there every day.</summary>
    public Func<int, bool> IsThere { get; init; } = _ => true;

    public bool CanMeet(int heroId) => Way != null && PlayerService.UnlockFeatureService.IsUnlocked(Gate) && IsThere(heroId);
}

/// <summary>
/// All meeting places. Each wing enters its own in its Wiring.cs, and nobody waits where none has been entered:
/// <code>
/// MeetingPlaces.Add(HeroUnlockConditionType.battle_pass, new MeetingPlace
/// {
///     Way = new Way().To(DirectionType.battle_pass),
///     Gate = FeatureType.battle_pass,
///     IsThere = hero => PlayerService.BattlePassService.IsHeroInCurrentSeason(hero),
/// });
/// </code>
/// The text <c>obtain_hero_in_battle_pass</c>, if there is one, tells of the place when the hero cannot be met there now.
/// </summary>
public static class MeetingPlaces
{
    static readonly Dictionary<HeroUnlockConditionType, MeetingPlace> s_places = [];

    public static void Add(HeroUnlockConditionType condition, MeetingPlace place) => s_places.Enter(condition, place, "meeting place");

    public static MeetingPlace? Find(HeroUnlockConditionType condition) => s_places.GetValueOrDefault(condition);
}
