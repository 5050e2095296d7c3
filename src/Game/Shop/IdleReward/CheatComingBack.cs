/*
 * Moves the cheat clock forward by the entered hours, 2 adding 7200 seconds, then opens the idle
 * rewards view.
 */
namespace UI;

public sealed class CheatComingBack : CheatPanel
{
    public CheatComingBack() : base("Coming back")
    {
        var hours = AddField("Hours");
        AddButton("Come back", () =>
        {
            TimeService.CheatTime += ReadOrOne(hours) * 3600.0;
            UIService.OpenModalAsync(ModalType.modal_idle_rewards).Forget();
        });
    }
}
