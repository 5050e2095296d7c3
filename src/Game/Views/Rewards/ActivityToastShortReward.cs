namespace UI;

/// <summary>Small cards for rewards that need no modal.</summary>
public sealed class ActivityToastShortReward : Activity
{
    public void ShowReward(List<ResourceItem> rewards) => this.Spare(() => new ShortItemReward()).InitData(rewards);
}

/// <summary>Pops in, waits, floats up and fades.</summary>
public sealed class ShortItemReward : Widget
{
    const float TimeShow = 1, TimeFadeIn = 0.25f, TimeFadeOut = 1, EndValueY = 300, Margin = 32;

    readonly ModuleShowItemRewards _showItemRewards;

    public ShortItemReward()
    {
        Add(new Image("ui/panel").Fill());
        _showItemRewards = Add(new ModuleShowItemRewards { FitHeight = true, FitWidth = true }.Anchored(0.5f, 0.5f, 0, 0));
    }

    // What opens by itself would lie under it.
    protected override void OnEnabled() => UIService.Busy.Add(this);
    protected override void OnDisabled() => UIService.Busy.Remove(this);

    public void InitData(List<ResourceItem> rewards)
    {
        _showItemRewards.InitData(rewards);
        var size = _showItemRewards.Size + new Vector2(Margin * 2);
        this.Anchored(0.5f, 0.5f, size.X, size.Y);
        Alpha = 1;
        Object.Scale = Vector2.Zero;
        this.ScaleTo(1, TimeFadeIn).Then(FadeOut);
        _showItemRewards.Appear(TimeShow);
    }

    void FadeOut()
    {
        this.Pub(MessageId.on_close_pop_up_show_reward);
        Tween.Run(this, "fade", TimeFadeOut, t =>
        {
            AnchoredPosition = new Vector2(0, EndValueY * t);
            Alpha = 1 - t;
        }, delay: TimeShow).Then(() => Visible = false);
    }
}
