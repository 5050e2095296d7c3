/*
 * Builds the fixed widgets of the tower screen: the lamps, a row of tool buttons, the torch timer
 * and the floor itself. Each tool button is given the floor, so a drag that begins on a button can
 * go on over the squares. Texts, amounts and visibility are filled in later by Initialize and the
 * methods it calls.
 */
namespace MiniGame;

public sealed partial class ModalMiniGame
{
    const float ToolsTop = 1602, Tool = 234, ToolHeight = 210, Pitch = 258, Left = 36;

    readonly GameplayMinigameUI _gameplayMinigame = new();
    readonly Image _loading;
    readonly Lamps _lamps = new(gap: 30, zoom: 0.82f);
    readonly ToggleButtonUI[] _tools;
    readonly TimeRemainUI _timeRegenTorchUI;
    readonly BaseButtonUI _autoBtn, _stopBtn;
    /// <summary>
    /// Null until LoadRoom runs for the first time; every later run destroys the old sign and makes
    /// a new one.
    /// </summary>
    Sign? _sign;

    public ModalMiniGame() : base("", "tower-quiet")
    {
        Add(_lamps.Tied(0.5f, 1, 0, -148));
        AddHelp(() => UIService.OpenModalAsync(ModalType.modal_mini_game_instruction).Forget());
        _tools = [.. TowerLight.Tools.Select((tool, place) =>
            Picture.Add(new ToggleButtonUI(tool, _gameplayMinigame)).At(Left + place * Pitch, ToolsTop, Tool, ToolHeight))];
        _timeRegenTorchUI = Picture.Add(new TimeRemainUI(Styles.OnBattleSmall, Align.Center)).At(Left, 1858, Tool, 34);
        _autoBtn = AddLastButton(ButtonLook.Secondary, "icons/cycle", "auto_tower").Named("auto");
        _stopBtn = AddLastButton(ButtonLook.Danger, "icons/close", "stop").Named("stop");
        // The floor is in front of the row of tools, since it draws the dragged tool.
        Picture.Add(_gameplayMinigame.At(40, 534, GameplayMinigameUI.Width, GameplayMinigameUI.Height));
        _loading = _gameplayMinigame.Add(new Image { Tint = Palette.Ink.Fade(0.5f) }.Fill(17, 17, 17, 17));
    }

    /// <summary>
    /// Both callers get the same place, with its left edge at 36 + 3 * 258 = 810. ShowAuto has to
    /// keep one of the two buttons hidden, or they would overlap.
    /// </summary>
    BaseButtonUI AddLastButton(ButtonLook look, string icon, string name)
    {
        var button = Picture.Add(new BaseButtonUI(look.Sprite)).At(Left + 3 * Pitch, ToolsTop, Tool, ToolHeight);
        button.Add(new Image(icon) { KeepShape = true }.Fill(60, 26, 60, 78));
        button.Add(Pieces.Text(look.Text with { Size = 34 }, GetLocalizedString(name), Align.Center).Fill(8, 130, 8, 24));
        return button;
    }
}
