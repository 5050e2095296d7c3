namespace UI;

/// <summary>A start screen that only the workshop opens: the game starts with <see cref="ActivityStartGame"/> instead.</summary>
public sealed class UiScreenLogIn : Screen
{
    const float Step = 0.04f, Enough = 0.7f;

    readonly SplashArt _splashArt;
    readonly Bar _loadingBar;
    readonly Button _tapToContinueBtn = new();
    readonly Label _tapToContinueTxt;

    public UiScreenLogIn()
    {
        _splashArt = Add(new SplashArt().Fill());
        Add(new Image("ui/logo").Anchored(0.5f, 1, 960, 480, 0, -400));
        _tapToContinueTxt = Add(Pieces.Text(Styles.OnBattle with { Size = 46 }, GetLocalizedString("tap_to_continue"), Align.Center)
            .Anchored(0.5f, 0, 900, 60, 0, 216));
        _loadingBar = Add(new Bar(Palette.Accent).Anchored(0.5f, 0, 720, 36, 0, 132));
        Add(_tapToContinueBtn.Fill()).OnClick += () =>
            ScreenContainer.Of(Object)?.PushAsync(new WindowOptions(nameof(ScreenType.screen_main_menu))).Forget();
        (_tapToContinueBtn.Interactable, _tapToContinueTxt.Visible) = (false, false);
        Report(0);
    }

    /// <summary>Shows the progress, from 0 to 1.</summary>
    public void Report(float progress)
    {
        _loadingBar.Amount = progress;
        _splashArt.Show(progress);
    }

    public override void DidPushEnter(object?[] args) => Load().Forget();

    /// <summary>Nothing is loaded here; the bar only gives the lamps time to light up.</summary>
    async Task Load()
    {
        while (_loadingBar.Amount < Enough)
        {
            await Wait.Seconds(Step, Lifetime);
            Report(_loadingBar.Amount + Step);
        }
        (_tapToContinueBtn.Interactable, _tapToContinueTxt.Visible) = (true, true);
    }
}
