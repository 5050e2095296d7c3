namespace Mastery;

public sealed class CheatMastery : CheatPanel
{
    public CheatMastery() : base("Mastery")
    {
        var points = AddField("Points");
        AddButton("For mastery", () => PlayerService.MasteryService.Mastery.Earn(ReadOrOne(points)));
        AddButton("For ascension", () => PlayerService.MasteryService.Ascension.Earn(ReadOrOne(points)));
    }
}
