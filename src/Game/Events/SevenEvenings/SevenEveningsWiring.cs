/*
 * Makes the seven evenings known to the game: their table, saved record, view, pop-up and the
 * place where their hero is met. The gifts themselves are granted by SevenDayLoginService, which
 * the view and the simulated players reach through the same CheckIn.
 */
using SevenEvenings;

namespace PlayerData;

public static partial class PlayerService
{
    public static SevenDayLoginService SevenDayLoginService => Singleton.Of<SevenDayLoginService>();
}

/// <summary>Registers the gifts of the first seven evenings, which the operator's schedule does not affect. Called in Events/Wiring.cs.</summary>
static class SevenEveningsWiring
{
    static SevenDayLoginService Evenings => PlayerService.SevenDayLoginService;

    public static void Register()
    {
        // The data holds only the bare list of days, so it is wrapped here into the type that
        // checks it.
        Tables.Add(() => new SevenDayLoginDataConfig { Days = Curves.Read<List<ResourceItem>[]>("quests.sevenDays") });
        PlayerSaveLoadService.AddCollection<PlayerSevenDayLoginCollection>(PlayerCollectionName.PLAYER_SEVEN_DAY_LOGIN, "event_7days_login");
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.event_7days_login);
        Templates.Add<ActivitySevenDayLogin>(nameof(ActivityType.activity_seven_day_login));
        MainMenuEntries.AddPopUp(EntryPopUp.seven_day_login, new PopUp(ActivitySevenDayLogin.OpenIfDue)
        { Feature = FeatureType.event_7days_login, IsAtMidnight = true });
        MeetingPlaces.Add(HeroUnlockConditionType.seven_day_login, new MeetingPlace
        {
            Way = new Way().Then(_ => ActivitySevenDayLogin.Open().Forget()), Gate = FeatureType.event_7days_login,
            HasHero = hero => hero == Evenings.Table.Friend,
        });
        PatientPlayer.AddHabit(FeatureType.event_7days_login, () => Evenings.CheckIn());
        // Takes up to three gifts in a row. CheatEvening clears the mark of today's gift, without
        // which the second CheckIn would return nothing. A new player with the feature unlocked
        // goes from Lit 0 to 3, with the fourth evening already due.
        RichPlayer.AddWealth(() =>
        {
            for (int i = 0; i < 3; i++)
            {
                Evenings.CheckIn();
                Evenings.CheatEvening();
            }
        });
    }
}
