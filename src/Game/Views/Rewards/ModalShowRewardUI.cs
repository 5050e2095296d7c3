namespace UI;

/// <summary>What the player got, or may get. Many rewards scroll.</summary>
public class ModalShowRewardUI : ModalFrame
{
    const int RewardThreshold = 20;
    const float ScrollHeight = 850;

    readonly ModuleShowItemRewards _moduleShowItemRewards = new() { FitHeight = true };
    readonly EffectImage? _shine;
    ScrollView? _scrollRect;

    public ModalShowRewardUI() : this(isPreview: false) { }

    protected ModalShowRewardUI(bool isPreview)
    {
        Title = GetLocalizedString(isPreview ? "preview_rewards" : "rewards");
        if (isPreview) return;
        _shine = Body.Add(new EffectImage { IgnoresLayout = true }.Anchored(0.5f, 1, 10, 10));
        Body.Object.Children[^1].SiblingIndex = 0;
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [List<ResourceItem> rewards, ..]) ShowData(rewards);
        var button = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("ok")).Named("ok").Sized(400, 110);
        button.OnClick += Close;
        Body.Add(button);
        return Task.CompletedTask;
    }

    void ShowData(List<ResourceItem> rewards)
    {
        if (rewards.Count > RewardThreshold)
        {
            _scrollRect = Body.Add(new ScrollView().Sized(Width, ScrollHeight));
            _scrollRect.SetContent(_moduleShowItemRewards);
        }
        else Body.Add(_moduleShowItemRewards.Sized(Width, 0));
        _moduleShowItemRewards.InitData(rewards, isShowPreview: false);
    }

    public override void DidPushEnter(object?[] args)
    {
        if (_scrollRect != null) _scrollRect.NormalizedPosition = 1;
        _shine?.Effect.Start("level-up");
    }

    public override void DidPopExit(object?[] args) => this.Pub(MessageId.on_close_pop_up_show_reward);
}

/// <summary>The same for rewards that can still be won.</summary>
public sealed class ModalPreviewRewardUI() : ModalShowRewardUI(isPreview: true);

/// <summary>What the wheel gave.</summary>
public sealed class ModalShowRewardRouletteUI : ModalFrame
{
    readonly ModuleUiItemReward _rewardUi;

    public ModalShowRewardRouletteUI() : base(GetLocalizedString("rewards")) => _rewardUi = Body.Add(new ModuleUiItemReward().Sized(240, 240));

    public override Task Initialize(object?[] args)
    {
        if (args is [ResourceItem reward, ..]) _rewardUi.InitData(reward);
        return Task.CompletedTask;
    }
}
