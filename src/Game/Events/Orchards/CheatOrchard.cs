/*
 * Lets a developer add summons to a chosen orchard through OnSummon, which also saves them.
 */
namespace Orchards;

public sealed class CheatOrchard : CheatPanel
{
    public CheatOrchard() : base("Orchards")
    {
        var orchard = AddChoice(Orchard.All);
        var summons = AddField("Summons");
        AddButton("Add summons", () => orchard.Value.OnSummon(ReadOrOne(summons)));
    }
}
