namespace Tutorial;

public static class TutorialHelper
{
    /// <summary>Lets Maren say something over everything else. A tap anywhere goes on.</summary>
    /// <param name="target">What it is about: it stays in the light, and can be used at once.</param>
    /// <param name="closed">Told once whether the player has heard it, or it was taken away before.</param>
    /// <returns>Nothing while she still speaks of something else.</returns>
    public static async Task<ActivityTutorialDialog?> ShowTutorialDialog(
        string content, Widget? target = null, Action<bool>? closed = null) =>
        await ActivityContainer.Find(UiConstant.ACTIVITY_TUTORIAL)!
            .ShowAsync(new WindowOptions(nameof(ActivityType.activity_tutorial_dialog)), content, target, closed) as ActivityTutorialDialog;
}
