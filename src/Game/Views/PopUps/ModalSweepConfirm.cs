/*
 * Lets the player set a number between zero and what the item and the advertisements can pay
 * together, starting at the most. Initialize fills in the texts and the limit, and all four number
 * buttons go through NumberUse, which keeps the range and the text up to date. The sweep button
 * only notes the choice and closes the modal. The callback runs afterwards, in DidPopExit.
 */
namespace UI;

/// <summary>Asks how many sweeps to pay for. A sweep brings a fight's reward without the fight.</summary>
public sealed class ModalSweepConfirm : ModalFrame
{
    const float RowHeight = 132, ButtonSize = 96, Margin = 18, Pitch = ButtonSize + Margin;

    readonly Label _description = Pieces.Paragraph(Styles.Body, align: Align.Center).Sized(Width, 0);
    readonly ItemViewUI mainItemView = new(), adItemView = new(LoadSpriteService.LoadIcon(ResourceType.remove_ads, 0));
    readonly Label numberUseTxt = Pieces.Text(Styles.Heading, align: Align.Center);
    readonly BaseButtonUI sweepBtn = new BaseButtonUI(ButtonLook.Primary) { Stake = Stake.Much }.Named("sweep");
    SweepConfirmData _confirmData;
    int _maxNumberCanUse, _numberUse;
    bool _onClickedSweep;

    public ModalSweepConfirm()
    {
        Body.Add(_description);
        var pays = Body.Add(new Stack { Horizontal = true, Gap = 40, Along = 0.5f }.Sized(Width, 72));
        pays.AddAll(mainItemView, adItemView);
        var row = Body.Add(new Widget().Sized(Width, RowHeight));
        row.Add(Pieces.Row().Fill());
        row.Add(numberUseTxt.Fill(2 * Pitch, 0, 2 * Pitch));
        AddEnd(row, "min", place: 0, () => 0);
        // The limit is read at the tap, since it isn't known yet when the constructor runs.
        AddEnd(row, "max", place: 1, () => _maxNumberCanUse);
        AddStep(row, "icons/minus", place: 0, -1);
        AddStep(row, "icons/plus", place: 1, 1);
        AddButtons((sweepBtn, 1));
        sweepBtn.OnClick += () =>
        {
            _onClickedSweep = true;
            Close();
        };
    }

    int NumberUse
    {
        get => _numberUse;
        set
        {
            // Steps past either end stay at the end. Math.Clamp throws if the limit is negative,
            // so the amounts in the data must not add up to less than zero.
            _numberUse = Math.Clamp(value, 0, _maxNumberCanUse);
            numberUseTxt.Text = $"{_numberUse}/{_maxNumberCanUse}";
        }
    }

    /// <param name="place">0 for the left end of the row, 1 for the right one.</param>
    void AddEnd(Widget row, string name, float place, Func<int> number)
    {
        var button = row.Add(new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString(name)).Named(name));
        // The factor 1 - 2 * place is 1 at the left end and -1 at the right, so one formula
        // mirrors the button. Its middle lies 18 + 48 + 10 = 76 from the edge.
        button.Anchored(place, 0.5f, ButtonSize + 20, ButtonSize, (1 - 2 * place) * (Margin + ButtonSize / 2 + 10));
        button.OnClick += () => NumberUse = number();
    }

    void AddStep(Widget row, string icon, float place, int step) =>
        row.Add(Pieces.StepButton(icon, () => NumberUse += step).Named(step < 0 ? "less" : "more"))
            .Anchored(place, 0.5f, ButtonSize, ButtonSize, (1 - 2 * place) * (Margin + Pitch + 20 + ButtonSize / 2));

    public override Task Initialize(object?[] args)
    {
        _confirmData = (SweepConfirmData)args[0]!;
        Title = _confirmData.title;
        _description.Text = _confirmData.description;
        mainItemView.SetData(_confirmData.resourceItem);
        adItemView.SetData(_confirmData.sweepAdQuantity, _confirmData.sweepAdQuantity > 0);
        sweepBtn.SetButtonName(_confirmData.sweepButtonName);
        _maxNumberCanUse = _confirmData.resourceItem.Count + _confirmData.sweepAdQuantity;
        // Has to come after the limit is set, because the setter clamps to it. An amount of 3 and
        // 2 advertisements start at "5/5".
        NumberUse = _maxNumberCanUse;
        return Task.CompletedTask;
    }

    public override void DidPopExit(object?[] args)
    {
        // Closing the modal in another way, or confirming zero, calls nothing.
        if (_onClickedSweep && NumberUse > 0) _confirmData.onSweep(NumberUse);
    }
}
