namespace Zodiac;

public sealed class CheatZodiac : CheatPanel
{
    public CheatZodiac() : base("Night sky")
    {
        var number = AddField("Number");
        var sign = AddChoice(Enum.GetValues<ZodiacType>());
        AddButton("Stars of the sign", () =>
        {
            foreach (var star in PlayerService.ZodiacService.Config.Signs[sign.Value])
                PlayerService.ZodiacService.OnReceiveZodiacStar(star.id, ReadOrOne(number));
        });
        AddButton("Star Sense", () => PlayerService.ZodiacService.OnReceiveZodiacExp(ReadOrOne(number)));
        AddButton("Almanac", () => PlayerService.ZodiacService.OnPurchasePackBuff());
    }
}
