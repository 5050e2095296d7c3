namespace Kit;

/// <summary>Gifts along a bar, each above the number that earns it. A tap takes an earned gift.</summary>
public sealed class GiftBar : Widget
{
    readonly GiftSteps _steps;
    readonly StepBar _bar;
    readonly (int Step, ItemCell Gift)[] _gifts;

    /// <param name="tooEarly">Key of the text that says what earns a gift; {0} is the number.</param>
    public GiftBar(GiftSteps steps, string tooEarly)
    {
        _steps = steps;
        _gifts = [.. steps.Steps.Select(step => (step, MakeGift(step, tooEarly)))];
        this.Sized(1000, 160);
        _bar = Add(new StepBar(_gifts).Fill());
        Reload();
    }

    /// <summary>Called by a tap on an earned gift, instead of taking it.</summary>
    public Action? Claim { private get; init; }

    /// <summary>Call this when the player may have earned another gift.</summary>
    /// <param name="reached">Number up to which the bar is filled; null for the player's progress.</param>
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
