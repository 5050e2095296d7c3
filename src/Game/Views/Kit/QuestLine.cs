namespace Kit;

/// <summary>What to do next, in one line: how far it is and what it pays. Done, it is a green button that pays.</summary>
public sealed class QuestLine : BaseButtonUI
{
    static readonly Sprite s_open = Art.Sprite("ui/toast"), s_done = Art.Sprite("ui/btn-claim");
    static readonly Sprite s_scroll = Art.Sprite("icons/scroll"), s_check = Art.Sprite("icons/check");

    readonly Image _mark, _pay;
    readonly Label _text, _amount;

    public QuestLine() : base("ui/toast")
    {
        this.Sized(566, 72);
        _mark = Add(new Image(s_scroll) { KeepShape = true }.Anchored(0, 0.5f, 50, 50, 54, 1));
        _text = Add(Pieces.Text(Styles.Body).Fill(92, 0, 160, 4));
        _pay = Add(new Image { KeepShape = true }.Anchored(1, 0.5f, 50, 50, -124, 1));
        _amount = Add(Pieces.Text(Styles.Value with { Size = 30 }).Anchored(1, 0.5f, 72, 50, -58, 2));
    }

    public QuestLine Show(string what, int done, int needed, Sprite pay, string amount)
    {
        bool isDone = done >= needed;
        SetSprite(isDone ? s_done : s_open);
        _mark.Sprite = isDone ? s_check : s_scroll;
        _text.Text = isDone ? $"<b>{what}</b>" : $"{what}  <color=#FFC64D>{done}/{needed}</color>";
        (_pay.Sprite, _amount.Text) = (pay, amount);
        return this;
    }
}
