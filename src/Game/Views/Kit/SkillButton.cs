namespace Kit;

/// <summary>A round button for a skill. During the cooldown a shadow on it shrinks, and the seconds count down.</summary>
public sealed class SkillButton : BaseButtonUI
{
    readonly Image _icon, _shadow;
    readonly Label _seconds;
    int _shown = -1;

    public SkillButton(Sprite? icon = null) : base("ui/skill")
    {
        this.Sized(116, 116);
        _icon = Add(new Image(icon) { KeepShape = true }.Fill(20, 20, 20, 20));
        _shadow = Add(new Image(Art.Sprite("ui/skill").White) { Tint = Palette.Ink.Fade(0.7f), Filling = Filling.Pie, Visible = false }.Fill(12, 12, 12, 12));
        _seconds = Add(Pieces.Text(Styles.OnBattle with { Size = 40, Outline = 5 }, "", Align.Center).Fill(0, 0, 0, 4));
        Icon = icon;
    }

    public Image Picture => _icon;

    /// <summary>Icon of the skill; null for an empty button.</summary>
    public Sprite? Icon
    {
        set
        {
            _icon.Sprite = value;
            _icon.Visible = value != null;
        }
    }

    /// <summary>Share of the button in the shadow, from 0 to 1.</summary>
    public float Rest
    {
        set
        {
            _shadow.Visible = value > 0;
            _shadow.Amount = value;
        }
    }

    /// <summary>Shows the rest of the cooldown, in seconds. Call this in each frame, the last time with 0.</summary>
    public void SetCooldown(float left, float whole)
    {
        Rest = whole > 0 ? left / whole : 0;
        int seconds = (int)MathF.Ceiling(left);
        if (seconds == _shown) return;
        _shown = seconds;
        _seconds.Text = seconds > 0 ? seconds.ToString() : "";
    }
}
