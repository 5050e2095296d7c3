/*
 * Offers test buttons that change the giant's league through its service or start a fight.
 */
namespace AngryGiant;

public sealed class CheatAngryGiant : CheatPanel
{
    public CheatAngryGiant() : base("Angry giant")
    {
        var rank = AddChoice(Enum.GetValues<EventAngryGiantRankType>());
        var number = AddField("Level or trophies");
        // The number field is shared: this button reads it as a level, the next one as trophies.
        AddButton("Set league and level", () => League.CheatSetRankAndLevel(rank.Value, ReadOrOne(number)));
        AddButton("Set trophies", () => League.CheatSetTrophy(ReadOrOne(number)));
        AddButton("New rivals", League.CheatReRollBotTrophy);
        // Needs a ModalFrame around the panel, which is handed to Enter.
        AddButton("Fight", () => ManagerModeBase.Enter(GameplayMode.event_angry_giant, Object.GetInParents<ModalFrame>()!).Forget());
        AddButton("Win a song", () => ModalEventAngryGiantReward.Show(League.OnBattleWin()).Forget());
    }

    static EventAngryGiantService League => PlayerService.EventAngryGiantService;
}
