/*
 * Builds the loading screen's widgets and keeps those that the start steps change while they run.
 * The order of the calls is the drawing order, so the picture comes first and the logo, texts and
 * bar lie over it.
 */
namespace UI;

public sealed partial class ActivityStartGame
{
    readonly SplashArt _splashArt;
    readonly Bar _loadingBar;
    readonly Label _statusTxt, _versionTxt;

    public ActivityStartGame()
    {
        _splashArt = Add(new SplashArt().Fill());
        Add(new Image("ui/logo").Anchored(0.5f, 1, 960, 480, 0, -400));
        _statusTxt = Add(Pieces.Text(Styles.OnBattle with { Size = 32 }, align: Align.Center).Anchored(0.5f, 0, 900, 48, 0, 190));
        _loadingBar = Add(new Bar(Palette.Accent) { Amount = 0 }.Anchored(0.5f, 0, 720, 36, 0, 132));
        _versionTxt = Add(Pieces.Text(Styles.OnBattleSmall with { Size = 22, Color = Palette.Quiet }, align: Align.Center).Anchored(0.5f, 0, 600, 32, 0, 62));
    }

    protected internal override ViewAnimation Animation => new(0.4f, FromAlpha: 0);
}
