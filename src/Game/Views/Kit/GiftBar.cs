namespace Kit;

/// <summary>Gifts along a bar, taken with a tap, each with the number that earns it.</summary>
public sealed class GiftBar : Widget
{
    readonly GiftSteps _steps;
    readonly StepBar _bar;
    readonly (int Step, ItemCell Gift)[] _gifts;

    /// <summary>From the first to the last; the last stands at the right end.</summary>
    /// <param name="tooEarly">Key of the text that tells what earns a gift; {0} is its number.</param>
    public GiftBar(GiftSteps steps, string tooEarly)
    {
        _steps = steps;
        _gifts = [.. steps.Steps.Select(step => (step, MakeGift(step, tooEarly)))];
        this.Sized(1000, 160);
        _bar = Add(new StepBar(_gifts).Fill());
        Reload();
    }

    /// <summary>What a tap on an earned gift does, where it takes more than that.</summary>
    public Action? Claim { private get; init; }

    /// <summary>To be called when the player may have come further.</summary>
    /// <param name="reached">So far the bar goes, if that is less than what can be taken.</param>
    public void Reload(int? reached = null)
    {
        foreach (var (step, gift) in _gifts)
        {
            bool canTake = gift.IsSelected = _steps.CanTake(step);
            gift.SetNoti(canTake);
            gift.IsTaken = _steps.IsTaken(step);
        }
        _bar.Reached = reached ?? _steps.Reached;
    }

    ItemCell MakeGift(int step, string tooEarly)
    {
        var gift = new ModuleUiItemReward().Named($"gift_{step}");
        var item = _steps.GetGift(step);
        gift.InitData(item, isShowPreview: false);
        gift.SetOnClick(() =>
        {
            if (!_steps.CanTake(step)) PreviewService.ShowPreview(item.ResourceType, item.ResourceId);
            else Take(step, gift);
            if (_steps.Reached < step) UIService.ShowToastNotification(GetLocalizedString(tooEarly, step));
        });
        return gift;
    }

    void Take(int step, Widget gift)
    {
        if (Claim != null)
        {
            Claim();
            return;
        }
        var paid = _steps.Take(step);
        if (paid.Count == 1) UIService.TakeRewards(paid, gift);
        else UIService.ShowRewards(paid);
        Reload();
    }
}
