using Ads;

namespace IdleReward;

/// <summary>A second cart, with half as much: it comes for an advertisement. Leaving it costs nothing.</summary>
public sealed class ModalIdleRewardExtraRewards : ModalFrame
{
    List<ResourceItem> _taken = [];
    Action? _closePage;

    public ModalIdleRewardExtraRewards() : base(GetLocalizedString("half_again"))
    {
    }

    public override Task Initialize(object?[] args)
    {
        if (args is not [IdleRewardResultCode claim, ..]) return Task.CompletedTask;
        _closePage = args.ElementAtOrDefault(1) as Action;

        var window = Body.Add(new PictureWindow("night-road", top: 620).Sized(Width, 632));
        window.Inside.Add(new Image("home/moon").At(30, 14, 200, 200));
        window.Inside.Add(new GoldCart(claim.RewardExtra, claim.IdleTime / 2, heroZoom: 0.93f).At(104, 48, 660, 544));

        var things = new FoundThings(claim.RewardExtra).Sized(Width, 190);
        if (things.Count > 0) Body.Add(things);
        Body.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("half_again_line"), Align.Center).Sized(Width, 40));
        var fetch = new AdsButtonUI(GetLocalizedString("fetch_it_too")).Named("fetch");
        fetch.OnClick += () => PlayerService.AdsService.ShowAd(Take, AdPlacementType.idle_reward);
        AddButtons((fetch, 1));
        return Task.CompletedTask;
    }

    void Take(bool isPaid)
    {
        if (!isPaid) return;
        var result = PlayerService.IdleRewardService.OnWatchAdSuccessClaimExtraReward();
        if (result.LogicCode != LogicCode.SUCCESS)
        {
            UIService.ShowLogicCodePopup(result.LogicCode);
            return;
        }
        _taken = result.RewardExtra;
        Close();
    }

    public override void DidPopExit(object?[] args)
    {
        if (_taken.Count == 0) return;
        _closePage?.Invoke();
        UIService.ShowRewards(_taken, useActivity: true);
    }
}
