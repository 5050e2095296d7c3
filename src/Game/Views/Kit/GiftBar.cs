namespace Kit;

/// <summary>Gifts along a bar, taken with a tap, each with the number that earns it. The bar is gold as far as the player is.</summary>
public sealed class GiftBar : Widget
{
    const float Cell = 116, Thickness = 32;

    readonly GiftSteps _steps;
    readonly Bar _bar;
    readonly (int Step, ModuleUiItemReward Gift)[] _gifts;

    /// <summary>From the first to the last; the last stands at the right end.</summary>
    /// <param name="tooEarly">Key of the text that tells what earns a gift; {0} is its number.</param>
    public GiftBar(GiftSteps steps, string tooEarly)
    {
        _steps = steps;
        this.Sized(1000, Cell + 44);
        _bar = Add(new Bar(Palette.Accent).Across((Cell - Thickness) / 2, Thickness));
        _gifts = [.. steps.Steps.Select(step => (step, new ModuleUiItemReward().Named($"gift_{step}")))];
        for (int i = 0; i < _gifts.Length; i++)
        {
            var (step, gift) = _gifts[i];
            float place = (i + 1f) / _gifts.Length;
            Add(gift.Anchored(place, 1, Cell, Cell, -Cell / 2, -Cell / 2));
            Add(Pieces.Text(Styles.Body, $"{step}", Align.Center).Anchored(place, 0, Cell, 40, -Cell / 2, 20));
            gift.InitData(steps.GetGift(step));
            gift.SetOnClick(() =>
            {
                if (steps.Reached < step) UIService.ShowToastNotification(GetLocalizedString(tooEarly, step));
                else Take(step, gift);
            });
        }
        Reload();
    }

    /// <summary>To be called when the player may have come further.</summary>
    public void Reload()
    {
        foreach (var (step, gift) in _gifts)
        {
            bool canTake = gift.IsSelected = _steps.CanTake(step);
            gift.SetNoti(canTake);
            gift.IsTaken = _steps.IsTaken(step);
        }
        int next = 0, reached = _steps.Reached;
        while (next < _gifts.Length && _gifts[next].Step <= reached) next++;
        int from = next > 0 ? _gifts[next - 1].Step : 0;
        float share = next < _gifts.Length ? (float)(reached - from) / (_gifts[next].Step - from) : 0;
        _bar.Amount = (next + share) / Math.Max(1, _gifts.Length);
    }

    void Take(int step, Widget gift)
    {
        var paid = _steps.Take(step);
        if (paid.Count == 1) UIService.TakeRewards(paid, gift);
        else UIService.ShowRewards(paid);
        Reload();
    }
}
