/*
 * Keeps an on/off value and shows it by the side on which the knob sits and by the sprite behind
 * it. Intialize sets all three at once and silently, while Click flips the value, slides the knob
 * and raises OnValueChange.
 */
namespace UI;

/// <summary>An on/off switch.</summary>
public sealed class SwitchButtonUI : Button
{
    const float _duration = 0.12f, HandleX = 20;
    static readonly Sprite s_onSprite = Art.Sprite("ui/toggle-on"), s_offSprite = Art.Sprite("ui/toggle-off");

    readonly Image _spriteToggle, _handle;

    public SwitchButtonUI(bool value = false)
    {
        this.Sized(104, 60);
        _spriteToggle = Add(new Image(s_offSprite).Fill());
        _handle = Add(new Image("ui/knob").Anchored(0.5f, 0.5f, 46, 46, -HandleX));
        Intialize(value);
    }

    public bool Value { get; private set; }

    public event Action<bool>? OnValueChange;

    public void Intialize(bool value)
    {
        Value = value;
        _handle.AnchoredPosition = _handle.AnchoredPosition with { X = value ? HandleX : -HandleX };
        _spriteToggle.Sprite = value ? s_onSprite : s_offSprite;
    }

    public override void Click()
    {
        // This comes first, since HandleOnSwitch and the listeners work with the new value.
        Value = !Value;
        HandleOnSwitch();
        OnValueChange?.Invoke(Value);
        BaseButtonUI.PlayClick();
        base.Click();
    }

    void HandleOnSwitch()
    {
        // The slide starts wherever the knob is now, so a second tap in mid-slide turns it round
        // without a jump.
        float from = _handle.AnchoredPosition.X, to = Value ? HandleX : -HandleX;
        Tween.Run(_handle, "slide", _duration, t => _handle.AnchoredPosition = _handle.AnchoredPosition with { X = from + (to - from) * t }, realTime: true)
            .Then(() => _spriteToggle.Sprite = Value ? s_onSprite : s_offSprite);
    }
}
