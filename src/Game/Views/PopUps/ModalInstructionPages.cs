namespace UI;

/// <summary>Explains a feature in several pages. Each page repeats an animation, with a text below it.</summary>
public abstract class ModalInstructionPages : ModalFrame
{
    readonly string _texts;
    readonly string[] _names;
    readonly Stepper _pages = new(72);
    readonly Label _description = Pieces.Paragraph(Styles.Body with { Size = 32 }, align: Align.Center).Sized(Width - 80, 0);
    int _currentIndex;

    /// <param name="texts">Key of the pages' texts, without their numbers.</param>
    /// <param name="names">Names of the pages.</param>
    /// <param name="height">Height of the <see cref="Stage"/>.</param>
    protected ModalInstructionPages(string title, string texts, string[] names, float height) : base(title)
    {
        (_texts, _names) = (texts, names);
        Body.Add(_pages).Stepped += step => ShowPage(_currentIndex + step);
        Stage = Body.Add(new Widget { TakesTouches = false }.Sized(Width, height));
        Body.Add(_description);
    }

    /// <summary>Area for the animations.</summary>
    protected Widget Stage { get; }

    public override Task Initialize(object?[] args)
    {
        ShowPage(0);
        return Task.CompletedTask;
    }

    protected abstract void Play(int index);

    void ShowPage(int index)
    {
        _currentIndex = index;
        _pages.Show(_names[index], hasLess: index > 0, hasMore: index < _names.Length - 1);
        _description.Text = GetLocalizedString($"{_texts}_{index}");
        Tween.Run(_description, "fade", 1, t => _description.Alpha = t, realTime: true);
        Play(index);
    }
}
