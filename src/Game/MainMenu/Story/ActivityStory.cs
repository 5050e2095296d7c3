namespace Story;

/// <summary>
/// The story before the game, in seven pictures on two pages. It goes on by itself; a tap completes a picture, or turns a complete page.
/// </summary>
public sealed partial class ActivityStory : Activity
{
    const float _delayTransitionPage = 2;

    CancellationTokenSource _showing = new();
    Action? _ended;
    int _currentPageIndex;
    bool _isGotoGame;

    protected internal override ViewAnimation Animation => new(0.4f, FromAlpha: 0);

    StoryPage Current => _pages[_currentPageIndex];

    public override Task Initialize(object?[] args)
    {
        _ended = args.FirstOrDefault() as Action;
        AudioUtil.PlayMusic(AudioClipName.bgm_prologue);
        ShowPage(0);
        return Task.CompletedTask;
    }

    protected override void OnDestroyed() => _showing.Cancel();

    void ShowPage(int index)
    {
        _currentPageIndex = index;
        _progress.Show(_pages.Length, index + 1, hasNext: false);
        _button.Visible = true;
        Show(isFading: true).Forget();
    }

    /// <summary>Shows the remaining pictures of the page, and then turns it.</summary>
    async Task Show(bool isFading)
    {
        _showing.Cancel();
        var cancel = (_showing = new CancellationTokenSource()).Token;
        await Current.ShowPageUnits(isFading, LogPicture, cancel);
        LogPage();
        await Wait.RealSeconds(_delayTransitionPage, cancel);
        _button.Visible = false;
        if (_currentPageIndex < _pages.Length - 1) await Current.Fade(0, cancel);
        TurnPage();
    }

    void HandleOnClick()
    {
        _showing.Cancel();
        if (Current.IsShowAll)
        {
            TurnPage();
            return;
        }
        LogPicture(Current.Hurry());
        // If a tap has completed the last picture, only another tap turns the page.
        if (!Current.IsShowAll) Show(isFading: false).Forget();
    }

    void TurnPage()
    {
        if (_currentPageIndex == _pages.Length - 1)
        {
            OnClickedLoadGameplay().Forget();
            return;
        }
        Current.Hide();
        ShowPage(_currentPageIndex + 1);
    }

    async Task OnClickedLoadGameplay()
    {
        if (_isGotoGame) return;
        _isGotoGame = true;
        PlayerService.TutorialService.Flags.IsPlayStoryGame = true;
        PlayerService.TutorialService.SavePlayerCollection();
        await Singleton.Of<GameplayModeController>().InitializeActive();
        await Painter.Ready(Boot.Application.Canvas);
        await UIService.CloseActivityAsync(this);
        _ended?.Invoke();
    }

    void LogPicture(int picture) => Analytics.Log("intro", () => [("intro_scene", (long)_currentPageIndex), ("intro_page", (long)picture)]);

    void LogPage() => Analytics.Log("tutorial", () => [("tutorial_type", 1L), ("step_id", _currentPageIndex + 1L), ("step_name", "")]);
}
