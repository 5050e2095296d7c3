namespace Kit;

/// <summary>The current task with its progress and reward. Once the task is done, this is a green button that pays the reward.</summary>
public sealed class QuestLine : BaseButtonUI
{
    const float TextLeft = 92, PayRoom = 160;
    static readonly Sprite s_open = Art.Sprite("ui/toast"), s_done = Art.Sprite("ui/btn-claim");
    static readonly Sprite s_scroll = Art.Sprite("icons/task"), s_check = Art.Sprite("icons/check");

    readonly Image _mark;
    readonly Label _text, _amount, _number;

    public QuestLine() : base("ui/toast")
    {
        this.Sized(566, 72);
        _mark = Add(new Image(s_scroll) { KeepShape = true }.Anchored(0, 0.5f, 50, 50, 54, 1));
        _number = Add(Pieces.Text(Styles.Count with { Size = 24 }, align: Align.Center).Anchored(0, 0.5f, 46, 32, 54, 0));
        _text = Add(new Label(Styles.Body) { BreaksBelow = 0.85f });
        Pay = Add(new Image { KeepShape = true }.Anchored(1, 0.5f, 50, 50, -124, 1));
        _amount = Add(Pieces.Text(Styles.Value with { Size = 30 }).Anchored(1, 0.5f, 72, 50, -58, 2));
    }

    /// <summary>Icon of the reward.</summary>
    public Image Pay { get; }

    /// <summary>Width at which the text fits on one line.</summary>
    public float FullWidth => TextLeft + _text.FullWidth + PayRoom;

    /// <summary>Number of the task, on the scroll before the text.</summary>
    public string Number { set => _number.Text = value; }

    /// <param name="pay">Icon of the reward; null for none.</param>
    public QuestLine Show(string what, bool isDone, Sprite? pay = null, string amount = "")
    {
        SetSprite(isDone ? s_done : s_open);
        (_mark.Sprite, _number.Visible) = (isDone ? s_check : s_scroll, !isDone);
        _text.Text = isDone ? $"<b>{what}</b>" : what;
        _text.Fill(TextLeft, 6, pay == null ? 30 : PayRoom, 10);
        (Pay.Sprite, Pay.Visible, _amount.Text) = (pay, pay != null, amount);
        return this;
    }
}
