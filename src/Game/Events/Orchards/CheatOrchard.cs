namespace Orchards;

public sealed class CheatOrchard : CheatPanel
{
    public CheatOrchard() : base("Orchards")
    {
        var orchard = AddChoice(Orchard.All);
        var summons = AddField("Summons");
        AddButton("Count", () => orchard.Value.OnSummon(ReadOrOne(summons)));
    }
}
