using System.Globalization;

namespace UI;

/// <summary>A bar that shows a count and its maximum, such as 3/12.</summary>
public class ProcessUI : Widget
{
    public ProcessUI() => FillImage = Add(new Bar(Palette.Experience).Fill());

    protected Bar FillImage { get; }

    public virtual void SetData(float current, float max, bool isMax)
    {
        FillImage.Amount = isMax || max <= 0 ? 1 : current / max;
        FillImage.Text.Text = isMax ? GetLocalizedString("max") : string.Create(PlayerCulture, $"{current:N0}/{max:N0}");
    }
}

/// <summary>An item's progress to its next level. A full bar is yellow.</summary>
public sealed class ProcessLevelItemUI : ProcessUI
{
    public override void SetData(float current, float max, bool isMax)
    {
        base.SetData(current, max, isMax);
        FillImage.Color = isMax || current >= max ? Palette.Maximum : Palette.Experience;
        FillImage.Text.Color = isMax ? Palette.Maximum : Palette.Text;
    }
}

/// <summary>An item's level, and a bar with the progress to the next one.</summary>
public sealed class ProcessLevelDetailUI : Widget
{
    readonly Label _level;
    readonly ProcessLevelItemUI _processLevel;
    readonly string _form;

    /// <param name="isLarge">Whether the bar is as wide as a page.</param>
    public ProcessLevelDetailUI(bool isLarge = false)
    {
        _form = isLarge ? GetLocalizedString("lv_wide_x") : "{0}";
        var (tag, height, inset) = isLarge ? (136f, 46f, 2f) : (68f, 40f, 4f);
        this.Sized(isLarge ? 1032 : 420, height);
        _processLevel = Add(new ProcessLevelItemUI().Fill(tag - 24, inset, 0, inset));
        Add(Pieces.Tag(out _level).Anchored(0, 0.5f, tag, height, tag / 2));
        if (isLarge) _level.Style = _level.Style with { Size = 30 };
    }

    public void SetData(int level, float currentProcess, float maxProcess, bool isMaxLevel)
    {
        _level.Text = string.Format(CultureInfo.InvariantCulture, _form, level);
        _processLevel.SetData(currentProcess, maxProcess, isMaxLevel);
    }
}
