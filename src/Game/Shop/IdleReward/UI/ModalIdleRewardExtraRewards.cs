/*
 * Shows the extra rewards of a claim and lets the player fetch them by watching an advertisement.
 * Initialize reads the claim and the page's close action from the arguments, Take claims after a
 * paid view, and DidPopExit shows the result once the modal has gone. The field _taken links the
 * last two: while it is empty, closing the modal leaves the page below open.
 */
using Ads;

namespace IdleReward;

/// <summary>Offers half of the idle rewards again, for an advertisement.</summary>
public sealed class ModalIdleRewardExtraRewards() : FilmOffer(GetLocalizedString("half_again"))
{
    List<ResourceItem> _taken = [];
    Action? _closePage;

    public override Task Initialize(object?[] args)
    {
        if (args is not [IdleRewardResultCode claim, ..]) return Task.CompletedTask;
        // Null if only a claim was passed, as with the registered sample.
        _closePage = args.ElementAtOrDefault(1) as Action;

        var window = AddPicture("night-road", top: 620, height: 632);
        window.Inside.Add(new Image("home/moon").At(30, 14, 200, 200));
        // Half the time keeps the heap in step with the rewards: a 10 h claim shows the half heap
        // of 5 h here.
        window.Inside.Add(new GoldCart(claim.RewardExtra, claim.IdleTime / 2, heroZoom: 0.93f).At(104, 48, 660, 544));

        // Sized first, because the scroll range tested below depends on the height.
        var things = new FoundThings(claim.RewardExtra).Sized(Width, 190);
        // Half of the second row shows that there is more.
        if (things.Range > 0) things.Sized(Width, 275);
        if (things.Count > 0) Body.Add(things);
        AddFilm(GetLocalizedString("half_again_line"), GetLocalizedString("fetch_it_too"),
            () => PlayerService.AdsService.ShowAd(Take, AdPlacementType.idle_reward));
        return Task.CompletedTask;
    }

    void Take(bool isPaid)
    {
        if (!isPaid) return;
        var result = PlayerService.IdleRewardService.OnWatchAdSuccessClaimExtraReward();
        // A refused claim leaves the offer open and _taken empty.
        if (UIService.Refuses(result)) return;
        // Set before Close, since DidPopExit decides by it.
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
