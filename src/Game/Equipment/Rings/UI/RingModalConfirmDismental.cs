namespace Ring;

/// <summary>Asks before a ring is melted down, and shows the dust that will be left.</summary>
public sealed class RingModalConfirmDismental : ModalPopUpConfirm
{
    readonly Label _dismentalTxt;

    public RingModalConfirmDismental()
    {
        var dust = new Stack { Horizontal = true, Gap = 14, FitWidth = true }.Sized(0, 72);
        dust.Add(new Image(LoadSpriteService.LoadCurrencyIcon(MoneyType.ring_dust)) { KeepShape = true }.Sized(72, 72));
        _dismentalTxt = dust.Add(new Label(Styles.Value with { Size = 44, Color = Palette.Accent }) { FitWidth = true }.Sized(0, 72));
        AddBelowContent(dust);
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [_, string amount, ..]) _dismentalTxt.Text = $"+{amount}";
        return base.Initialize(args);
    }
}
