/*
 * Fills the page with buttons in its constructor: a few that send sample messages, then one for
 * each view or battle, which passes its key to ViewOpener.Open.
 */
namespace Workshop;

/// <summary>Has a button for every view, and for sample messages.</summary>
sealed class ViewPage : Page
{
    public ViewPage()
    {
        Heading("Messages");
        Buttons(("A toast", () => UIService.ShowToastNotification("The lamp is lit again")), ("Power", ShowPower),
            ("A reward", () => ShowReward().Forget()), ("Hand", () => TutorialHand.PointAt(this)));
        Heading("Views");
        var modes = Enum.GetValues<GameplayMode>().Except([GameplayMode.coming_soon]).Select(mode => $"{mode}");
        // Keys that ModeOf resolves to a battle are left out, as the modes are added by their own
        // names below. The workshop does not list itself.
        var views = Templates.KeysOf<View>().Where(key => key != WorkshopScreen.Key && ViewOpener.ModeOf(key) == null);
        string[] keys = [.. views.Concat(modes).Order()];
        foreach (string[] some in keys.Chunk(2)) Buttons([.. some.Select(key => (key, (Action)(() => ViewOpener.Open(key).Forget())))]);
    }

    static async Task ShowReward()
    {
        // The activity is awaited first, so that it is open when the reward is announced.
        await Layer.ShowAsync(new WindowOptions(nameof(ActivityType.activity_toast_short_reward)));
        UIService.ShowReward(new ResourceItem(ResourceType.money, 1, 300));
    }

    static async void ShowPower()
    {
        await Layer.ShowAsync(new WindowOptions(nameof(ActivityType.activity_toast_power)));
        UIService.ShowToastPowerChange(BigNumber.Normal(Chance.Next(1000, 90000)));
    }

    static ActivityContainer Layer => ActivityContainer.Find(UiConstant.ACTIVITIES_NOTIFICATION)!;
}
