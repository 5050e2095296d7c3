namespace Player;

/// <summary>A place where the player can get heroes that the company's page does not sell.</summary>
public sealed class MeetingPlace
{
    /// <summary>The way to the place. Without a way, the company's page shows only a text.</summary>
    public Way? Way { get; init; }
    /// <summary>Feature that must be unlocked before the way is offered.</summary>
    public FeatureType Gate { get; init; } = FeatureType.none;

    /// <summary>Whether a hero can be met there now.</summary>
    public Func<int, bool> HasHero { get; init; } = _ => true;

    public bool CanMeet(int heroId) => Way != null && PlayerService.UnlockFeatureService.IsUnlocked(Gate) && HasHero(heroId);
}

/// <summary>
/// All meeting places, each for one <see cref="HeroUnlockConditionType"/>. Each wing adds its own in its Wiring.cs:
/// <code>
/// MeetingPlaces.Add(HeroUnlockConditionType.battle_pass, new MeetingPlace
/// {
///     Way = new Way().To(DirectionType.battle_pass),
///     Gate = FeatureType.battle_pass,
///     HasHero = hero => PlayerService.BattlePassService.IsHeroInCurrentSeason(hero),
/// });
/// </code>
/// While a hero of the battle pass cannot be met, the company's page shows the text <c>obtain_hero_in_battle_pass</c>, if there is one.
/// </summary>
public static class MeetingPlaces
{
    static readonly Dictionary<HeroUnlockConditionType, MeetingPlace> s_places = [];

    public static void Add(HeroUnlockConditionType condition, MeetingPlace place) => s_places.Register(condition, place, "meeting place");

    public static MeetingPlace? Find(HeroUnlockConditionType condition) => s_places.GetValueOrDefault(condition);
}
