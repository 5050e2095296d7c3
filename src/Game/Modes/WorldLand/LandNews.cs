namespace WorldLand;

/// <summary>Sums up the lit lands for the expedition tab, and leads to their map.</summary>
static class LandNews
{
    static WorldLandService Lands => PlayerService.WorldLandService;

    public static (Sprite Icon, string Text) Fact() => (Soul.Icon, Lands.IsHaveAnyLandReachMaxIdleSoul()
        ? $"<color=#FFEB04>{GetLocalizedString("soul_full")}</color>" : Soul.Text(Lands.GetAllIdleSoul()));

    public static string Describe() => Lands.IsHaveAnyLandReachMaxIdleSoul() ? GetLocalizedString("land_news_full")
        : Lands.CanSendHero() ? GetLocalizedString("land_news_empty")
        : GetLocalizedString("land_news_later", Lands.GetTimeUntilFirstFull().ToUnits(2));

    /// <param name="landId">The land to open on the map; -1 for none.</param>
    public static async Task Visit(int landId = -1)
    {
        await Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.world_land);
        if (Lands.IsHaveLand(landId)) ModalLandDetail.Open(landId);
    }
}
