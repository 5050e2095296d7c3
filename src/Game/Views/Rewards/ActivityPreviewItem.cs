namespace UI;

/// <summary>Shows a line or two about an item. A tap anywhere closes the text.</summary>
public sealed class ActivityPreviewItem : Activity
{
    const float Width = 760, Margin = 48, Shade = 0.5f;

    readonly Label _previewDetail;

    public ActivityPreviewItem()
    {
        var close = Add(new Button().Fill().Named("close"));
        // The view below is darkened, since it takes no taps now.
        close.Add(new Image { Tint = Palette.Ink.Fade(Shade) }.Fill(-10, -10, -10, -10));
        close.OnClick += Leave;
        var panel = Add(new Stack { Padding = new(Margin, Margin, Margin, Margin), FitHeight = true, Pivot = new(0.5f) });
        panel.Anchored(0.5f, 0.5f, Width, 0);
        panel.Add(new Image("ui/panel") { IgnoresLayout = true }.Fill());
        _previewDetail = panel.Add(Pieces.Paragraph(Styles.Body with { Size = 34 }, align: Align.Center).Sized(Width - 2 * Margin, 0));
        panel.Add(new Button { IgnoresLayout = true }.Fill()).OnClick += Leave;
    }

    void Leave() => UIService.CloseActivityAsync(this).Forget();

    public override Task Initialize(object?[] args)
    {
        if (args is [string detail, ..]) _previewDetail.Text = detail;
        return Task.CompletedTask;
    }
}
