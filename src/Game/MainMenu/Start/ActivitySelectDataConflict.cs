namespace UI;

/// <summary>
/// Two journeys of one player: that of this device and that of the cloud. One goes on. Argument: what happens then, with true for the
/// device's.
/// </summary>
public sealed class ActivitySelectDataConflict : Activity
{
    readonly SelectDataElement _localData = new(isLocal: true), _cloudData = new(isLocal: false);
    Action<bool>? _finishAction;

    public ActivitySelectDataConflict()
    {
        Add(new Image { Tint = Palette.Ink.Fade(0.75f), IsTouchTarget = true }.Fill());
        var body = Add(new Image("ui/modal").Anchored(0.5f, 0.5f, 1000, 1010));
        body.Add(Pieces.Title(out _, GetLocalizedString("two_journeys")).Anchored(0.5f, 1, 700, 104, 0, -6));
        body.Add(Pieces.Paragraph(Styles.Body, GetLocalizedString("two_journeys_text"), Align.Center).At(60, 84, 880, 100));
        body.AddAll(_localData.At(36, 200, 452, 770), _cloudData.At(512, 200, 452, 770));
    }

    // After all services, which take up their records on the same message.
    protected override void OnCreated() => this.Sub<bool>(MessageId.select_snapshot_finish, OnSelectSnapshotFinish, MessagePriority.LOWEST);

    public override Task Initialize(object?[] args)
    {
        _finishAction = (Action<bool>?)args.FirstOrDefault();
        _localData.InitData();
        _cloudData.InitData();
        return Task.CompletedTask;
    }

    void OnSelectSnapshotFinish(bool isLocal)
    {
        UIService.CloseActivityAsync(this).Forget();
        _finishAction?.Invoke(isLocal);
    }
}
