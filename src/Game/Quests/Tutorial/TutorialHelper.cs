namespace Tutorial;

public static class TutorialHelper
{
    /// <summary>Seconds without a touch after which the player counts as away.</summary>
    const float Absent = 20;

    public static bool IsAway => Loop.RealTime - Touch.LastUsed >= Absent;

    /// <summary>Lets Maren say something, unless she still speaks of something else.</summary>
    /// <param name="target">The widget that her words are about, and at which the hand points.</param>
    /// <param name="soon">Widgets that she will speak of next, from the same place.</param>
    /// <returns>Whether the player has heard it, once she has gone.</returns>
    public static async Task<bool> ShowTutorialDialog(string content, Widget? target = null, params Widget[] soon)
    {
        Attention.Surprise();
        var layer = ActivityContainer.Find(UiConstant.ACTIVITY_TUTORIAL)!;
        var shown = await layer.ShowAsync(new WindowOptions(nameof(ActivityType.activity_tutorial_dialog)), [content, target, .. soon]);
        return shown is ActivityTutorialDialog maren && await maren.Gone;
    }
}
