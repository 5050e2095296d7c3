/*
 * Shows a line of totals centred on a background. Show reuses the groups built by earlier calls,
 * fills them from its arguments and hides the surplus; Fit then shrinks the whole line if it is
 * wider than the row.
 */
namespace Kit;

/// <summary>A row of totals, each with icon, number and name.</summary>
public class SumRow : Widget
{
    const float Picture = 48, Gap = 12, Margin = 24;

    readonly Stack _sums;

    public SumRow()
    {
        FillsColumn = true;
        this.Sized(1032, 74);
        Add(Pieces.Row().Fill());
        _sums = Add(new Stack { Horizontal = true, Gap = 52, FitWidth = true, Pivot = new(0.5f) }.Anchored(0.5f, 0.5f, 0, Picture, 0, 2));
    }

    public void Show(params ReadOnlySpan<(Sprite Icon, string Value, string Name)> sums)
    {
        for (int i = _sums.Object.Children.Count; i < sums.Length; i++)
        {
            var sum = _sums.Add(new Stack { Horizontal = true, Gap = Gap, FitWidth = true }.Sized(0, Picture));
            // Show finds these three by position and casts them, so their order must stay picture,
            // value, name.
            sum.AddAll(new Image { KeepShape = true }.Sized(Picture, Picture), Words(Styles.Value), Words(Styles.Small with { Size = 27 }));
        }
        for (int i = 0; i < _sums.Object.Children.Count; i++)
        {
            var sum = _sums.Object.Children[i];
            sum.Active = i < sums.Length;
            // A surplus group has no entry in sums, so reading sums[i] for it would be out of
            // range.
            if (!sum.Active) continue;
            ((Image)sum.Children[0].Widget!).Sprite = sums[i].Icon;
            (((Label)sum.Children[1].Widget!).Text, ((Label)sum.Children[2].Widget!).Text) = (sums[i].Value, sums[i].Name);
        }
        Fit();
    }

    protected override void OnResized() => Fit();

    /// <summary>
    /// Shrinks but never enlarges: a row 1032 wide has room for 984, so sums 1230 wide get a scale
    /// of 0.8.
    /// </summary>
    void Fit() => _sums.Object.Scale = new Vector2(Math.Min(1, (Size.X - 2 * Margin) / _sums.Size.X));

    static Label Words(TextStyle style) => new Label(style) { FitWidth = true }.Sized(0, Picture);
}
