using Kit;
using Localize;
using Messengers;
using PlayerData;
using UnlockFeature;
using VelBase.ViewNavigator;

namespace UI;

/// <summary>After a defeat: what makes the hero stronger, and the way there. It leaves the battle in sight.</summary>
public sealed class ActivityCampaignLose : Activity
{
    private readonly Stack _buttons;

    public ActivityCampaignLose()
    {
        var panel = Add(Pieces.Panel().Anchored(0.5f, 1, 860, 372, 0, -1110));
        panel.Add(Pieces.Text(Styles.Heading, LocalizeService.GetLocalizedString("down_not_out"), Align.Center).Across(28, 60, 40, 40));
        panel.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, LocalizeService.GetLocalizedString("grow_stronger"), Align.Center).Across(86, 44, 40, 40));
        _buttons = panel.Add(new Stack { Horizontal = true, Gap = 20, FitWidth = true }.Anchored(0.5f, 0, 0, 200, 0, 224));
        panel.Add(Pieces.CloseButton(Close).Anchored(1, 1, 84, 84, -14, -14));
    }

    public override Task Initialize(object?[] args)
    {
        AddButton("icons/sword", "train", () => this.Pub(MessageId.close_all_main_menu_sheet));
        if (PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.shop)) AddButton("icons/star", "summon", () => GoTo(FeatureType.shop));
        AddButton("icons/gate", "dungeon", () => GoTo(FeatureType.dungeon));
        return Task.CompletedTask;
    }

    private void AddButton(string icon, string text, Action go)
    {
        var place = _buttons.Add(new Widget().Sized(228, 200));
        place.Add(new Image(icon) { KeepShape = true }.Anchored(0.5f, 1, 92, 92, 0, -46));
        var button = place.Add(new BaseButtonUI(ButtonLook.Secondary, LocalizeService.GetLocalizedString(text)).Anchored(0.5f, 0, 228, 96, 0, 50));
        button.OnClick += () =>
        {
            Close();
            go();
        };
    }

    private void Close() => UIService.CloseActivityAsync(this).Forget();

    private static void GoTo(FeatureType feature)
    {
        var state = PlayerService.UnlockFeatureService.GetUnlockFeatureData(feature);
        if (state.IsUnlocked) FeatureLinks.GotoFeature(feature);
        else UIService.ShowToastNotification(state.UnlockLocalizedMessage ?? "");
    }
}
