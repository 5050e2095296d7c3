using Outside;

namespace IAP;

/// <summary>The store's question. It says what is bought and for how much, and that nobody is charged.</summary>
public sealed class ActivityPurchase : Activity
{
    public const string Key = "activity_purchase";

    readonly TaskCompletionSource<bool> _answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly Label _name, _line;
    readonly BaseButtonUI _buy = new BaseButtonUI(ButtonLook.Primary).Named("yes");
    bool _isYes;

    public ActivityPurchase()
    {
        Add(new Image { Tint = Palette.Ink.Fade(0.82f), IsTouchTarget = true }.Fill());
        var frame = Add(new Image("ui/modal").Anchored(0.5f, 0.5f, ModalFrame.Width + 72, 560));
        frame.Add(Pieces.Title(out _, GetLocalizedString("purchase")).Anchored(0.5f, 1, 570, 104, 0, -6));
        _name = frame.Add(Pieces.Text(Styles.Heading, "", Align.Center).At(36, 100, ModalFrame.Width, 60));
        _line = frame.Add(Pieces.Text(Styles.Body with { Size = 32 }, "", Align.Center).At(36, 164, ModalFrame.Width, 48));
        frame.Add(Pieces.Paragraph(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("purchase_line"), Align.Center).At(76, 260, ModalFrame.Width - 80, 0));
        var no = new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("no")).Named("no");
        frame.Add(no.At(54, 390, 400, 110)).OnClick += Leave;
        frame.Add(_buy.At(546, 390, 400, 110)).OnClick += () =>
        {
            _isYes = true;
            Leave();
        };
    }

    /// <summary>Every way of leaving it but the golden button counts as no.</summary>
    public static async Task<bool> Ask(Product product)
    {
        // Over everything that may sell something.
        var shown = await ActivityContainer.Find(UiConstant.ACTIVITY_TUTORIAL)!.ShowAsync(new WindowOptions(Key), product);
        return shown is ActivityPurchase question ? await question._answer.Task : throw new InvalidOperationException("The store cannot ask.");
    }

    protected override void OnCreated() => Touch.Back += Leave;

    protected override void OnDestroyed()
    {
        Touch.Back -= Leave;
        _answer.TrySetResult(_isYes);
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [Product product, ..])
        {
            _name.Text = product.Name;
            if (LocalizeService.Has($"{product.Id}_des", GetSelectedLocale())) _line.Text = GetLocalizedString($"{product.Id}_des");
            _buy.SetButtonName(product.Price);
        }
        return Task.CompletedTask;
    }

    void Leave() => UIService.CloseActivityAsync(this, playAnimation: false).Forget();
}
