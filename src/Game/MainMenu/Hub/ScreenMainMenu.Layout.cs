namespace UI;

public sealed partial class ScreenMainMenu
{
    const float BattleHeight = 890, Pitch = 136;

    readonly ActivityContainer _activityContainer = new(UiConstant.MAIN_MENU);
    readonly SheetMainMenuController _sheetMainMenuController = new();
    readonly CampaignLevelProgressUi _levelProgressUi = new();
    readonly UI.Model.PowerUI _powerUI = new();
    readonly TrainingPanel _training = new();
    readonly Widget _road = new(), _hubUI = new();

    public ScreenMainMenu()
    {
        Add(_road.Fill());
        _road.Add(new BattleWindow().Across(0, BattleHeight));
        _road.Add(Pieces.Sheet().Fill(-10, BattleHeight - 4, -10, -40));
        _road.Add(_training);
        _sheetMainMenuController.HeightChanged += FitTraining;
        FitTraining();
        _road.Add(_hubUI.Across(0, BattleHeight));
        _hubUI.Add(_levelProgressUi.Anchored(0.5f, 1, 448, 190, 0, -207));
        _hubUI.Add(_powerUI.Anchored(0.5f, 1, 238, 60, 271, -60));
        _hubUI.Add(SideButtons(isRight: false));
        _hubUI.Add(SideButtons(isRight: true));
        Add(_activityContainer);
        Add(_sheetMainMenuController);
    }

    void FitTraining() => _training.Fill(0, BattleHeight - 4, 0, _sheetMainMenuController.Height);

    /// <summary>In as many columns as they need, so that the skills stay free.</summary>
    static Grid SideButtons(bool isRight)
    {
        float side = isRight ? 1 : 0;
        var buttons = new Grid { Rows = 4, Cell = new(96), Gap = new(24, Pitch - 96), FitWidth = true, FitHeight = true, Pivot = new(side, 1) }
            .Anchored(side, 1, 0, 0, isRight ? -18 : 18, -140);
        foreach (var make in MainMenuEntries.SideButtons(isRight)) buttons.Add(make());
        return buttons;
    }
}
