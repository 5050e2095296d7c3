/*
 * Offers test buttons that give stars, experience or the almanac directly through ZodiacService.
 */
namespace Zodiac;

public sealed class CheatZodiac : CheatPanel
{
    public CheatZodiac() : base("Night sky")
    {
        var number = AddField("Number");
        var sign = AddChoice(Enum.GetValues<ZodiacType>());
        AddButton("Add sign's stars", () =>
        {
            // The number goes to each star of the chosen sign, so 3 gives every one of them 3, not
            // 3 shared among them.
            foreach (var star in PlayerService.ZodiacService.Config.Signs[sign.Value])
                PlayerService.ZodiacService.OnReceiveZodiacStar(star.id, ReadOrOne(number));
        });
        AddButton("Add Star Sense", () => PlayerService.ZodiacService.OnReceiveZodiacExp(ReadOrOne(number)));
        AddButton("Buy almanac", () => PlayerService.ZodiacService.OnPurchasePackBuff());
    }
}
