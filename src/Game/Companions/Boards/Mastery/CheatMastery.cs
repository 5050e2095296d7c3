/*
 * Lets a tester add points to either board of MasteryService, both buttons reading the amount from
 * one field.
 */
namespace Mastery;

public sealed class CheatMastery : CheatPanel
{
    public CheatMastery() : base("Mastery")
    {
        var points = AddField("Points");
        AddButton("Earn mastery", () => PlayerService.MasteryService.Mastery.Earn(ReadOrOne(points)));
        AddButton("Earn ascension", () => PlayerService.MasteryService.Ascension.Earn(ReadOrOne(points)));
    }
}
