/*
 * Three modals that show rewards: those just received, those still to come, and a prize from the
 * wheel. ModalShowRewardUI prepares everything hidden in Initialize, lets the cells appear in
 * DidPushEnter, and ends in ShowBest, which reveals the rarest reward and lets a tap close the
 * modal. The received rewards and the preview both publish on_close_pop_up_show_reward when they
 * have closed, while the wheel's modal doesn't.
 */
namespace UI;

/// <summary>Shows the player's new rewards one after the other, and finally the rarest one large. Only then can a tap close the modal.</summary>
public sealed class ModalShowRewardUI : StageFrame
{
    const int MostLarge = 20, MostInSight = 42;
    const float ListTop = 790, ListWidth = 1010, ListHeight = 880, Frame = 10, Longest = 1.2f, Great = 0.25f;

    readonly BestReward _best;
    readonly GoOnNote _goOn;
    ModuleShowItemRewards? _moduleShowItemRewards;
    ScrollView? _scroll;

    public ModalShowRewardUI() : base(Palette.Accent, BestReward.Y)
    {
        Light.Visible = false;
        _best = Stage.Add(new BestReward());
        _goOn = Stage.Add(new GoOnNote().At(40, 1750, 1000, 60));
        _goOn.Visible = false;
    }

    public override Task Initialize(object?[] args)
    {
        // Sorted into a new list by rising rank, so the caller's list keeps its order and the
        // rarest reward comes last. Among equal ranks, the one that came last in the caller's list
        // stays last and is shown large.
        if (args is [List<ResourceItem> { Count: > 0 } rewards, ..]) ShowData([.. rewards.OrderBy(RarityService.GetRank)]);
        // Matches exactly two arguments, and adds the reason as a line near the top of the stage.
        if (args is [_, string reason]) Stage.Add(Pieces.Text(Styles.OnBattle, reason, Align.Center).At(40, 100, 1000, 60));
        return Task.CompletedTask;
    }

    void ShowData(List<ResourceItem> rewards)
    {
        // Up to 20 rewards get large cells, and from 21 on they are small.
        _moduleShowItemRewards = new ModuleShowItemRewards(isSmall: rewards.Count > MostLarge) { TakesTouches = false, FitHeight = true };
        // The list lies inside the button that closes the modal, so a drag scrolls it, and a tap on it still closes the modal.
        var room = Anywhere.Add(new Widget().Anchored(0.5f, 0.5f, ListWidth, ListHeight, 0, Canvas.Height / 2 - ListTop - ListHeight / 2));
        // Up to 42 rewards are laid out directly, and from 43 on they scroll.
        if (rewards.Count > MostInSight)
        {
            _scroll = room.Add(new ScrollView { ClipPadding = new(Frame, 0, Frame, Frame) }.Fill());
            _scroll.SetContent(_moduleShowItemRewards);
        }
        else room.Add(_moduleShowItemRewards.Across(0, 0)).Pivot = new(0.5f, 1);
        _moduleShowItemRewards.InitData(rewards, isShowPreview: false);
        // The cells start at no size, so none can be seen before DidPushEnter makes them appear.
        foreach (var cell in _moduleShowItemRewards.Object.Children) cell.Scale = default;

        // The last reward is the rarest after the sorting. Its picture is loaded now, while
        // BestReward is still invisible.
        _best.Show(rewards[^1]);
        Light.Color = BestReward.LightOf(rewards[^1]);
    }

    public override void DidPushEnter(object?[] args)
    {
        // If there is no list, or Appear returns nothing to wait for, ShowBest never runs. Taps
        // are then allowed at once, or the player couldn't leave.
        if (_moduleShowItemRewards?.Appear(Longest) is { } last) last.Then(ShowBest);
        else Anywhere.Interactable = true;
    }

    void ShowBest()
    {
        Light.Visible = true;
        ((ItemCell)_moduleShowItemRewards!.Object.Children[^1].Widget!).IsSelected = true;
        // The best reward is the last cell, so a scrolling list moves to its end to bring the
        // marked cell into view.
        _scroll?.ScrollTo(_scroll.Range);
        Light.PopIn(0, Great);
        _best.Appear();
        _goOn.Visible = Anywhere.Interactable = true;
        AudioUtil.PlaySfx(AudioClipName.congratulation);
    }

    public override void DidPopExit(object?[] args) => this.Pub(MessageId.on_close_pop_up_show_reward);
}

/// <summary>Shows rewards that the player doesn't have yet.</summary>
public sealed class ModalPreviewRewardUI() : ModalFrame(GetLocalizedString("preview_rewards"))
{
    const int RewardThreshold = 20;
    const float ScrollHeight = 850;

    public override Task Initialize(object?[] args)
    {
        var list = new ModuleShowItemRewards { FitHeight = true };
        if (args is [List<ResourceItem> rewards, ..])
        {
            // More than 20 rewards scroll in a fixed height, while fewer make the modal as tall as
            // the list.
            if (rewards.Count > RewardThreshold) Body.Add(new ScrollView().Sized(Width, ScrollHeight)).SetContent(list);
            else Body.Add(list.Sized(Width, 0));
            list.InitData(rewards, isShowPreview: false);
        }
        // Added after the list so that it stands below it, and also without any rewards, so the
        // modal can still be closed with it.
        var button = Body.Add(new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("ok")).Named("ok").Sized(400, 110));
        button.OnClick += Close;
        return Task.CompletedTask;
    }

    public override void DidPopExit(object?[] args) => this.Pub(MessageId.on_close_pop_up_show_reward);
}

/// <summary>Shows the prize from the wheel of fortune.</summary>
public sealed class ModalShowRewardRouletteUI : StageFrame
{
    readonly Image _gift;
    readonly Label _amount, _name;

    public ModalShowRewardRouletteUI() : base(Palette.Accent, lightY: 760)
    {
        _gift = Stage.Add(new Image { KeepShape = true }.At(330, 550, 420, 420));
        _amount = Stage.Add(Pieces.Text(Styles.OnBattle with { Size = 110, Outline = 9 }, align: Align.Center).At(140, 950, 800, 130));
        _name = Stage.Add(Pieces.Text(Styles.OnBattle with { Size = 46 }, align: Align.Center).At(140, 1080, 800, 64));
        Stage.Add(new GoOnNote().At(40, 1750, 1000, 60));
    }

    public override Task Initialize(object?[] args)
    {
        // Without a reward the picture and both texts stay empty.
        if (args is not [ResourceItem reward, ..]) return Task.CompletedTask;
        _gift.Sprite = LoadSpriteService.LoadIcon(reward.ResourceType, reward.ResourceId)?.Fine;
        _amount.Text = reward.ResourceBigNumber.GetValueTextInNormal(includeNormalType: false);
        _name.Text = GetLocalizeResourceName(reward.ResourceType, reward.ResourceId);
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        base.DidPushEnter(args);
        _gift.Punch(0.15f, 0.4f);
        AudioUtil.PlaySfx(AudioClipName.congratulation);
    }
}
