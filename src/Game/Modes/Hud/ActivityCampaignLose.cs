namespace UI;

/// <summary>After a defeat: what makes the hero stronger, and the way there. It leaves the battle in sight.</summary>
public sealed class ActivityCampaignLose : Activity
{
    readonly Stack _buttons;

    public ActivityCampaignLose()
    {
        // Over the heading and the first three rows, so that it cuts none in half.
        var panel = Add(new Image("ui/modal") { IsTouchTarget = true }.Anchored(0.5f, 1, 1048, 412, 0, -1104));
        var title = GetLocalizedString(Defeat.IsByTime ? "out_of_time" : "down_not_out");
        panel.Add(Pieces.Text(Styles.Heading, title, Align.Center).Across(40, 60, 40, 40));
        var question = GetLocalizedString("grow_stronger");
        panel.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, question, Align.Center).Across(98, 44, 40, 40));
        _buttons = panel.Add(new Stack { Horizontal = true, Gap = 20, FitWidth = true }.Anchored(0.5f, 0, 0, 200, 0, 240));
        panel.Add(Pieces.CloseButton(Close).Anchored(1, 1, 84, 84, -30, -20));
    }

    public override Task Initialize(object?[] args)
    {
        AddButton("icons/sword", "train", () => this.Pub(MessageId.close_all_main_menu_sheet));
        if (FeatureLinks.GotoFeature is not { } goTo) return Task.CompletedTask;
        var features = PlayerService.UnlockFeatureService;
        if (features.Has(FeatureType.shop) && features.IsUnlocked(FeatureType.shop))
            AddButton("icons/star", "summon", () => goTo(FeatureType.shop));
        if (!features.Has(FeatureType.dungeon)) return Task.CompletedTask;
        AddButton("icons/gate", "dungeon", () =>
        {
            var state = features.GetUnlockFeatureData(FeatureType.dungeon);
            if (state.IsUnlocked) goTo(FeatureType.dungeon);
            else UIService.ShowToastNotification(state.UnlockLocalizedMessage ?? "");
        });
        return Task.CompletedTask;
    }

    void AddButton(string icon, string text, Action go)
    {
        var place = _buttons.Add(new Widget().Sized(228, 200));
        place.Add(new Image(icon) { KeepShape = true }.Anchored(0.5f, 1, 92, 92, 0, -46));
        var button = place.Add(new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString(text)).Anchored(0.5f, 0, 228, 96, 0, 50));
        button.OnClick += () =>
        {
            Close();
            go();
        };
    }

    void Close() => UIService.CloseActivityAsync(this).Forget();
}
