using System.Numerics;
using Kit;

namespace UI;

/// <summary>The button of the game: springs under the finger, clicks, looks dull when disabled, may carry a badge.</summary>
public class BaseButtonUI : Button
{
    const float MIN_SCALE = 0.9f, MAX_SCALE = 1.1f, HOVER_SCALE = 1.03f;
    static readonly Color s_disabledColor = new(200, 200, 200, 150);

    readonly float _duration = 0.15f;
    readonly Label? _buttonNameTxt;
    readonly Image _targetImage;
    readonly Sprite _normalSprite, _disableSprite;
    Widget? _noti;

    public BaseButtonUI(string sprite, string? disabledSprite = null)
    {
        _normalSprite = Art.Sprite(sprite);
        _disableSprite = disabledSprite == null ? _normalSprite : Art.Sprite(disabledSprite);
        _targetImage = Add(new Image(_normalSprite).Fill());
        OnClick += PlaySound;
    }

    public BaseButtonUI(ButtonLook look, string name = "") : this(look.Sprite, ButtonLook.Disabled) =>
        _buttonNameTxt = Add(Pieces.Text(look.Text, name, Align.Center).Fill(24, 0, 24, 8));

    public void SetInteractable(bool value, bool changeSprite = true, bool changeColor = false)
    {
        Interactable = value;
        if (changeSprite) SetSprite(value);
        if (changeColor) _targetImage.Tint = value ? Color.White : s_disabledColor;
    }

    public void SetData(string buttonName, bool interactable)
    {
        SetButtonName(buttonName);
        SetInteractable(interactable);
    }

    public void SetButtonName(string name)
    {
        if (_buttonNameTxt != null) _buttonNameTxt.Text = name;
    }

    public void SetNoti(bool shown)
    {
        if (_noti == null && !shown) return;
        _noti ??= Add(Pieces.Badge());
        _noti.Visible = shown;
    }

    /// <summary>Only the look; whether taps count stays as it is.</summary>
    public void SetSprite(bool interactable) => SetSprite(interactable ? _normalSprite : _disableSprite);
    public void SetSprite(Sprite sprite) => _targetImage.Sprite = sprite;

    public bool IsInteractable() => Interactable;

    public static void PlaySound() { }

    protected override void OnStateChanged()
    {
        if (!IsCreated || !Interactable) return;
        if (IsPressed) this.ScaleTo(MIN_SCALE, _duration / 2, realTime: true);
        else if (Object.Scale.X < 1) this.ScaleTo(MAX_SCALE, _duration / 2, realTime: true).Then(() => Object.Scale = Vector2.One);
        else this.ScaleTo(IsHovered ? HOVER_SCALE : 1, 0.06f, realTime: true);
    }

    protected override void OnDisabled()
    {
        Tween.Kill(this);
        Object.Scale = Vector2.One;
    }
}
