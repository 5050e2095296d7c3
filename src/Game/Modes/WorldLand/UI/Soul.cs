namespace WorldLand;

/// <summary>Icon and texts for soul, the currency that the lit lands gather.</summary>
static class Soul
{
    public static Sprite Icon => LoadSpriteService.LoadCurrencyIcon(MoneyType.soul);

    public static string Text(in BigNumber amount) => amount.GetValueTextInNormal(includeNormalType: false);

    /// <summary>Formats the world's experience in the same way.</summary>
    public static string Text(long experience) => Text(new BigNumber(UnitType.normal, (double)experience));
}
