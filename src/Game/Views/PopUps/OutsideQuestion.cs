namespace UI;

/// <summary>
/// Stands in for a window of another program, such as the store's question or an advertisement. Leaving it without <see cref="SayYes"/> counts as no.
/// </summary>
public abstract class OutsideQuestion : Activity
{
    readonly TaskCompletionSource<bool> _answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
    bool _isYes;

    protected OutsideQuestion(string title, float height)
    {
        Add(new Image { Tint = Palette.Ink.Fade(0.82f), IsTouchTarget = true }.Fill());
        Frame = Add(new Image("ui/modal").Anchored(0.5f, 0.5f, ModalFrame.Width + 72, height));
        Frame.Add(Pieces.Title(out _, title).Anchored(0.5f, 1, 570, 104, 0, -6));
    }

    protected Widget Frame { get; }

    /// <param name="key">Key of the question's template.</param>
    protected static async Task<bool> Ask(string key, object about)
    {
        OutsideQuestion? question = null;
        // A question that is closed while it opens isn't returned, but has an answer. This layer lies over all views that can ask.
        await ActivityContainer.Find(UiConstant.ACTIVITY_TUTORIAL)!
            .ShowAsync(new WindowOptions(key, OnLoaded: (view, _) => question = view as OutsideQuestion), about);
        return question != null ? await question._answer.Task
            : throw new InvalidOperationException($"The question {key} did not open: it has no template, or is open already.");
    }

    protected override void OnCreated() => Touch.Back += Leave;

    protected override void OnDestroyed()
    {
        Touch.Back -= Leave;
        _answer.TrySetResult(_isYes);
    }

    protected void SayYes()
    {
        _isYes = true;
        Leave();
    }

    protected void Leave() => UIService.CloseActivityAsync(this, playAnimation: false).Forget();
}
