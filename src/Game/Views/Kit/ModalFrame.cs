using VelBase.ViewNavigator;

namespace Kit;

/// <summary>A modal with the usual frame: ribbon, round close button, and <see cref="Body"/> for the content.</summary>
public abstract class ModalFrame : Modal
{
    const float Width = 1000, Margin = 32, HeaderRoom = 76;

    readonly Label _title;
    readonly Image _frame;

    protected ModalFrame(float height, string title = "")
    {
        _frame = Add(new Image("ui/modal") { IsTouchTarget = true }.Anchored(0.5f, 0.5f, Width, height));
        var ribbon = _frame.Add(new Image("ui/title").Anchored(0.5f, 1, 570, 104, 0, -6));
        _title = ribbon.Add(Pieces.Text(Styles.Title, title, Align.Center).Fill(80, 0, 80, 12));
        Body = _frame.Add(new Widget().Fill(Margin, HeaderRoom, Margin, Margin));
        CloseButton = _frame.Add(new UI.BaseButtonUI("ui/btn-round").Anchored(1, 1, 92, 92, -20, -12));
        CloseButton.Add(new Image("icons/close").Fill(18, 16, 18, 20));
        CloseButton.OnClick += Close;
    }

    /// <summary>936 units wide; its height is that of the modal less 108.</summary>
    protected Widget Body { get; }
    protected UI.BaseButtonUI CloseButton { get; }
    protected string Title { get => _title.Text; set => _title.Text = value; }

    protected virtual void Close()
    {
        if (ModalContainer.Of(Object) is { IsInTransition: false } container && container.Current == this) container.PopAsync().Forget();
    }
}
