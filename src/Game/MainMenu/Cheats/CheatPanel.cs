using System.Globalization;

namespace UI;

/// <summary>
/// A panel for developers, which bypasses the rules. Wings register each panel as a template under its class name, and <see cref="ModalCheat"/> shows
/// them all. Their texts are not translated.
/// </summary>
public abstract class CheatPanel : Widget
{
    const float Height = 96, Gap = 16, Column = (ModalFrame.Width - 48 - 2 * Gap) / 3;

    readonly Grid _cells;

    protected CheatPanel(string name)
    {
        this.Sized(ModalFrame.Width, 0);
        var column = Add(new Stack { Gap = 12, Padding = new Insets(24, 16, 24, 24), FitHeight = true }.Across(0, 0));
        column.Add(new Image("ui/row") { IgnoresLayout = true }.Fill());
        column.Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }, name).Sized(ModalFrame.Width - 48, 44));
        _cells = column.Add(new Grid { Columns = 3, Cell = new(Column, Height), Gap = new(Gap), FitHeight = true }.Sized(ModalFrame.Width - 48, 0));
    }

    // The name and the margins need 96.
    protected override void OnCreated() => SizeDelta = SizeDelta with { Y = 96 + (_cells.Object.Children.Count + 2) / 3 * (Height + Gap) - Gap };

    protected InputField AddField(string hint) => _cells.Add(Pieces.Input(hint, 12));

    protected CheatChoice<T> AddChoice<T>(IReadOnlyList<T> values) where T : notnull => _cells.Add(new CheatChoice<T>(values));

    protected void AddButton(string name, Action click) => _cells.Add(new BaseButtonUI(ButtonLook.Secondary, name).Named(name)).OnClick += click;

    /// <summary>Reads a whole number from a field, or shows the message and returns false.</summary>
    protected static bool TryRead(InputField field, string message, out int number)
    {
        if (int.TryParse(field.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number)) return true;
        UIService.ShowToastNotification(message);
        return false;
    }

    protected static int ReadOrOne(InputField field) =>
        int.TryParse(field.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 1;
}

/// <summary>A choice from a few values. A tap on the left half selects the previous one, on the right half the next.</summary>
public sealed class CheatChoice<T> : Widget where T : notnull
{
    readonly IReadOnlyList<T> _values;
    readonly Label _name;
    int _place;

    public CheatChoice(IReadOnlyList<T> values)
    {
        _values = values;
        Add(new Image("ui/segment").Fill());
        _name = Add(Pieces.Text(Styles.Body with { Size = 26 }, align: Align.Center).Fill(52, 0, 52, 2));
        Add(Arrow(-1));
        Add(Arrow(1));
        Step(0);
    }

    public T Value => _values[_place];

    Button Arrow(int step)
    {
        var half = new Button();
        (half.AnchorMin, half.AnchorMax, half.SizeDelta, half.AnchoredPosition) = (new(step < 0 ? 0 : 0.5f, 0), new(step < 0 ? 0.5f : 1, 1), default, default);
        half.Add(new Image("icons/arrow") { KeepShape = true, FlipX = step < 0 }.Anchored(step < 0 ? 0 : 1, 0.5f, 44, 44, step < 0 ? 28 : -28));
        half.OnClick += () =>
        {
            BaseButtonUI.PlayClick();
            Step(step);
        };
        return half;
    }

    void Step(int step)
    {
        _place = (_place + step + _values.Count) % _values.Count;
        _name.Text = $"{Value}";
    }
}
