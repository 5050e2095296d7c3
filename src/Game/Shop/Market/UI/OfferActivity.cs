namespace Shop;

/// <summary>Shows offers as stalls in the middle of the window, outside the market.</summary>
public abstract class OfferActivity : Activity
{
    const float Above = 60, Below = 230, StarRoom = 26;

    readonly Stack _stalls;

    protected OfferActivity()
    {
        var beside = Add(new Button { Stake = Stake.Window }.Fill());
        beside.OnClick += Close;
        beside.Add(new Image { Tint = Palette.Ink.Fade(0.82f) }.Fill());
        _stalls = beside.Add(new ScrollView().Fill(0, Above, 0, Below)).SetContent(new Stack { Gap = Stall.Gap });
        Add(Pieces.CloseButton(Close).Tied(0.5f, 0, 0, 150));
    }

    protected void AddStalls(IEnumerable<Widget> stalls)
    {
        // A button behind each stall catches taps that just miss a price and would close the view.
        foreach (var stall in stalls) _stalls.Add(stall).Add(new Button().Fill(0, -Stall.Gap / 2, 0, -Stall.Gap / 2)).Object.SiblingIndex = 0;
        PutInTheMiddle();
    }

    /// <summary>Removes a stall. With the last one, the view closes.</summary>
    protected void Remove(Widget stall)
    {
        stall.Visible = false;
        if (_stalls.Object.Children.All(each => !each.Widget!.Visible)) Close();
        else PutInTheMiddle();
    }

    void PutInTheMiddle()
    {
        float height = _stalls.Object.Children.Where(stall => stall.Widget!.Visible).Sum(stall => stall.Widget!.SizeDelta.Y + Stall.Gap) - Stall.Gap;
        _stalls.Padding = new Insets(0, Math.Max(StarRoom, (Canvas.Height - Above - Below - height) / 2), 0, 0);
    }

    public void Close() => UIService.CloseActivityAsync(this).Forget();
}
