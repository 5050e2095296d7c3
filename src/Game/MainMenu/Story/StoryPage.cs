namespace Story;

/// <summary>A page of the story. Its pictures appear one after the other.</summary>
public sealed class StoryPage : Widget
{
    const float _duration = 0.5f;

    readonly StoryPageUnit[] _storyPageUnits;
    int _currentIndex;

    public StoryPage(params StoryPageUnit[] storyPageUnits)
    {
        _storyPageUnits = storyPageUnits;
        this.Anchored(0.5f, 0.5f, Canvas.Width, Canvas.Height);
        AddAll(storyPageUnits);
        Alpha = 0;
    }

    public bool IsShowAll { get; private set; }

    /// <summary>Shows the remaining pictures one after the other, with time to read each of them.</summary>
    /// <param name="shown">Called after each picture, with its index.</param>
    public async Task ShowPageUnits(bool isFading, Action<int> shown, CancellationToken cancel)
    {
        if (isFading) await Fade(1, cancel);
        SetAlpha(1);
        for (; _currentIndex < _storyPageUnits.Length; _currentIndex++)
        {
            await _storyPageUnits[_currentIndex].Show(_currentIndex == _storyPageUnits.Length - 1, cancel);
            shown(_currentIndex);
        }
        IsShowAll = true;
    }

    /// <summary>Completes the picture at which <see cref="ShowPageUnits"/> was cancelled. Call that method again for the remaining ones.</summary>
    /// <returns>Index of the completed picture on the page.</returns>
    public int Hurry()
    {
        _storyPageUnits[_currentIndex].ShowNow();
        IsShowAll = ++_currentIndex == _storyPageUnits.Length;
        return _currentIndex - 1;
    }

    public async Task Fade(float to, CancellationToken cancel)
    {
        float from = Alpha;
        Tween.Run(this, "fade", _duration, t => Alpha = from + (to - from) * t, Ease.Linear);
        await Wait.RealSeconds(_duration, cancel);
    }

    public void Hide() => SetAlpha(0);

    void SetAlpha(float alpha)
    {
        Tween.Kill(this, "fade");
        Alpha = alpha;
    }
}
