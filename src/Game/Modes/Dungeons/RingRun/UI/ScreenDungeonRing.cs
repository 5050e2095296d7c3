namespace Dungeons;

/// <summary>How a run, or one of its floors, has ended.</summary>
public enum RingBattleResult { clear, lose, give_up }

/// <summary>The screen of a run at the forge: the player chooses a card and fights for it, floor after floor.</summary>
public sealed class ScreenDungeonRing : Screen
{
    /// <summary>The cards, the fight for one of them, or the result.</summary>
    Widget? _page;

    static DungeonService Service => PlayerService.DungeonService;
    static ManagerModeDungeonRing Battle => (ManagerModeDungeonRing)ManagerModeBase.Instance!;

    public bool IsOver => _page is DungeonRingResult;
    /// <summary>Whether the player is seeing how a floor has ended. Meanwhile, the run can't be given up.</summary>
    public bool IsSettling => _page is DungeonRingGameplayUI && Battle.IsDecided;

    /// <summary>Shows the page for the present state of the run.</summary>
    /// <param name="ended">The run, if it has ended.</param>
    public void GoOn(PlayerDungeonRing? ended = null, RingBattleResult result = RingBattleResult.clear)
    {
        Clear();
        if (ended != null) Turn(new DungeonRingResult(ended, result, OpenGameCampaign));
        else if (Service.RingRun is not { } run) OpenGameCampaign();
        else if (run is { IsFighting: true, SelectingRingDungeonCard: { } card }) PlayGame(run, card);
        else Turn(new DungeonRingInteractUI(this, run));
    }

    /// <summary>Starts the fight for a card. In a run without fights, the player gets the card's effect at once.</summary>
    public void Play(RingDungeonCardData card)
    {
        Service.OnSelectRingDungeonCard(card);
        if (Service.RingRun is { IsSweep: true }) GoOn(Service.OnWinRingDungeonFloor());
        else GoOn();
    }

    void PlayGame(PlayerDungeonRing run, RingDungeonCardData card)
    {
        UIService.ActiveActivityHubMainMenu(true);
        Turn(new DungeonRingGameplayUI(run, card));
        Battle.InitData();
    }

    public void AskToQuit()
    {
        if (IsOver) OpenGameCampaign();
        else if (!IsSettling) UIService.OpenModalPopupWarning(Quit, GetLocalizedString("leave_forge"), isForGood: true).Forget();
    }

    void Quit()
    {
        if (!IsSettling && Service.OnGetOutOfRingDungeon() is { } run) GoOn(run, RingBattleResult.give_up);
    }

    public void OpenGameCampaign() => ManagerModeBase.BackToRoad().Forget();

    /// <summary>Removes the page with its fight, and hides the skills.</summary>
    void Clear()
    {
        Battle.StopBattle();
        UIService.ActiveActivityHubMainMenu(false);
        _page?.Object.Destroy();
        _page = null;
    }

    void Turn(Widget page)
    {
        _page = Add(page.Fill());
        // The player may still be tapping a skill.
        _page.CountAsNew();
    }
}
