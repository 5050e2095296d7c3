namespace Kit;

public enum Evening { Done, Today, ToCome }

/// <summary>An evening of a calendar: a street lamp on which the gift hangs. It stands on its lower edge.</summary>
public sealed class EveningLamp : Widget
{
    readonly string _kind;
    readonly Image _lamp;
    readonly Label _day;

    /// <param name="kind">What burns: "lamp", or a feast's own, of art/calendar.</param>
    public EveningLamp(string kind = "lamp")
    {
        _kind = kind;
        this.Sized(240, 480);
        _lamp = Add(new Image().Fill());
        Gift = Add(new ModuleUiItemReward().At(34, 140, 172, 172));
        Add(Pieces.Tag(out _day).At(60, 298, 120, 44));
        _day.Style = _day.Style with { Size = 28 };
    }

    public ModuleUiItemReward Gift { get; }

    public EveningLamp Show(string day, Evening evening)
    {
        _day.Text = day;
        _lamp.Sprite = Art.Sprite($"calendar/{_kind}-{evening switch { Evening.Done => "on", Evening.Today => "now", _ => "off" }}");
        (Gift.IsTaken, Gift.IsSelected) = (evening == Evening.Done, evening == Evening.Today);
        return this;
    }
}
