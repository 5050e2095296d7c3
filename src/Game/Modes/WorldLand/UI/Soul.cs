namespace WorldLand;

/// <summary>How soul is shown: its picture, and so much of it.</summary>
static class Soul
{
    public static Sprite Icon => LoadSpriteService.LoadCurrencyIcon(MoneyType.soul);

    public static string Text(in BigNumber amount) => amount.GetValueTextInNormal(includeNormalType: false);
}
