/*
 * Covers the screen with a dark layer and a swinging lantern, which fade in only if the wait lasts
 * longer than a moment.
 */
namespace UI;

/// <summary>Blocks taps while the game waits for a server, for ten seconds at most.</summary>
public sealed class LoadingActivity : Activity
{
    /// <summary>Seconds until the lantern appears.</summary>
    const float Patience = 0.3f;
    const float MAX_TIME_SHOW = 10, FadeIn = 0.2f;

    readonly Image _lantern;

    public LoadingActivity()
    {
        Add(new Image { Tint = Palette.Ink.Fade(0.6f), IsTouchTarget = true }.Fill(-10, -10, -10, -10));
        _lantern = Add(new Image("icons/lantern") { Pivot = new(0.5f, 0.95f) }.Anchored(0.5f, 0.5f, 180, 180, 0, 90));
    }

    public override Task Initialize(object?[] args)
    {
        // Stays invisible for 0.3 s and is opaque after 0.5 s, so a quick answer causes no
        // flicker.
        Alpha = 0;
        Tween.Run(this, "appear", FadeIn, t => Alpha = t, realTime: true, delay: Patience);
        this.After("close", MAX_TIME_SHOW, UIService.CloseLoadingActivity);
        return Task.CompletedTask;
    }

    public override Task WillHide(object?[] args)
    {
        // Without this, the timer from Initialize could still fire after hiding, and close a
        // loading screen opened later.
        Tween.Kill(this, "close");
        return Task.CompletedTask;
    }

    protected override void OnUpdate(float seconds) => _lantern.Object.Rotation = 16 * (float)Math.Sin(Loop.RealTime * 3.5);
}
