namespace UI;

/// <summary>A line or two about a thing. A tap anywhere takes it away.</summary>
public sealed class ActivityPreviewItem : Activity
{
    const float Width = 760, Margin = 48;
    /// <summary>How far a tap on the thing may be from the one before.</summary>
    const float Thing = 100;

    readonly Label _previewDetail;
    readonly Vector2 _thing = Touch.Start;

    public ActivityPreviewItem()
    {
        Add(new Button { Closes = true, IsClear = true }.Fill().Named("close")).OnClick += Leave;
        var panel = Add(new Stack { Padding = new(Margin, Margin, Margin, Margin), FitHeight = true, Pivot = new(0.5f) });
        panel.Anchored(0.5f, 0.5f, Width, 0);
        panel.Add(new Image("ui/panel") { IgnoresLayout = true }.Fill());
        _previewDetail = panel.Add(Pieces.Paragraph(Styles.Body with { Size = 34 }, align: Align.Center).Sized(Width - 2 * Margin, 0));
        // Nobody sees what is below here.
        panel.Add(new Button { IgnoresLayout = true }.Fill()).OnClick += Leave;
    }

    void Leave()
    {
        // From now on taps are meant for what lies below, but none opens it again.
        TakesTouches = (Touch.Start - _thing).Length() < Thing;
        UIService.CloseActivityAsync(this).Forget();
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [string detail, ..]) _previewDetail.Text = detail;
        return Task.CompletedTask;
    }
}
