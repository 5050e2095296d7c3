namespace Tutorial;

public static class TutorialHelper
{
    /// <summary>Seconds after which somebody who touches nothing is no longer there.</summary>
    const float Absent = 20;

    public static bool IsAway => Loop.RealTime - Touch.LastUsed >= Absent;

    /// <summary>Lets Maren say something, unless she still speaks of something else.</summary>
    /// <param name="target">What it is about: it gets a frame, and the hand points at it.</param>
    /// <param name="soon">What she will speak of from the same place.</param>
    /// <returns>When she has gone: whether the player has heard it.</returns>
    public static async Task<bool> ShowTutorialDialog(string content, Widget? target = null, params Widget[] soon)
    {
        Attention.Surprise();
        var layer = ActivityContainer.Find(UiConstant.ACTIVITY_TUTORIAL)!;
        var shown = await layer.ShowAsync(new WindowOptions(nameof(ActivityType.activity_tutorial_dialog)), [content, target, .. soon]);
        return shown is ActivityTutorialDialog maren && await maren.Gone;
    }
}
