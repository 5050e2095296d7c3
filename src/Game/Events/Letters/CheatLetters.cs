/*
 * Builds a cheat panel that grants the chosen letters or tickets of either letter event.
 */
namespace EventLetter;

public sealed class CheatLetters : CheatPanel
{
    public CheatLetters() : base("Letters")
    {
        var kind = AddChoice([ResourceType.event_letter_letter, ResourceType.thanksgiving_letter, ResourceType.event_letter_ticket, ResourceType.thanksgiving_ticket]);
        var amount = AddField("Amount");
        AddButton("Add", () =>
        {
            // The amount counts for each letter of the word.
            int last = LetterWiring.Services.FirstOrDefault(service => service.Feast.Letter == kind.Value)?.Word.Length ?? 1;
            // With a word of 5 letters and an amount of 3, this adds ids 1 to 5, three of each. A
            // ticket matches no feast's letter, so only id 1 is added.
            ResourceService.AddAll(Enumerable.Range(1, last).Select(id => new ResourceItem(kind.Value, id, ReadOrOne(amount))),
                EarnSource.cheat, null, ResourceFromType.normal);
        });
    }
}
