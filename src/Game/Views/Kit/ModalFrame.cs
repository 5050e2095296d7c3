namespace Kit;

/// <summary>
/// A modal with a ribbon, a close button, and <see cref="Body"/>, a column that makes the frame as high as its content. To place parts freely, add
/// them to a widget of this <see cref="Width"/> and a fixed height.
/// </summary>
public abstract class ModalFrame : Modal
{
    /// <summary>Width of the body, which has room for five cells in a row.</summary>
    public const float Width = 928;
    const float Margin = 36, HeaderRoom = 76, Ribbon = 570, RibbonEnds = 216;

    readonly Label _title;
    InputField? _input;

    protected ModalFrame(string title = "")
    {
        Body = Add(new Stack { Gap = 24, Padding = new Insets(Margin, HeaderRoom, Margin, Margin + 4), FitHeight = true, IsTouchTarget = true }
            .Anchored(0.5f, 0.5f, Width + 2 * Margin, 0));
        Body.Pivot = new Vector2(0.5f);
        Body.Add(new Image("ui/modal") { IgnoresLayout = true }.Fill());
        var ribbon = Body.Add(Pieces.Title(out _title).Anchored(0.5f, 1, Ribbon, 104, 0, -6));
        ribbon.IgnoresLayout = true;
        _title.FullWidthChanged += width => ribbon.SizeDelta = ribbon.SizeDelta with { X = Math.Max(Ribbon, width + RibbonEnds) };
        Title = title;
        CloseButton = Body.Add(Pieces.CloseButton(Close).Anchored(1, 1, 92, 92, -30, -12));
        CloseButton.IgnoresLayout = true;
    }

    protected Stack Body { get; }
    protected BaseButtonUI CloseButton { get; }
    protected string Title { get => _title.Text; set => _title.Text = value; }

    /// <summary>Adds a row of buttons. Give an important one a larger share of the width.</summary>
    protected void AddButtons(params ReadOnlySpan<(BaseButtonUI Button, float Share)> buttons) =>
        Body.Add(Pieces.Buttons(Width, 110, buttons));

    /// <summary>Adds a text field that keeps the focus while no other modal lies over this one.</summary>
    protected InputField AddInput(string hint, int maxLength = 64)
    {
        _input = Body.Add(Pieces.Input(hint, maxLength).Sized(640, 84));
        _input.KeepsFocus = true;
        return _input;
    }

    public override Task WillPushEnter(object?[] args)
    {
        _input?.Focus();
        return Rustle(ConstantAudio.SFX_POPUP_OPEN);
    }

    public override Task WillPushExit(object?[] args)
    {
        _input?.LoseFocus();
        return Task.CompletedTask;
    }

    public override void DidPopEnter(object?[] args)
    {
        // The answer to a question above may already have closed this modal.
        if (!IsFrozen) _input?.Focus();
    }

    public override Task WillPopExit(object?[] args)
    {
        _input?.LoseFocus();
        return Rustle(ConstantAudio.SFX_POPUP_CLOSE);
    }

    static Task Rustle(string sound)
    {
        AudioUtil.PlaySfx(sound, volume: 0.4f);
        return Task.CompletedTask;
    }

    protected virtual void Close() => UIService.CloseModal(this);
}
