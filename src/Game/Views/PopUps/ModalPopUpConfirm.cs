namespace UI;

/// <param name="haveNoButton">Whether there is a button for no.</param>
/// <param name="reverseButton">Whether the two buttons change places.</param>
public readonly record struct ModalConfirmData(string title, string content, Action? onYesClick, Action? onNoClick, string textYes, string textNo,
    bool haveNoButton = true, bool reverseButton = false)
{
    /// <summary>Whether only a tap on the button for no counts as no. By default, closing the question does, too.</summary>
    public bool IsNoByButtonOnly { get; init; }

    /// <summary>Whether a yes can't be undone, so that the button for no is the bright one.</summary>
    public bool IsYesForGood { get; init; }
}

/// <summary>A question with one or two answers. The chosen action runs after the popup has closed.</summary>
public class ModalPopUpConfirm : ModalFrame
{
    readonly Label _content;
    readonly Stack _row;
    ModalConfirmData _data;
    bool _onClickYes, _onClickNo;

    public ModalPopUpConfirm()
    {
        CloseButton.Visible = false;
        _content = Body.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }, "", Align.Center).Sized(Width - 80, 0));
        _row = Body.Add(new Stack { Horizontal = true, Gap = 24, Along = 0.5f }.Sized(Width, 110));
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [ModalConfirmData data, ..]) SetData(data);
        return Task.CompletedTask;
    }

    /// <summary>Adds a widget between the question and the buttons.</summary>
    protected void AddBelowContent(Widget subject) => Body.Add(subject).Object.SiblingIndex = _row.Object.SiblingIndex;

    void SetData(in ModalConfirmData data)
    {
        _data = data;
        Title = data.title;
        _content.Text = data.content;
        var (calm, bold) = data.IsYesForGood ? (ButtonLook.Primary, ButtonLook.Secondary) : (ButtonLook.Secondary, ButtonLook.Primary);
        // One of two answers may cost something, and the finger may be on its way to a widget that was there before.
        var (no, yes) = data.IsNoByButtonOnly ? (Stake.Much, Stake.Words) : (Stake.None, data.haveNoButton ? Stake.Much : Stake.None);
        if (data.haveNoButton) AddAnswer("no", calm, data.textNo, OnClickNo).Stake = no;
        AddAnswer("yes", bold, data.textYes, OnClickYes).Stake = yes;
        _row.Reverse = data.reverseButton;
    }

    BaseButtonUI AddAnswer(string name, ButtonLook look, string text, Action answer)
    {
        var button = _row.Add(new BaseButtonUI(look, text).Named(name).Sized(400, 110));
        button.OnClick += answer;
        return button;
    }

    void OnClickYes()
    {
        _onClickYes = true;
        Close();
    }

    void OnClickNo()
    {
        _onClickNo = true;
        Close();
    }

    public override void DidPopExit(object?[] args)
    {
        if (_onClickYes) _data.onYesClick?.Invoke();
        else if (_onClickNo || !_data.IsNoByButtonOnly) _data.onNoClick?.Invoke();
    }
}
