namespace WorldLand;

/// <summary>How soul is shown: its picture, and so much of it.</summary>
static class Soul
{
    public static Sprite Icon => LoadSpriteService.LoadCurrencyIcon(MoneyType.soul);

    public static string Text(in BigNumber amount) => amount.GetValueTextInNormal(includeNormalType: false);

    /// <summary>The world's experience, which comes of it.</summary>
    public static string Text(long experience) => Text(new BigNumber(UnitType.normal, (double)experience));
}
