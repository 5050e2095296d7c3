/*
 * Builds the screen's widget tree. Battle, training and hub lie in _road, so hiding _road hides
 * them together, while activities and tabs are added to the screen itself and stay independent of
 * it.
 */
namespace UI;

public sealed partial class ScreenMainMenu
{
    const float BattleHeight = 890;

    readonly ActivityContainer _activityContainer = new(UiConstant.MAIN_MENU);
    readonly SheetMainMenuController _sheetMainMenuController;
    readonly CampaignLevelProgressUi _levelProgressUi = new();
    readonly UI.Model.PowerUI _powerUI = new();
    readonly TrainingPanel _training = new();
    readonly Widget _road = new(), _hubUI = new();

    public ScreenMainMenu()
    {
        _sheetMainMenuController = new SheetMainMenuController(() => Task.WhenAll(Painter.Ready(_road), ActivityHubMainMenu.OverBattleReady()));
        Add(_road.Fill());
        _road.Add(new BattleWindow().Across(0, BattleHeight));
        _road.Add(Pieces.Sheet().Fill(-10, BattleHeight - 4, -10, -40));
        _road.Add(_training);
        // The controller's constructor may already have hidden the bar before this handler exists,
        // so FitTraining is also called once by hand. With a hidden bar, Height is 0 and the panel
        // reaches the lower edge.
        _sheetMainMenuController.HeightChanged += FitTraining;
        FitTraining();
        _road.Add(_hubUI.Across(0, BattleHeight));
        _hubUI.Add(_levelProgressUi.Anchored(0.5f, 1, 448, 190, 0, -207));
        _hubUI.Add(_powerUI.Anchored(0.5f, 1, 238, 60, 271, -60));
        _hubUI.Add(new SideButtons().Fill());
        Add(_activityContainer);
        Add(_sheetMainMenuController);
    }

    void FitTraining() => _training.Fill(0, BattleHeight - 4, 0, _sheetMainMenuController.Height);
}
