namespace UI;

/// <summary>Shows after a defeat what makes the hero stronger, on a strip that closes by itself.</summary>
public sealed class ActivityCampaignLose : Activity
{
    const float Shown = 10, ButtonHeight = 68, TextWidth = 456;

    readonly Stack _buttons;

    public ActivityCampaignLose()
    {
        var strip = Add(Pieces.Row(isInLight: true).Anchored(0.5f, 1, 1032, 82, 0, -942));
        strip.IsTouchTarget = true;
        strip.Add(Pieces.Text(Styles.Name, Defeat.Describe("down_not_out")).At(24, 3, TextWidth, 38));
        strip.Add(Pieces.Text(Styles.Small, Defeat.Advise()).At(24, 39, TextWidth, 36));
        _buttons = new Stack { Horizontal = true, Gap = 12, FitWidth = true, Pivot = new(1, 0.5f) };
        strip.Add(_buttons.Anchored(1, 0.5f, 0, ButtonHeight, -10, 2));
    }

    /// <returns>Whether the advice was open.</returns>
    public static bool CloseOpen()
    {
        var advice = Scene.Find<ActivityCampaignLose>();
        advice?.Close();
        return advice != null;
    }

    public override Task Initialize(object?[] args)
    {
        AddWays();
        _buttons.Add(Pieces.CloseButton(Close).Sized(ButtonHeight, ButtonHeight));
        return Task.CompletedTask;
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.campaign_fight_boss, Close);
        this.Sub<bool>(MessageId.on_in_main_menu, isThere =>
        {
            if (isThere) return;
            // The advice is shown again when the player comes back: by then something else may help.
            PlayerService.CampaignService.LostBoss?.IsTipShown = false;
            Close();
        });
    }

    public override void DidShow(object?[] args) => GoLater().Forget();

    /// <summary>Keeps other windows from opening by themselves while the player reads.</summary>
    protected override void OnEnabled() => UIService.Showing.Add(this);

    protected override void OnDisabled() => UIService.Showing.Remove(this);

    async Task GoLater()
    {
        await Wait.RealSeconds(Shown, Lifetime);
        Close();
    }

    void AddWays()
    {
        if (PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.shop)) AddButton("icons/star", "summon", DirectionType.summon);
        AddButton("icons/gate", "dungeon", DirectionType.dungeon);
    }

    /// <summary>Adds a button that leads to a feature, or shows what unlocks it.</summary>
    void AddButton(string icon, string text, DirectionType direction)
    {
        if (!PlayerService.DirectionService.Has(direction)) return;
        var button = _buttons.Add(new BaseButtonUI(ButtonLook.Secondary).Sized(210, ButtonHeight)).Named(text);
        button.Add(new Image(icon) { KeepShape = true }.Anchored(0, 0.5f, 56, 56, 42, 4));
        button.Add(Pieces.Text(Styles.Body with { Weight = Weight.Bold }, GetLocalizedString(text), Align.Center).Fill(70, 0, 14, 8));
        button.OnClick += () =>
        {
            Close();
            PlayerService.DirectionService.GotoFeature(direction);
        };
    }

    void Close() => UIService.CloseActivityAsync(this).Forget();
}
