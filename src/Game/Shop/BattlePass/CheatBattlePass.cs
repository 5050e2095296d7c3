/*
 * Adds a cheat panel where one field supplies the number for both buttons, read when a button is
 * pressed.
 */
namespace BattlePass;

public sealed class CheatBattlePass : CheatPanel
{
    public CheatBattlePass() : base("Road Book")
    {
        var amount = AddField("Level or experience");
        AddButton("Set level", () => PlayerService.BattlePassService.CheatLevelBp(ReadOrOne(amount)));
        AddButton("Add experience", () => PlayerService.BattlePassService.OnReceiveBattlePassExp(ReadOrOne(amount)));
    }
}
