namespace Mail;

/// <summary>The stamp on a letter, which shows its reward. A tap shows the details.</summary>
sealed class MailRewardUI : BaseButtonUI
{
    readonly ResourceItem _resourceItem;

    public MailRewardUI(ResourceItem reward) : base("mail/stamp")
    {
        _resourceItem = reward;
        Add(new Image(LoadSpriteService.LoadIcon(reward.ResourceType, reward.ResourceId)) { KeepShape = true }.At(32, 30, 96, 96));
        Add(Pieces.Text(Styles.Count with { Size = 34 }, reward.ResourceBigNumber.GetValueTextInNormal(false), Align.Center).At(26, 118, 108, 42));
        Add(new Image("mail/postmark").At(100, -8, 80, 80));
        OnClick += () => PreviewService.ShowPreview(reward.ResourceType, reward.ResourceId);
    }

    /// <summary>Lets the stamp fly to the top of the screen, if its currency is shown there.</summary>
    public void FlyToPurse()
    {
        const float Seconds = 0.3f, Small = 0.3f;
        if (Scene.Find<MainCurrencyUI>()?.IconOf(_resourceItem) is not { } purse) return;
        var (from, to) = (CanvasPosition, purse.CanvasRect.Center);
        Object.SetParent(Boot.Application.Canvas.Object);
        TakesTouches = false;
        Tween.Run(this, "fly", Seconds, t =>
        {
            CanvasPosition = Vector2.Lerp(from, to, t);
            Object.Scale = new Vector2(1 + (Small - 1) * t);
        }, Ease.QuadIn, realTime: true).Then(Object.Destroy);
    }
}
