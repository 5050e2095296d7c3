/*
 * Passes each click to Analytics.Log as a button_click event, which is not sent in cheat mode.
 */
namespace Tracking;

/// <summary>Reports which buttons players use.</summary>
public static class FirebaseButtonClickTracker
{
    public static void LogButtonClick(string category, string name) =>
        Analytics.Log("button_click", () => [("category", category), ("name", name)]);
}
